/*
 * Shows a picture, a title, a text and one button in place of a screen. Whether the page stands in
 * a popup decides both the button's label and its action: inside one it pops the stack, elsewhere
 * it loads the home page.
 */
import { brandResources } from '#/foundation/config/brandResources'
import { i18n } from '#/foundation/i18n/i18n'
import { useInPopup } from '#/foundation/util/layoutContexts'
import { loadPage } from '#/navigation/history/historySync'
import { popStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import styles from './NotBuiltPage.module.css'

/** What an address or a link from outside finds where a screen is still to come. */
export function NotBuiltPage() {
  // Compared with false itself, so a falsy value such as 0 would still count as being in a popup.
  const isPopup = useInPopup() !== false
  return (
    <main className={styles.page}>
      <img src={brandResources.image.Pemby_Topic_Not_Found} alt="" className={styles.picture} />
      <h1 className={styles.title}>{i18n.get('Common_NotBuilt_Title')}</h1>
      <p className={styles.text}>{i18n.get('Common_NotBuilt_Text')}</p>
      <Button size="large" onClick={() => (isPopup ? popStack() : loadPage('/'))}>
        {i18n.get(isPopup ? 'Common_PreviousPage_Action' : 'Common_NotFound_Link')}
      </Button>
    </main>
  )
}
