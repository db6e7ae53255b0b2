/*
 * Puts the header above one pane for each tab and hides all panes but the open one. A view is
 * mounted once its tab is loaded and stays mounted behind `hidden`, so it keeps its state while
 * another list is open. Taps on the explore tab are also counted, to turn on the developer tools.
 */
import { type ComponentType, useRef } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { Toast } from '#/foundation/util/Toast'
import { GuideBubble } from '#/ui-kit/feedback/GuideBubble'
import { FollowTab } from '../followed/FollowTab'
import { LikeTab } from '../liked/LikeTab'
import { DiscoverHeader } from './DiscoverHeader'
import styles from './DiscoverPage.module.css'
import type { DiscoverTabViewProps } from './DiscoverTabViewProps'
import { ExploreTab } from './ExploreTab'
import { type DiscoverTab, useDiscoverTabs } from './useDiscoverTabs'
import { useLikeTabHints } from './useLikeTabHints'

const DEBUG_TAPS = 20
/**
 * The longest pause between two taps that still counts as quick. Taps at 0, 1500 and 3400 ms make
 * three; one at 5500 ms comes 2100 ms later and starts again at one.
 */
const DEBUG_PAUSE_MS = 2000

/**
 * The record must cover each key of `DiscoverTab`, so a new tab does not compile until it has a
 * view here.
 */
const VIEWS: Record<DiscoverTab['key'], ComponentType<DiscoverTabViewProps>> = {
  like: LikeTab,
  explore: ExploreTab,
  follow: FollowTab,
}

/** Where people look for apps: among all, among those they like, and with those they follow. */
export function DiscoverPage() {
  const { items, open, select, step } = useDiscoverTabs()
  const hints = useLikeTabHints(open.key === 'like')
  const countTap = useDebugTaps()

  return (
    <div className={styles.page}>
      <DiscoverHeader
        dotAt={hints.hasDot ? 'like' : undefined}
        onTabTap={key => key === 'explore' && countTap()}
      >
        {hints.hasBubble && (
          <div role="status" className={styles.guide}>
            <GuideBubble withFloat withMask>
              {i18n.get('Common_Like_Tab_Guide')}
            </GuideBubble>
          </div>
        )}
      </DiscoverHeader>
      {items.map(({ key, title, isLoaded }) => {
        const View = VIEWS[key]
        const isOpen = key === open.key
        return (
          <div
            key={key}
            role="tabpanel"
            aria-label={i18n.get(title)}
            className={styles.pane}
            hidden={!isOpen}
          >
            {isLoaded && <View isOpen={isOpen} step={step} openExplore={() => select('explore')} />}
          </div>
        )
      })}
    </div>
  )
}

/** Support turns the developer tools on by twenty quick taps on a tab; they are there from the next start on. */
function useDebugTaps(): () => void {
  // A ref, because counting need not draw the page again. With the time at 0 the first tap counts
  // as slow and gives one.
  const taps = useRef({ count: 0, time: 0 })
  return () => {
    const now = Date.now()
    const isQuick = now - taps.current.time <= DEBUG_PAUSE_MS
    taps.current = { count: (isQuick ? taps.current.count : 0) + 1, time: now }
    if (taps.current.count < DEBUG_TAPS) return
    // Starts the count anew, so a twenty-first quick tap is the first of a new row and does not
    // show the toast again.
    taps.current.count = 0
    localStorage.setItem(STORAGE_KEYS.OPEN_DEV_TOOL_IN_PROD, 'true')
    Toast.success(i18n.get('Common_DebugMode_Toast'))
  }
}
