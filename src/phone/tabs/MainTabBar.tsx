/*
 * Draws the bar of main tabs and turns taps into a change of the active index in the Home group,
 * which in turn decides which button and icon count as open. A tap on another tab may first have
 * to wait for an account, so the latest choice is kept apart from the active index. A tap on the
 * open tab asks its page to refresh and replays its icon. Logging out leads back to the Explore
 * page through the page tree store.
 */
import { useEffect, useRef, useState } from 'react'
import { requireAccount } from '#/account/requireLogin'
import { useIsLogin } from '#/account/useUserStore'
import { tracker } from '#/analytics/tracker'
import { useUnreadChats } from '#/domain/chats/useUnreadChats'
import type { BrandAnimation } from '#/foundation/config/BrandAnimation'
import { authEvents } from '#/foundation/events/authEvents'
import { i18n } from '#/foundation/i18n/i18n'
import { ElementId, MarkerClass } from '#/foundation/markers'
import { PageGroup, PageKey } from '#/foundation/pageKeys'
import { wantsLessMotion } from '#/foundation/platform/wantsLessMotion'
import { useRedDot } from '#/navigation/redDotRegistry'
import { useActiveIndex } from '#/phone-kit/tabs/pageHooks'
import { tabsEvent } from '#/phone-kit/tabs/tabsEvent'
import { usePageTreeStore } from '#/phone-kit/tabs/usePageTreeStore'
import { classNames } from '#/ui-kit/classNames'
import { CountBadge } from '#/ui-kit/feedback/CountBadge'
import { RedDot } from '#/ui-kit/feedback/RedDot'
import { Tag } from '#/ui-kit/feedback/Tag'
import { singleUnmuteCollector } from '#/ui-kit/media/singleUnmuteCollector'
import styles from './MainTabBar.module.css'
import { type MainTab, useMainTabs } from './mainTabs'

const LIGHT_UP_MS = 500

/**
 * The Explore page is chosen inside Discover before Home switches tabs, so the tab doesn't open on
 * another of its pages first. The index comes with the event and counts among the children of
 * Home.
 */
function openFirstPage({ tabIndex }: { tabIndex: number }): void {
  const { setActiveIndex, setActivePage } = usePageTreeStore.getState()
  setActivePage(PageGroup.Discover, PageKey.Explore)
  setActiveIndex(PageGroup.Home, tabIndex)
}

export function MainTabBar() {
  const tabs = useMainTabs()
  const [activeIndex, setActiveIndex] = useActiveIndex(PageGroup.Home)
  // Never reset. Closed tabs are handed 0 instead, so a tab's open state and its count change in
  // the same render and its icon animates just once per switch.
  const [taps, setTaps] = useState(0)
  const hasRedDot = useRedDot()
  const isLogin = useIsLogin()
  const unreadChats = useUnreadChats(state => state.count)
  // The index tapped last, perhaps not open yet. It has to be a ref: a callback that waits for the
  // account would see only the state of its own render.
  const wanted = useRef(activeIndex)

  useEffect(() => {
    return authEvents.on('loggedOut', openFirstPage)
  }, [])

  function tap({ key, index, needsLogin, onTap }: MainTab & { index: number }) {
    // Runs on each tap, even when the tab is already open or the account request leads nowhere.
    onTap?.()
    if (index === activeIndex) {
      setTaps(taps + 1)
      tabsEvent.emit('refresh', { key })
      return
    }
    singleUnmuteCollector.emitCollect()
    wanted.current = index
    // Suppose the tab at index 3 waits for an account and the one at index 1 is tapped meanwhile:
    // `wanted` is then 1, and the late callback for 3 neither switches nor counts a click.
    const openTab = () => {
      // Somebody may have gone on while it was not known yet who taps.
      if (wanted.current !== index) return
      setActiveIndex(index)
      tracker.action.tabbar_click({ current_tab: key })
    }
    if (needsLogin) requireAccount(`${key}_click`, openTab)
    else openTab()
  }

  return (
    <nav id={ElementId.mainTabs} className={styles.bar}>
      {tabs.map(tab => {
        // Compared by place among the children of Home, not by position in this list, since
        // children without a tab leave gaps.
        const isOpen = tab.index === activeIndex
        const hasDot = isLogin && hasRedDot(tab.key)
        const isNew = tab.key === 'chat-message' && unreadChats === 0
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
            aria-description={hasDot || isNew ? i18n.get('Common_New_Tag') : undefined}
            data-tab={tab.key}
            onClick={() => tap(tab)}
          >
            <span className={styles.sign}>
              <TabIcon icon={tab.icon} isOpen={isOpen} taps={isOpen ? taps : 0} />
              {hasDot && <RedDot className={styles.dot} />}
              {tab.key === 'chat-message' && (
                <span className={styles.count} aria-hidden={isNew}>
                  {isNew && <Tag className={styles.new}>{i18n.get('Common_New_Tag')}</Tag>}
                  <CountBadge count={unreadChats} />
                </span>
              )}
            </span>
            <span className={styles.name}>{i18n.get(tab.title)}</span>
          </button>
        )
      })}
    </nav>
  )
}

interface TabIconProps {
  icon: BrandAnimation
  isOpen: boolean
  /** Grows with each tap on the open tab: the moon rises once more. */
  taps: number
}

/**
 * The keys of `keyframes` are element ids within the drawing; an id that isn't found is skipped.
 * Closing plays the same frames backwards, and the fill holds the final pose afterwards.
 */
function animate(drawing: HTMLElement, { keyframes }: BrandAnimation, isOpen: boolean, isStill: boolean) {
  const animations = Object.entries(keyframes).flatMap(([id, frames]) => {
    const timing = { duration: LIGHT_UP_MS, fill: 'both', direction: isOpen ? 'normal' : 'reverse' } as const
    return drawing.querySelector(`#${id}`)?.animate(frames, timing) ?? []
  })
  // Finishing at once jumps to the final pose without visible movement.
  if (isStill) for (const animation of animations) animation.finish()
  return animations
}

/** A tab's drawing: its moon rises into place when the tab opens, and sets when it closes. */
function TabIcon({ icon, isOpen, taps }: TabIconProps) {
  const ref = useRef<HTMLSpanElement>(null)
  // False until the first effect, so a tab that is open from the start appears lit without rising.
  const isDrawn = useRef(false)

  useEffect(() => {
    if (!ref.current) return
    const isStill = !isDrawn.current || wantsLessMotion()
    isDrawn.current = true
    // Drawings rest as closed.
    if (isStill && !isOpen) return
    const animations = animate(ref.current, icon, isOpen, isStill)
    // Cancelling lifts the held pose, so that the next run starts from the resting drawing and old
    // animations don't pile up.
    return () => {
      for (const animation of animations) animation.cancel()
    }
  }, [icon, isOpen, taps])

  // biome-ignore lint/security/noDangerouslySetInnerHtml: the markup is one of the brand's own drawings.
  return <span ref={ref} className={styles.icon} aria-hidden dangerouslySetInnerHTML={{ __html: icon.svg }} />
}
