/*
 * Shows one good example photo above three bad ones, with a single button that leads on to the
 * choice of a photo. The button takes the popup off the stack and then hands control to the caller
 * through an optional callback.
 */
import { PhotoExample } from '#/domain/forms/photos/PhotoExample'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { popStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import { DialogContent } from '#/ui-kit/feedback/DialogContent'
import styles from './Guide2UploadFace.module.css'

/** Shows, before the first face is uploaded, which photos work. */
export function Guide2UploadFace({ closeCallback }: { closeCallback?: () => void }) {
  // The pop is requested before the callback runs, so whatever the callback opens comes after it.
  // Only this button runs the callback; without one, the press just closes the guide.
  function choosePhoto() {
    popStack(PopupId.Guide2UploadFace)
    closeCallback?.()
  }

  return (
    <DialogContent
      title={i18n.get('UploadGuide_FirstUpload_Title')}
      actions={
        <Button block size="large" onClick={choosePhoto}>
          {i18n.get('UploadGuide_FirstUpload_Button')}
        </Button>
      }
    >
      <p className={styles.lead}>{i18n.get('UploadGuide_FirstUpload_Desc')}</p>
      <PhotoExample kind="clearFace" isWide />
      <p className={styles.divider}>{i18n.get('UploadGuide_FirstUpload_Divider')}</p>
      <div className={styles.row}>
        <PhotoExample kind="sideView" label={i18n.get('UploadGuide_FirstUpload_SideView')} />
        <PhotoExample kind="faceCovered" label={i18n.get('UploadGuide_FirstUpload_FaceCovered')} />
        <PhotoExample kind="incompleteFace" label={i18n.get('UploadGuide_FirstUpload_IncompleteFace')} />
      </div>
    </DialogContent>
  )
}
