/*
 * Ties two content events and a leave report to the app held by the detail store. One effect,
 * keyed on the store and the app's id, subscribes and starts the clock. Its cleanup unsubscribes,
 * clears the app data kept on `window` and reports the time spent, so a change of id closes the
 * old app's report before the next clock starts.
 */
import { useEffect } from 'react'
import { tracker } from '#/analytics/tracker'
import { getAbilityName, IMAGE_ABILITY } from '#/domain/apps/model/abilityName'
import { useAppDetailStore } from '#/features/app-detail/stores/useAppDetailStore'
import type { Id } from '#/foundation/api/records/common'
import { userSceneName } from '#/foundation/api/userSceneApi'
import { contentEvents } from '#/foundation/events/contentEvents'

/** What an app's page follows while it shows one app, and reports when it leaves it. */
export function useAppPageEvents(): void {
  const store = useAppDetailStore()
  const shownId = useAppDetailStore(state => state.appDetail?.id)

  useEffect(() => {
    // Read with `getState` instead of a selector: a new comment count on the same app must not
    // restart the effect and split its viewing time.
    const { appDetail, setExistsFeedback, incCommentTotalNum } = store.getState()
    if (!appDetail || !shownId) return
    const shownSince = Date.now()
    const markReported = ({ appId }: { appId: Id }) => {
      if (appId === shownId) setExistsFeedback()
    }
    const countComment = ({ relatedResourceId }: { relatedResourceId: Id }) => {
      if (relatedResourceId === shownId) incCommentTotalNum()
    }
    contentEvents.on('appReported', markReported)
    contentEvents.on('commentPublished', countComment)
    return () => {
      contentEvents.off('appReported', markReported)
      contentEvents.off('commentPublished', countComment)
      // The server put this app into the page for its first opening only.
      window.appDetailData = undefined
      // Uses the `appDetail` captured on entry, because the store may already hold another app by
      // now.
      tracker.bigData.app_detail_page_leave({
        app_id: appDetail.resource.id,
        start_time: shownSince,
        active_time: Date.now() - shownSince,
        ability_name: getAbilityName(appDetail) ?? IMAGE_ABILITY,
        user_scene: userSceneName(appDetail),
      })
    }
  }, [store, shownId])
}
