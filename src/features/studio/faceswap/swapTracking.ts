/*
 * Gathers what analytics need to know about a face swap and sends it at the right moments.
 * describeSwap must run first, at the press, because the user may have moved on by the time the
 * server answers. Its facts are then handed to the other functions: rememberSwap ties them to the
 * new task, reportSwap sends the event for the button and reportSwapFailure the one for a failure.
 */
import { trackGenerateButtonClick } from '#/analytics/actionReports'
import { tagContext } from '#/analytics/context/loggingContext'
import { searchProps } from '#/analytics/context/searchTrackingContext'
import type { TrackingParams } from '#/analytics/context/TrackingParamsProvider'
import { taskContexts } from '#/analytics/context/taskContexts'
import { generateLocation, generateMode } from '#/analytics/context/trackingOrigins'
import { currentLocations, trackRecorder } from '#/analytics/context/trackRecorder'
import { purchaseReason } from '#/analytics/purchases/purchaseReason'
import { tracker } from '#/analytics/tracker'
import { StudioTool } from '#/domain/runs/model/studioTools'
import type { RefusalReason } from '#/domain/runs/start/RunAnswer'
import type { Id, TraceId } from '#/foundation/api/records/common'

/** How events name what kept a run from starting. */
const FAILURES: Partial<Record<RefusalReason, string>> = {
  form: 'form_not_filled',
  login: 'not_login',
  credits: 'no_enough_credits',
  freeRuns: 'reach3limit',
  members: 'no_vip',
  openTasks: 'taskPending',
}

/**
 * Asks only for the template's id, so a whole SwapRun fits as well.
 */
type SwapSubject = Pick<TrackingParams, 'galleryId' | 'generatePlace'> & { template: { id: Id } }

/**
 * Derived from describeSwap, so a fact added there is at once available to the reports.
 */
export type SwapFacts = ReturnType<typeof describeSwap>

/** To be called when the user presses: where they are now is where the run starts. */
export function describeSwap({ template, galleryId, generatePlace }: SwapSubject) {
  // A gallery id outweighs the current location. Search details are then asked for with false,
  // since the origin is "gallery" and not "search_result".
  const origin = galleryId ? 'gallery' : generateLocation()
  const mode = generateMode()
  // Besides returning the facts, the call changes shared state: the run is noted here and the
  // purchase reason below, even if the run is refused afterwards.
  trackRecorder.noteRun({ generateLocation: origin, isRegenerate: mode })
  const { labelId } = tagContext()
  const facts = {
    templateId: template.id,
    galleryId,
    labelId,
    locations: currentLocations(),
    search: searchProps(origin === 'search_result'),
    origin,
    mode,
    place: generatePlace ?? '',
  }
  // Purchases that follow name the run that led to them.
  purchaseReason.note({
    ability_name: StudioTool.FaceSwap,
    tag_id: labelId || 'none',
    entry_point: facts.place,
  })
  return facts
}

export function rememberSwap(
  task: TraceId,
  { locations, labelId, origin, place, mode, galleryId }: SwapFacts,
) {
  // The locations are spread first, so the named fields win if a key occurs twice. The start time
  // is the moment the task was accepted, not the moment of the press.
  taskContexts.note(task, {
    ...locations,
    tag_id: labelId,
    generateLocation: origin,
    generatePlace: place,
    generateInGallery: galleryId,
    isRegenerate: mode,
    generateStartTime: Date.now(),
  })
}

export function reportSwap(facts: SwapFacts) {
  const { templateId, galleryId, labelId, locations, search, origin, mode, place } = facts
  // Empty locations are turned into undefined instead of being sent as empty strings.
  trackGenerateButtonClick({
    ...search,
    location1: locations.location1 || undefined,
    location2: locations.location2 || undefined,
    generate_location: mode,
    app_id: templateId,
    short_id: '',
    button_type: 'normal',
    origin,
    tag_id: labelId,
    ability_name: StudioTool.FaceSwap,
    object_type: 'video',
    galleryId,
    entry_point: place,
    trace_info: '',
  })
}

/**
 * The reason is either a refusal's name or an error text. Names in FAILURES are translated, as
 * "credits" to "no_enough_credits"; other strings are sent unchanged.
 */
export function reportSwapFailure({ templateId }: SwapFacts, reason: string) {
  tracker.action.generate_failure({
    app_id: templateId,
    ability_name: StudioTool.FaceSwap,
    task_period: 'before_task',
    failure_reason: FAILURES[reason as RefusalReason] ?? reason,
  })
  // Swaps and uploads of own videos share this membership condition, so its refusal is also
  // reported as a failed upload.
  if (reason === 'members')
    tracker.action.video_upload_success({ is_success: false, failure_reason: 'no_vip' })
}
