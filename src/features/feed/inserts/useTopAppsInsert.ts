/*
 * Brings apps from two sources to the top of the feed: those named by the entry link and
 * recommendations. Both requests leave their results in the entry store, and an effect inserts
 * them through changeFeed once the feed has its first page and the request for the link's apps is
 * over. Recommendations that come later make the effect run again and go above what was inserted
 * before.
 */
import { useEffect, useEffectEvent } from 'react'
import { useEntryStore } from '#/account/useEntryStore'
import { useUserBehaviorStore } from '#/account/useUserBehaviorStore'
import { OldUserOptGroup } from '#/analytics/experiments/commercialStore'
import { tracker } from '#/analytics/tracker'
import { type AppCardData, normalizeAppList } from '#/domain/apps/model/appCards'
import { publicationApi } from '#/foundation/api/publicationApi'
import { historySync } from '#/navigation/history/historySync'
import { loadRecommendedApps } from './loadRecommendedApps'
import { useReturningGroup } from './useReturningGroup'

const TEST_GROUPS = [OldUserOptGroup.TESTA, OldUserOptGroup.TESTB]

interface TopAppsInsertOptions {
  /** False while the feed is held to a label. */
  enabled: boolean
  /** The feed has its first page. */
  isFeedReady: boolean
  changeFeed: (change: (list: AppCardData[]) => AppCardData[]) => void
}

/**
 * Only the path and the other parameters remain: /a?topAppId=5&b=1 becomes /a?b=1. The origin
 * serves as a base in case the page's URL is relative.
 */
function removeTopAppParam(): void {
  const { pathname, searchParams: query } = new URL(historySync.pageUrl, window.location.origin)
  if (!query.has('topAppId')) return
  query.delete('topAppId')
  historySync.replacePageUrl(query.size > 0 ? `${pathname}?${query}` : pathname)
}

/** Fetches the apps that the entry link asked to show first. */
async function loadTopApps(): Promise<void> {
  const { topAppIds, shareTopAppId } = useEntryStore.getState()
  // An empty shareTopAppId is dropped here, so that a visit without named apps sends no request.
  const ids = [...topAppIds, shareTopAppId].filter(Boolean)
  try {
    if (ids.length === 0) return
    const { code, data } = await publicationApi.getToTopAppBatch(ids)
    if (code !== 0) return
    useEntryStore.setState({ topApps: normalizeAppList(data.publicationList) })
    // Reached only on success, so after a failure the address still names the apps.
    removeTopAppParam()
  } catch {
    // The feed is complete without them.
  } finally {
    // Runs after the early returns and errors too. The insert waits for this flag, so without it a
    // failed request would also hold back the recommendations.
    useEntryStore.setState({ init: { topAppInited: true } })
  }
}

/** Puts apps that the entry link named, and recommendations for returning users, once at the top of the feed. */
export function useTopAppsInsert({ enabled, isFeedReady, changeFeed }: TopAppsInsertOptions): void {
  const isTopAppInited = useEntryStore(state => state.init.topAppInited)
  const recommendApps = useEntryStore(state => state.recommendApps)
  const hasSeenRecommendation = useUserBehaviorStore(state => state.hasExposedAppCommend)
  const group = useReturningGroup()
  // Only the recommendations depend on enabled; apps from the link are inserted either way. The
  // group is undefined on the user's first day and until the test is initialised.
  const isRecommended = enabled && !!group && TEST_GROUPS.includes(group) && !hasSeenRecommendation

  useEffect(() => void loadTopApps(), [])
  useEffect(() => {
    if (isRecommended) void loadRecommendedApps()
  }, [isRecommended])

  // An effect event sees the values of the latest render, so changeFeed need not be a dependency
  // that would start the effect again.
  const insert = useEffectEvent(() => {
    const { topApps } = useEntryStore.getState()
    const recommended = isRecommended ? recommendApps : []
    const inserted = [...topApps, ...recommended].filter(Boolean) as AppCardData[]
    if (inserted.length === 0) return
    const ids = inserted.map(app => app.id)
    // Apps that the feed already has move up instead of showing twice: 5 and 2 put into 1, 2, 3
    // give 5, 2, 1, 3.
    changeFeed(list => [...inserted, ...list.filter(app => app && !ids.includes(app.id))])
    if (recommended.length > 0) {
      useUserBehaviorStore.getState().setAppCommendExposed(true)
      tracker.action.is_read({ scene: 'app_commend' })
    }
    // The effect can run again, for instance when recommendations arrive. Clearing the link's apps
    // keeps it from inserting them a second time.
    useEntryStore.setState({ topApps: [], topAppIds: [], shareTopAppId: '' })
  })
  useEffect(() => {
    if (isFeedReady && isTopAppInited) insert()
  }, [isFeedReady, isTopAppInited, isRecommended, recommendApps])
}
