import { resetNextCost } from '#/account/hasCredits'
import { tagContext } from '#/analytics/context/loggingContext'
import { currentLocations, trackRecorder } from '#/analytics/context/trackRecorder'
import { countAppRun } from '#/domain/apps/countAppUse'
import type { Publication } from '#/foundation/api/records/apps'
import type { TraceId } from '#/foundation/api/records/common'

/** What follows once the server has made the task of a run that was started outside the app's page. */
export function countQuickRun(app: Publication, traceId: TraceId): void {
  const { generateLocation, isRegenerate } = trackRecorder.source
  resetNextCost()
  countAppRun(app)
  trackRecorder.setTask(traceId, {
    ...currentLocations(),
    tag_id: tagContext().labelId || 'none',
    generateLocation,
    isRegenerate,
  })
}
