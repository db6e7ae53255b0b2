/*
 * Renders two links to the home screen: one without parameters, where HomePage falls back to the
 * app tab, and one to the collection tab, which aria-current marks as the place where the reader
 * is.
 */
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { ScreenLink } from '#/navigation/ScreenLink'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from '#/wide-kit/crumbs.module.css'

/** Where a collection belongs that was entered by its address. */
export default function CollectionCrumbs() {
  return (
    <nav className={styles.crumbs}>
      <ScreenLink to={PopupId.HomePage} params={{}}>
        {i18n.get('Tab_App_Action')}
      </ScreenLink>
      <SvgIcon icon="base-arrowRight" size={14} />
      <ScreenLink to={PopupId.HomePage} params={{ tab: 'collection' }} aria-current="location">
        {i18n.get('Tab_Collection_Action')}
      </ScreenLink>
    </nav>
  )
}
