/*
 * Tells the tracker how a test run has ended, with one event for a run that brought works and
 * another for one that failed.
 */
import { tracker } from '#/analytics/tracker'
import { IMAGE_ABILITY } from '#/domain/apps/model/abilityName'
import type { Id, TraceId } from '#/foundation/api/records/common'
import type { ResultImage } from '#/foundation/api/records/tasks'
import { isVideoFileName } from '#/foundation/media/mediaInfo'

/** `app_id` is the app that has run: the open one, or ours that draws pictures for it (`remix_t2i`). */
export function reportTestResult(
  app_id: Id,
  images: ResultImage[],
  origin: 'build' | 'remix_t2i' = 'build',
): void {
  // The first image alone decides between 'video' and 'image' for the whole run. An image without
  // an id adds an empty text, so imgIds stays as long as images.
  tracker.action.generate_success({
    short_id: '',
    imgIds: images.map(({ id = '' }) => id),
    app_id,
    generate_location: 'create',
    origin,
    ability_name: IMAGE_ABILITY,
    entry_point: 'build',
    object_type: isVideoFileName(images[0]?.image) ? 'video' : 'image',
    credit: 1,
    multiple: 1,
  })
}

export function reportTestFailure(app_id: Id, trackId: TraceId, problem: unknown): void {
  // An empty msg gives way to message, and that to 'no answer'. The problem must not be null or
  // undefined, as destructuring those throws.
  const { msg, message } = problem as { msg?: string; message?: string }
  tracker.action.generate_failure({
    failure_reason: msg || message || 'no answer',
    app_id,
    ability_name: IMAGE_ABILITY,
    task_period: 'after_task',
    trackId,
  })
}
