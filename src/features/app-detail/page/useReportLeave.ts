import { useEffect } from 'react'
import { tracker } from '#/analytics/tracker'
import { getAbilityName, IMAGE_ABILITY } from '#/domain/apps/model/abilityName'
import { useSessionStore } from '#/domain/runs/session/useAppSession'
import { userSceneName } from '#/foundation/api/userSceneApi'

/** Reports how long an app's page has shown one app, when it leaves it. */
export function useReportLeave(): void {
  const store = useSessionStore()
  const shownId = useSessionStore(state => state.app?.id)

  useEffect(() => {
    const { app: appDetail } = store.getState()
    if (!appDetail || !shownId) return
    const shownSince = Date.now()
    return () => {
      // The server put this app into the page for its first opening only.
      window.appDetailData = undefined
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
