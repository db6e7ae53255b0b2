/*
 * Shows a still picture with a text field and a music choice, and starts the run that animates it.
 * Both exported popups render the same sheet and differ in the popup id, which tells the sheet
 * what to take off the stack. The chosen sound lives in the sheet: the picker is a separate popup
 * that gets the setter through its stack parameters and reports back through it. Text and sound
 * are read together when the create button is pressed.
 */
import { useState } from 'react'
import { createSoundList } from '#/domain/apps/lists/createSoundList'
import { CreditCost } from '#/domain/plans/CreditCost'
import { startFromSheet } from '#/domain/runs/start/startFromSheet'
import { animatePicture } from '#/domain/runs/tools/runToolOnResult'
import type { Id, TraceId } from '#/foundation/api/records/common'
import type { AudioTemplate } from '#/foundation/api/records/forms'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { openStack, popStack, usePopupStackStore } from '#/navigation/popupStack'
import { PictureSheet } from '#/phone-kit/PictureSheet'
import type { LiftParams } from '#/phone-kit/useLiftedPicture'
import { Button } from '#/ui-kit/controls/Button'
import { CountedTextArea } from '#/ui-kit/controls/CountedTextArea'
import { HeaderButton } from '#/ui-kit/controls/HeaderButton'
import { MarqueeText } from '#/ui-kit/feedback/MarqueeText'
import { SheetHeader } from '#/ui-kit/feedback/SheetHeader'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './AiVideoSheet.module.css'

/**
 * Handed to the text area as its maxLength; create() does not check the length again.
 */
const MAX_LENGTH = 1000

export interface AiVideoSheetProps {
  /** The earlier result that is to move. */
  imageId: Id
  /** The run that made it. */
  traceId?: TraceId
  imageUrl: string
  animParams?: LiftParams
}

/** A picture becomes a short film: what should move in it, and to which music. */
export const AiVideoCustomPopup = (props: AiVideoSheetProps) => (
  <AiVideoSheet {...props} popup={PopupId.AiVideoCustomPopup} />
)

/** The same for a film that is made once more. */
export const ReVideoPopup = (props: AiVideoSheetProps) => (
  <AiVideoSheet {...props} popup={PopupId.ReVideoPopup} />
)

function AiVideoSheet({
  imageId,
  traceId = '',
  imageUrl,
  animParams,
  popup,
}: AiVideoSheetProps & { popup: PopupId }) {
  const [prompt, setPrompt] = useState('')
  const [sound, setSound] = useState<AudioTemplate>()
  const [isStarting, setIsStarting] = useState(false)
  // Both sheets share this code, so the id has to come from the wrapper. A fixed id would name the
  // wrong popup for one of the two.
  const close = () => void popStack(popup)

  function create() {
    // The sound is optional: with none chosen, soundId goes out empty instead of being left out.
    const wishes = { prompt, soundId: sound?.id ?? '' }
    const image = { id: imageId, traceId }
    // The start is passed as a function, not as a running promise, because startFromSheet supplies
    // the again argument. It also gets the setter for the button's loading state and the way to
    // close the sheet.
    void startFromSheet(again => animatePicture(image, wishes, again), { setIsStarting, close })
  }

  return (
    <PictureSheet
      src={imageUrl}
      lift={animParams}
      onPicturePress={close}
      tools={
        <>
          <HeaderButton
            icon="base-arrowLeft"
            aria-label={i18n.get('Common_Back_Action')}
            className={styles.back}
            onClick={close}
          />
          <SoundChoice sound={sound} onChange={setSound} />
        </>
      }
    >
      <SheetHeader title={i18n.get('Genvideo_Header_Title')} onClose={close} />
      <CountedTextArea
        rows={3}
        value={prompt}
        maxLength={MAX_LENGTH}
        aria-label={i18n.get('Genvideo_Input_Desc')}
        placeholder={i18n.get('Genvideo_Input_Desc')}
        className={styles.prompt}
        onChange={setPrompt}
      />
      <Button size="large" block loading={isStarting} onClick={create}>
        {i18n.get('Creator_Create_Action')}
        <CreditCost credits={1} />
      </Button>
    </PictureSheet>
  )
}

interface SoundChoiceProps {
  sound?: AudioTemplate
  onChange: (sound: AudioTemplate | undefined) => void
}

/** The music of the film to come; a press leads to all of it. */
function SoundChoice({ sound, onChange }: SoundChoiceProps) {
  // The function itself is given to useState, so the list is created once for as long as this
  // component is mounted. Labels and sounds loaded for one opening of the picker are still there
  // for the next.
  const [list] = useState(createSoundList)
  // True while the picker is the topmost popup; another popup above it makes this false again.
  const isPicking = usePopupStackStore(({ stack }) => stack.at(-1)?.id === PopupId.SoundPickerPopup)

  function openPicker() {
    const { labels, lists, activeId, open, loadLabels } = list.getState()
    // Neither load is awaited, so the picker opens at once and fills as the store changes. On a
    // second opening both conditions are false if labels and the active list are there, and
    // nothing is requested.
    if (!labels.length) void loadLabels()
    if (!lists[activeId]) open(activeId)
    openStack(PopupId.SoundPickerPopup, { list, sound, onChange })
  }

  // While the picker is on top, a button that says there is no music would only repeat it. This
  // return must stay below the hooks, and it keeps the list, since the component itself remains
  // mounted.
  if (isPicking && !sound) return null
  return (
    <div className={styles.sound}>
      <button type="button" className={styles.choice} onClick={openPicker}>
        <SvgIcon icon="base-music" size={16} />
        <MarqueeText text={sound?.name ?? i18n.get('Genvideo_Music_None')} />
      </button>
      {sound && (
        <button
          type="button"
          aria-label={i18n.get('Common_Delete_Action')}
          className={styles.silence}
          onClick={() => onChange(undefined)}
        >
          <SvgIcon icon="base-close" size={16} />
        </button>
      )}
    </div>
  )
}
