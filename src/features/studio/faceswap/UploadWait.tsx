/*
 * Covers the screen while a video uploads, with a spinner and a button to cancel. It neither
 * starts nor stops an upload itself: cancelling just closes the popup FullScreenUploadLoading.
 */
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { popStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import { Spinner } from '#/ui-kit/feedback/Spinner'
import styles from './UploadWait.module.css'

/** A video is on its way. To leave is to give it up. */
export function UploadWait() {
  // The status role lets screen readers announce the text without moving the focus.
  return (
    <div role="status" className={styles.wait} data-tone="night">
      <Spinner size={40} color="white" />
      <h2 className={styles.title}>{i18n.get('UploadGuide_Uploading_Status')}</h2>
      <Button type="dark_secondary" onClick={() => void popStack(PopupId.FullScreenUploadLoading)}>
        {i18n.get('Common_Cancel_Action')}
      </Button>
    </div>
  )
}
