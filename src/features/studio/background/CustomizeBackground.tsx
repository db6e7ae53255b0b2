/*
 * Lets somebody give a finished picture a new background from a file, a sentence or both, in a
 * sheet over that picture. The form's value is held here and edited by OwnBackground; the title
 * bar's confirmation sends it with the picture through changeBackground.
 */
import { useState } from 'react'
import type { Result } from '#/domain/runs/model/readResult'
import { changeBackground } from '#/domain/runs/tools/changeBackground'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { Toast } from '#/foundation/util/Toast'
import { popStack } from '#/navigation/popupStack'
import { PictureSheet } from '#/phone-kit/PictureSheet'
import type { LiftParams } from '#/phone-kit/useLiftedPicture'
import { EditorTitleBar } from '#/ui-kit/controls/EditorTitleBar'
import { LoadingOverlay } from '#/ui-kit/feedback/LoadingOverlay'
import styles from './CustomizeBackground.module.css'
import { NO_BACKGROUND, OwnBackground } from './OwnBackground'

export interface CustomizeBackgroundProps {
  imageInfo: Result
  /**
   * Handed on to the sheet as its lift; it may be left out.
   */
  animParams?: LiftParams
}

const close = () => void popStack(PopupId.CustomizeBackground)

/** A background of one's own for a finished picture. */
export function CustomizeBackground({ imageInfo, animParams }: CustomizeBackgroundProps) {
  const [own, setOwn] = useState(NO_BACKGROUND)
  const [isBusy, setIsBusy] = useState(false)

  async function create() {
    const prompt = own.prompt.trim()
    // At least one of the two is needed. Spaces alone do not count as a sentence, as the prompt
    // was trimmed first.
    if (!own.file && !prompt) {
      Toast.error(i18n.get('Background_Edit_Empty_Toast'))
      return
    }
    setIsBusy(true)
    // The strength matters only beside a prompt, so without one both fields are left out. A weight
    // of 80 is sent as 0.8.
    const wishes = prompt ? { refPrompt: prompt, refPromptWeight: own.weight / 100 } : {}
    const hasBegun = await changeBackground(imageInfo, { background: own.file, ...wishes })
    setIsBusy(false)
    // If nothing has begun, the sheet stays open with the file and prompt still in it, ready for
    // another try.
    if (hasBegun) close()
  }

  return (
    <PictureSheet src={imageInfo.url} lift={animParams}>
      <div className={styles.wide}>
        <EditorTitleBar title={i18n.get('Custom_Title')} onClose={close} onUpdate={() => void create()} />
        <OwnBackground value={own} onChange={setOwn} />
      </div>
      <LoadingOverlay isLoading={isBusy} spinnerSize={72} />
    </PictureSheet>
  )
}
