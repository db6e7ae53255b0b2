/*
 * Reports results as they come into view. An exposure is sent for each successful one, and a
 * second event with the details of its start if those are still on record. The hook is driven by
 * the id of the shown result, not by renders.
 */
import { useEffect, useEffectEvent } from 'react'
import { taskContexts } from '#/analytics/context/taskContexts'
import { tracker } from '#/analytics/tracker'
import type { Result } from '#/domain/runs/model/readResult'
import { getResultAbility } from '#/domain/runs/model/resultAbility'
import { userSceneName } from '#/foundation/api/userSceneApi'

/** Reports every result that comes into view. Runs that are under way, or have failed, show none. */
export function useResultReports(current: Result | undefined, inTask: boolean) {
  const shown = current?.task.isSuccess ? current : undefined
  // As an effect event it reads the latest `shown` and `inTask` without making the effect run
  // again when they change.
  const report = useEffectEvent(() => {
    if (!shown) return
    reportResult(shown)
    tracker.exposure.generate_results_show({
      app_id: shown.makerId ?? '',
      appid: shown.appInfo?.shortId ?? '',
      image_id: shown.id,
      ability_name: getResultAbility(shown) ?? '',
      user_scene: userSceneName(shown),
      view_source: inTask ? 'tasklist' : 'app_result',
    })
  })
  // A run that finishes while on show turns the id from undefined into a value and is reported
  // then. Coming back to an earlier result reports it again.
  useEffect(() => report(), [shown?.id])
}

/** Reports a result of which is known how it was started. */
function reportResult(image: Result) {
  // Without a recorded start the details would be nothing but blanks, so no event is sent.
  const start = taskContexts.find(image.traceId)
  if (!start) return
  const { imgIds = [], location1 = '', location2 = '', user_scene } = start
  tracker.action.result_show({
    imgIds,
    image_id: imgIds[0] ?? '',
    short_id: start.short_id ?? '',
    app_id: start.app_id ?? '',
    tag_id: start.tag_id ?? '',
    ability_name: start.ability_name ?? '',
    location1,
    location2,
    user_scene,
    origin: start.generateLocation ?? '',
    generate_location: start.isRegenerate ?? '',
    gallery_id: start.generateInGallery ?? '',
    entry_point: start.generatePlace ?? '',
    generate_wait_time: start.generate_wait_time ?? 0,
    generate_time: start.generateEstimateTime ?? 0,
  })
}
