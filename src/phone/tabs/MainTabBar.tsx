import { useEffect, useState } from 'react'
import { askToSignIn } from '#/account/requireLogin'
import { useIsLogin, useUserStore } from '#/account/useUserStore'
import { tracker } from '#/analytics/tracker'
import { authEvents } from '#/foundation/events/authEvents'
import { i18n } from '#/foundation/i18n/i18n'
import { ElementId, MarkerClass } from '#/foundation/markers'
import { PageGroup, PageKey } from '#/foundation/pageKeys'
import { useActiveIndex } from '#/navigation/pageTree/usePageTabs'
import { usePageTreeStore } from '#/navigation/pageTree/usePageTreeStore'
import { useRedDot } from '#/navigation/redDots/redDotRegistry'
import { tabsEvent } from '#/navigation/tabs/tabsEvent'
import { classNames } from '#/ui-kit/classNames'
import { RedDot } from '#/ui-kit/feedback/RedDot'
import { singleUnmuteCollector } from '#/ui-kit/media/singleUnmuteCollector'
import styles from './MainTabBar.module.css'
import type { MainTab } from './mainTabs'
import { TabIcon } from './TabIcon'
import { useMainTabs } from './useMainTabs'

function openFirstPage({ tabIndex }: { tabIndex: number }): void {
  const { setActiveIndex, setActivePage } = usePageTreeStore.getState()
  setActivePage(PageGroup.Discover, PageKey.Explore)
  setActiveIndex(PageGroup.Home, tabIndex)
}

export function MainTabBar() {
  const tabs = useMainTabs()
  const [activeIndex, setActiveIndex] = useActiveIndex(PageGroup.Home)
  const [taps, setTaps] = useState(0)
  const hasRedDot = useRedDot()
  const isLogin = useIsLogin()

  useEffect(() => {
    return authEvents.on('loggedOut', openFirstPage)
  }, [])

  function tap({ key, index, needsLogin, onTap }: MainTab & { index: number }) {
    onTap?.()
    if (index === activeIndex) {
      setTaps(taps + 1)
      tabsEvent.emit('refresh', { key })
      return
    }
    singleUnmuteCollector.emitCollect()
    const openTab = () => {
      setActiveIndex(index)
      tracker.action.tabbar_click({ current_tab: key })
    }
    const { getIsLogin, getIsTourist } = useUserStore.getState()
    if (needsLogin && (!getIsLogin() || getIsTourist())) askToSignIn(`${key}_click`, openTab)
    else openTab()
  }

  return (
    <nav id={ElementId.mainTabs} className={styles.bar}>
      {tabs.map(tab => {
        const isOpen = tab.index === activeIndex
        return (
          <button
            key={tab.key}
            type="button"
            className={classNames(
              styles.tab,
              isOpen && styles.open,
              tab.key === 'discover' && MarkerClass.discoverTab,
            )}
            aria-current={isOpen ? 'page' : undefined}
            data-tab={tab.key}
            onClick={() => tap(tab)}
          >
            <span className={styles.sign}>
              <TabIcon icon={tab.icon} isOpen={isOpen} taps={isOpen ? taps : 0} />
              {isLogin && hasRedDot(tab.key) && <RedDot className={styles.dot} />}
            </span>
            {i18n.get(tab.title)}
          </button>
        )
      })}
    </nav>
  )
}
