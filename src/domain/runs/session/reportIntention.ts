/*
 * Tells analytics that the user pressed to run the app, with the session's app, cost and choices
 * and the tracking parameters of the views around. The start is noted in `trackRecorder` before
 * the event goes out. `useRunPress` calls this before it looks for a refusal, so presses that lead
 * to no run are reported too.
 */
import { getRecommendAppSource, objectTypeOf, tagContext } from '#/analytics/context/loggingContext'
import type { TrackingParams } from '#/analytics/context/TrackingParamsProvider'
import { generateLocation, generateMode } from '#/analytics/context/trackingOrigins'
import { trackRecorder } from '#/analytics/context/trackRecorder'
import { tracker } from '#/analytics/tracker'
import { IMAGE_ABILITY } from '#/domain/apps/model/abilityName'
import { userSceneName } from '#/foundation/api/userSceneApi'
import { VIDEO_RESOLUTION_NAMES, VideoResolution } from '#/foundation/config/formConstants'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import type { SessionState } from './SessionState'

/** Reports that the user wants to run the app, whatever may come between. */
export function reportIntention(
  { app, activeResolution = VideoResolution.SD, resultCount, getCost }: SessionState,
  { origin, generatePlace, postId }: TrackingParams,
): void {
  // Built once, so that the recorder and the event name the same start. Its location also stands
  // in for a missing `origin`.
  const start = { generateLocation: generateLocation(), generatePlace: generatePlace ?? '' }
  trackRecorder.noteRun(start)
  const object_type = objectTypeOf({ appCategory: app?.resource.appCategory })
  // A resolution is sent for videos alone: for other types it stays undefined, although
  // `activeResolution` falls back to SD.
  tracker.action.generate_intention({
    app_id: app?.id ?? '',
    ability_name: IMAGE_ABILITY,
    object_type,
    generate_location: generateMode(),
    origin: origin ?? start.generateLocation,
    tag_id: tagContext().labelId,
    entry_point: start.generatePlace,
    search_method: localStorage.getItem(STORAGE_KEYS.SEARCH_METHOD) ?? '',
    commend_label: getRecommendAppSource(app?.resource.id ?? '').source,
    credit: getCost(),
    multiple: resultCount,
    resolution: object_type === 'video' ? VIDEO_RESOLUTION_NAMES[activeResolution] : undefined,
    post_id: postId,
    user_scene: userSceneName(app),
  })
}
