/*
 * Draws the form for a background of one's own and keeps no state itself. The value comes from the
 * parent, and each change goes back as a function that makes the new value from the latest one.
 * Picking a file and setting the strength happen outside the form and report back through
 * callbacks, which is why those functions matter.
 */
import { tracker } from '#/analytics/tracker'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { pickFile } from '#/foundation/media/pickFile'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { ACCEPTED_MIME_TYPES } from '#/ui-kit/controls/acceptedMimeTypes'
import { Button } from '#/ui-kit/controls/Button'
import { CountedTextArea } from '#/ui-kit/controls/CountedTextArea'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { useFileUrl } from '../tools/useFileUrl'
import styles from './OwnBackground.module.css'

const MAX_LENGTH = 150
/**
 * How many numbered idea texts there are, counted from 1. Raising it needs a
 * ChangeBackground_Prompt text for each new number, as the cast below hides a missing one from the
 * compiler.
 */
const IDEAS = 29

/**
 * The prompt is kept as typed, spaces included; both editors trim it when they send.
 */
interface OwnBackgroundValue {
  file?: File
  prompt: string
  /** How much the prompt counts beside the picture, from 0 to 100. */
  weight: number
}

/**
 * A shared starting value. It must not be changed in place: the form copies it for each change.
 */
export const NO_BACKGROUND: OwnBackgroundValue = { prompt: '', weight: 50 }

interface OwnBackgroundProps {
  value: OwnBackgroundValue
  /**
   * Fits a React state setter. A plain value would be built from an older render and could undo a
   * change made in the meantime.
   */
  onChange: (change: (known: OwnBackgroundValue) => OwnBackgroundValue) => void
}

/** A picture, a sentence, or both, that become a background. */
export function OwnBackground({ value: { file, prompt, weight }, onChange }: OwnBackgroundProps) {
  // Overwrites only the keys it is given. A key given as undefined counts too: that is how
  // removing the picture clears the file but keeps prompt and weight.
  const set = (part: Partial<OwnBackgroundValue>) => onChange(known => ({ ...known, ...part }))
  const choosePicture = () => pickFile(ACCEPTED_MIME_TYPES.plainImage, picked => set({ file: picked }))

  function openStrength() {
    // No min or max is passed, so the sheet's own 0 to 100 apply, the same range as the weight.
    openStack(PopupId.Slider, {
      text: i18n.get('Background_Edit_Intensity'),
      defaultValue: weight,
      onChange: changed => set({ weight: changed }),
      // Opened without closing the slider, so the value being set there is not given up.
      onHelp: () => openStack(PopupId.CustomizeBgGuide),
    })
  }

  function surprise() {
    tracker.action.prompt_random_click({})
    // Math.random stays below 1, so the floor gives 0 to 28 and the sum 1 to 29: 0.5 leads to 14
    // and so to 15. The same idea can come twice in a row.
    const number = 1 + Math.floor(Math.random() * IDEAS)
    // Replaces whatever was typed. The cast is needed because the compiler sees any number in the
    // key, not just 1 to 29.
    set({ prompt: i18n.get(`ChangeBackground_Prompt${number}` as TextKey) })
  }

  // One label for two places: on the chosen picture, or under the text if there is only a prompt.
  // With neither there is nothing to weigh, and no button.
  const strength = `${i18n.get('Background_Edit_Strength')}: ${weight}`
  return (
    <div className={styles.form}>
      <h3 className={styles.title}>{i18n.get('Background_Edit_Upload_Title')}</h3>
      {file ? (
        <ChosenPicture
          file={file}
          strength={strength}
          onReplace={choosePicture}
          onRemove={() => set({ file: undefined })}
          onStrength={openStrength}
        />
      ) : (
        <button type="button" className={styles.upload} onClick={choosePicture}>
          <SvgIcon icon="base-upload" size={24} />
          {i18n.get('Background_Edit_Upload_Desc')}
        </button>
      )}
      <h3 className={styles.title}>{i18n.get('Background_Edit_Prompt')}</h3>
      <CountedTextArea
        value={prompt}
        maxLength={MAX_LENGTH}
        aria-label={i18n.get('Background_Edit_Prompt')}
        placeholder={i18n.get('Background_Edit_Prompt_Placeholder')}
        onChange={changed => set({ prompt: changed })}
      >
        <Button type="secondary" size="mini" icon="base-dice" onClick={surprise}>
          {i18n.get('Background_Edit_Prompt_Random')}
        </Button>
      </CountedTextArea>
      {!file && prompt && (
        <Button type="secondary" size="small" className={styles.strength} onClick={openStrength}>
          {strength}
        </Button>
      )}
    </div>
  )
}

interface ChosenPictureProps {
  file: File
  /**
   * The finished label with its number, not the bare weight.
   */
  strength: string
  onReplace: () => void
  onRemove: () => void
  onStrength: () => void
}

function ChosenPicture({ file, strength, onReplace, onRemove, onStrength }: ChosenPictureProps) {
  // One address serves both images below: a blurred one and the picture itself.
  const url = useFileUrl(file)
  return (
    <div className={styles.chosen}>
      <img src={url} alt="" className={styles.blurred} />
      <img src={url} alt="" className={styles.picture} />
      <Button
        type="shadow"
        size="small"
        icon="base-close"
        aria-label={i18n.get('Common_Delete_Action')}
        className={styles.remove}
        onClick={onRemove}
      />
      <div className={styles.actions}>
        <Button type="shadow" size="small" onClick={onReplace}>
          {i18n.get('Background_Edit_Upload_Replace')}
        </Button>
        <Button type="shadow" size="small" onClick={onStrength}>
          {strength}
        </Button>
      </div>
    </div>
  )
}
