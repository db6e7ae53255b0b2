/*
 * Shows the tabs of the developer board and below them the panel of the one that is active. The
 * active tab belongs to the parent: a press only calls onTab, and the panel changes when the new
 * tab prop arrives. Only the active panel is mounted, so one that is left loses its local state.
 */
import { useUserStore } from '#/account/useUserStore'
import { i18n } from '#/foundation/i18n/i18n'
import { Tabs } from '#/ui-kit/controls/Tabs'
import { ApiKeys } from './ApiKeys'
import styles from './Board.module.css'
import { BOARD_TABS, type BoardTab } from './boardTabs'
import { Overview } from './Overview'
import { Payments } from './Payments'
import { Usage } from './Usage'

interface BoardProps {
  tab: BoardTab
  onTab: (tab: BoardTab) => void
  /** Leads to the plans. */
  onPrices: () => void
}

/** What a developer has here. Somebody else finds nothing of it. */
export function Board({ tab, onTab, onPrices }: BoardProps) {
  // Used as the key of the section: another account mounts everything anew, and no panel keeps
  // state of the previous one.
  const userId = useUserStore(state => state.userState.userId)
  return (
    <section key={userId} className={styles.board}>
      <Tabs
        className={styles.tabs}
        items={BOARD_TABS.map(({ key, title }) => ({ key, label: i18n.get(title) }))}
        activeKey={tab}
        onChange={onTab}
        aria-label={i18n.get('Commercial_PlanB_CTA_Manage_Button')}
      />
      <div role="tabpanel" className={styles.panel}>
        {tab === 'overview' && <Overview />}
        {tab === 'keys' && <ApiKeys />}
        {tab === 'payments' && <Payments />}
        {tab === 'usage' && <Usage onPrices={onPrices} />}
      </div>
    </section>
  )
}
