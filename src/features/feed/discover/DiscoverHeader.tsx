/*
 * Draws the title row of the Discover page with its actions, and below it the tab bar once there
 * is more than one tab. The tabs, the open one and the way to switch come from `useDiscoverTabs`;
 * the parent only adds a dot, a listener and something to lay beside the bar, which goes when the
 * bar goes.
 */
import type { ReactNode } from 'react'
import { useIsOtherUser } from '#/account/greenContentRules'
import { HomeHeaderActions } from '#/domain/runs/entrance/HomeHeaderActions'
import { i18n } from '#/foundation/i18n/i18n'
import { Tabs } from '#/ui-kit/controls/Tabs'
import styles from './DiscoverPage.module.css'
import { SearchEntrance } from './SearchEntrance'
import { useDiscoverTabs } from './useDiscoverTabs'

interface DiscoverHeaderProps {
  /** Told of every tap on a tab, also on the open one. */
  onTabTap?: (key: string) => void
  /** Marks the tab with this key. */
  dotAt?: string
  /** Points at the first tab. */
  children?: ReactNode
}

export function DiscoverHeader({ onTabTap, dotAt, children }: DiscoverHeaderProps) {
  // Takes only the search out of the row; the other actions stay.
  const isRestricted = useIsOtherUser()
  const { items, open, select } = useDiscoverTabs()
  return (
    <>
      <header className={styles.header}>
        <h1 className={styles.title}>{i18n.get('Tab_Discover_Action')}</h1>
        <HomeHeaderActions place="discover">{!isRestricted && <SearchEntrance />}</HomeHeaderActions>
      </header>
      {items.length > 1 && (
        <div className={styles.tabs}>
          <Tabs
            aria-label={i18n.get('Tab_Discover_Action')}
            items={items.map(({ key, title }) => ({ key, label: i18n.get(title), hasDot: key === dotAt }))}
            activeKey={open.key}
            onChange={key => {
              // Told first, since `select` does nothing for the tab that is already open.
              onTabTap?.(key)
              select(key)
            }}
          />
          {children}
        </div>
      )}
    </>
  )
}
