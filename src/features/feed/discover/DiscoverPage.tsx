import { useRef, useState } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { PageKey } from '#/foundation/pageKeys'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { Toast } from '#/foundation/util/Toast'
import { buildFilterQuery } from '#/foundation/util/urlQuery'
import { usePageUrlSync } from '#/navigation/pageTree/pageHooks'
import { AppListProvider, useAppListStore } from '../apps/useAppListStore'
import { loadCachedFeeds } from '../inserts/loadCachedFeeds'
import { DiscoverHeader } from './DiscoverHeader'
import styles from './DiscoverPage.module.css'
import { ExploreFeed } from './ExploreFeed'

const DEBUG_TAPS = 20
const DEBUG_PAUSE_MS = 2000

/** Where people look for apps. */
export function DiscoverPage() {
  const [init] = useState(loadCachedFeeds)
  return (
    <AppListProvider init={init}>
      <ExplorePage />
    </AppListProvider>
  )
}

function ExplorePage() {
  const labelId = useAppListStore(({ filters }) => filters.labelId)
  const countTap = useDebugTaps()
  usePageUrlSync(PageKey.Explore, () => `/${buildFilterQuery({ labelId })}`)

  return (
    <div className={styles.page}>
      <DiscoverHeader onTitleTap={countTap} />
      <ExploreFeed />
    </div>
  )
}

/** Support turns the developer tools on by twenty quick taps on the title; they are there from the next start on. */
function useDebugTaps(): () => void {
  const taps = useRef({ count: 0, time: 0 })
  return () => {
    const now = Date.now()
    const isQuick = now - taps.current.time <= DEBUG_PAUSE_MS
    taps.current = { count: (isQuick ? taps.current.count : 0) + 1, time: now }
    if (taps.current.count < DEBUG_TAPS) return
    taps.current.count = 0
    localStorage.setItem(STORAGE_KEYS.OPEN_DEV_TOOL_IN_PROD, 'true')
    Toast.success(i18n.get('Common_DebugMode_Toast'))
  }
}
