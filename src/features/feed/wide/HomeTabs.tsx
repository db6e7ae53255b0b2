/*
 * Draws the links between the walls of the home page from a fixed table and marks the one that the
 * home store names. Opening a link calls openTab with its tab, and the mark follows once the
 * store's tab changes. The number of apps comes by a request of its own, which the links don't
 * wait for.
 */
import { desktopHomeApi } from '#/foundation/api/desktopHomeApi'
import { useReply } from '#/foundation/api/useReply'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { TrackClickClass } from '#/foundation/markers'
import { PopupId } from '#/foundation/popupIds'
import { ScreenLink } from '#/navigation/ScreenLink'
import { CompactNumber } from '#/ui-kit/controls/CompactNumber'
import styles from '#/wide-kit/pageTabs.module.css'
import type { HomeTab } from '../screens'
import { useHomeStore } from './useHomeStore'
import { useOpenTab } from './useOpenTab'

/**
 * The order here is the order on the page. The texts are keys, translated at each render rather
 * than once when the module loads.
 */
const TABS: { tab: HomeTab; text: TextKey; clickClass: TrackClickClass }[] = [
  { tab: 'app', text: 'Tab_App_Action', clickClass: TrackClickClass.APP_ALL_APPS_SORT },
  { tab: 'collection', text: 'Tab_Collection_Action', clickClass: TrackClickClass.APP_COLLECTION_BLOCK },
]

/** The walls of the home page. They stay under the bar while one scrolls. */
export function HomeTabs() {
  const shown = useHomeStore(state => state.tab)
  const openTab = useOpenTab()
  // Only the app tab uses it. As long as there are no totals, that tab simply stands without a
  // number.
  const { data: totals } = useReply('the number of apps', desktopHomeApi.getTotals)

  return (
    <nav aria-label={i18n.get('Tab_Discover_Action')} className={styles.tabs}>
      {TABS.map(({ tab, text, clickClass }) => (
        <ScreenLink
          key={tab}
          to={PopupId.HomePage}
          params={{ tab }}
          onOpen={() => openTab(tab)}
          className={`${styles.tab} ${clickClass}`}
          aria-current={tab === shown ? 'page' : undefined}
        >
          {i18n.get(text)}
          {tab === 'app' && totals && (
            <CompactNumber num={totals.appTotal} hasPlusSign className={styles.total} />
          )}
        </ScreenLink>
      ))}
    </nav>
  )
}
