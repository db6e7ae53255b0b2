/*
 * Offers two ways out of a popup that can't be shown: a reload, which starts the whole page anew,
 * or a step back through the popup stack, which leaves the loaded page running.
 */
import { brandResources } from '#/foundation/config/brandResources'
import { i18n } from '#/foundation/i18n/i18n'
import { popStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import styles from './PopupErrorFallback.module.css'

/** Stands in for a popup whose view has failed or could not be loaded. */
export function PopupErrorFallback() {
  // No error is passed in, so every failure shows the same words.
  return (
    <div className={styles.view}>
      <img src={brandResources.image.Pemby_Network_Error} alt="" className={styles.picture} />
      <h2 className={styles.title}>{i18n.get('Module_Loading_Failed_Toast')}</h2>
      <Button block size="large" onClick={() => window.location.reload()}>
        {i18n.get('Common_change_button')}
      </Button>
      <Button block size="large" type="ghost" onClick={() => popStack()}>
        {i18n.get('Common_PreviousPage_Action')}
      </Button>
    </div>
  )
}
