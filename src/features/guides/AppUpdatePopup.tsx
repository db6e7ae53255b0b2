/*
 * Tells the user that a newer app is out and opens the store page from settings in a new tab.
 * Nothing here takes the popup off the stack, so it stays after the button is pressed.
 */
import { brandConfig } from '#/foundation/config/brandConfig'
import { settings } from '#/foundation/config/settings'
import { i18n } from '#/foundation/i18n/i18n'
import { Button } from '#/ui-kit/controls/Button'
import { DialogContent } from '#/ui-kit/feedback/DialogContent'
import styles from './guides.module.css'

export function AppUpdatePopup() {
  return (
    <DialogContent
      className={styles.centered}
      picture={<img src={brandConfig.appIcon} alt="" className={styles.appIcon} />}
      title={i18n.get('Commercial_App_Update_Popup_Title')}
      actions={
        <Button block size="large" onClick={() => window.open(settings.playStoreUrl, '_blank')}>
          {i18n.get('Commercial_App_Update_Now')}
        </Button>
      }
    >
      {i18n.get('Commercial_App_Update_Popup_Info')}
    </DialogContent>
  )
}
