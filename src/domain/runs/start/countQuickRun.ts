import { resetNextCost } from '#/account/hasCredits'
import { tagContext } from '#/analytics/loggingContext'
import { currentLocations } from '#/analytics/trackingHelpers'
import { trackRecorder } from '#/analytics/trackRecorder'
import type { Publication } from '#/foundation/api/records/apps'
import type { TraceId } from '#/foundation/api/records/common'
import { contentEvents } from '#/foundation/events/contentEvents'

/** What follows once the server has made the task of a run that was started outside the app's page. */
export function countQuickRun({ id }: Publication, traceId: TraceId): void {
  const { generateLocation, isRegenerate } = trackRecorder.source
  resetNextCost()
  contentEvents.emit('appRun', { id, count: 1 })
  trackRecorder.setTask(traceId, {
    ...currentLocations(),
    tag_id: tagContext().labelId || 'none',
    generateLocation,
    isRegenerate,
  })
}
