import { trackGenerateButtonClick } from '#/analytics/actionReports'
import { getRecommendAppSource, getTraceInfo, objectTypeOf } from '#/analytics/context/loggingContext'
import type { TaskContext } from '#/analytics/context/taskContexts'
import { taskContexts } from '#/analytics/context/taskContexts'
import { trackRecorder } from '#/analytics/context/trackRecorder'
import { purchaseReason } from '#/analytics/purchases/purchaseReason'
import { tracker } from '#/analytics/tracker'
import { getAbilityName, IMAGE_ABILITY } from '#/domain/apps/model/abilityName'
import { getAppSourceTag } from '#/domain/apps/model/appSourceHistory'
import { GenerateErrorCode } from '#/domain/runs/model/taskTypes'
import type { TraceId } from '#/foundation/api/records/common'
import { userSceneName } from '#/foundation/api/userSceneApi'
import { VIDEO_RESOLUTION_NAMES } from '#/foundation/config/formConstants'
import type { AppRun } from './AppRun'
import type { PressPlace } from './pressPlace'
import type { RefusalReason } from './RunAnswer'
import { codeOf } from './startRun'

const FULL_FEEDS = ['explore']

/** How events name what kept a run from starting. What is missing here is no failure to them. */
const FAILURES: Partial<Record<RefusalReason, string>> = {
  login: 'not_login',
  credits: 'no_enough_credits',
  members: 'form_not_filled',
  form: 'form_not_filled',
}
const UNREPORTED_CODES: unknown[] = [
  GenerateErrorCode.GenerateDisabled,
  GenerateErrorCode.BusyService,
  GenerateErrorCode.BusyServiceVip,
]

/** What all events of one run tell. */
export type RunFacts = ReturnType<typeof describeRun>

/**
 * To be called when the user presses: where they are now is where the run starts. By the time the server answers, they
 * may be elsewhere, and the next run may have begun.
 */
export function describeRun({ app: publication, place = {}, pressedAt }: AppRun & { pressedAt: PressPlace }) {
  const { mode, locations, labelId, labelName } = pressedAt
  const origin = place.origin || pressedAt.origin
  trackRecorder.noteRun({ generateLocation: origin, isRegenerate: mode })

  const { resource: app } = publication
  const isInFullFeed = FULL_FEEDS.includes(origin) && labelName === 'All'
  const hasFeedPlace = place.isFullFeed || isInFullFeed || origin === 'search_result'
  const { sort, firstView } = hasFeedPlace ? trackRecorder.getAppVisitIndex(app.id) : {}
  return {
    place,
    locations,
    search: place.isSearch ? pressedAt.search : undefined,
    pubId: publication.id,
    app_id: app.id,
    short_id: app.shortId,
    ability_name: getAbilityName(publication) ?? IMAGE_ABILITY,
    object_type: objectTypeOf({ appCategory: app.appCategory }),
    trace_info: getTraceInfo(app.id),
    user_scene: userSceneName(publication) ?? '',
    tag_id: labelId,
    generate_location: mode,
    origin,
    entry_point: place.generatePlace ?? '',
    commend_label: getRecommendAppSource(app.id).source,
    post_id: place.postId ?? 'none',
    feedPlace: { sort, first_view: firstView },
  }
}

/** For the event that outside phones comes with the server's answer. */
export function describeRequest({ app: { resource, vipTag }, place = {} }: AppRun) {
  // From a post's card, with the post's own answers.
  const isOfPost = place.generatePlace === 'direct' && place.postId !== undefined
  const subject = isOfPost ? 'image' : 'app'
  return {
    ability_name: getAbilityName(resource.form),
    type_2: vipTag ? `vip_${subject}` : subject,
    origin: isOfPost ? 'quick_create_same' : undefined,
  }
}

/** Purchases that follow from a refusal name the run that led to them. */
export function notePurchaseReason(facts: RunFacts) {
  const { app_id, short_id, ability_name, user_scene, entry_point, trace_info } = facts
  const tag_id = facts.tag_id || 'none'
  purchaseReason.note({ app_id, short_id, ability_name, user_scene, tag_id, entry_point }, trace_info)
}

export function reportRefusal(facts: RunFacts, reason: RefusalReason) {
  const name = FAILURES[reason]
  if (name) reportFailure(facts, name)
}

export function reportServerRefusal(facts: RunFacts, problem: unknown) {
  if (UNREPORTED_CODES.includes(codeOf(problem))) return
  const { msg, message } = (problem ?? {}) as { msg?: string; message?: string }
  reportFailure(facts, msg || message || 'no answer')
}

function reportFailure(facts: RunFacts, failure_reason: string) {
  const { pubId, ability_name, object_type, trace_info, place, feedPlace } = facts
  tracker.action.generate_failure({
    failure_reason,
    app_id: pubId,
    ability_name,
    task_period: 'before_task',
    object_type,
    trace_info,
    location: place.location ?? '',
    ...feedPlace,
  })
}

/** Several results are asked for at one price, but each is a run of its own. */
const creditOf = ({ cost, resultCount }: AppRun) => (cost || 1) / (resultCount || 1)

/** Keeps how a task was started for the events that report its end. */
export function rememberTask(task: TraceId, facts: RunFacts, run: AppRun) {
  const { place, locations, tag_id, trace_info, app_id, feedPlace } = facts
  const { resultCount = 1, videoResolution } = run
  const context: TaskContext = {
    ...locations,
    // Names the view that a run starts from, if it does.
    location: run.place && locations.location,
    tag_id: tag_id || 'none',
    generateLocation: facts.origin,
    generatePlace: facts.entry_point,
    generateInGallery: place.galleryId,
    generateInPost: place.postId,
    isRegenerate: facts.generate_location,
    generateAbilityName: facts.ability_name,
    generateStartTime: Date.now(),
    trace_info,
    is_slide_view: String(place.isSlideView || place.isVideoFullscreen || false),
    app_source: place.app_source ?? getAppSourceTag(app_id),
    commend_label: facts.commend_label,
    credit: creditOf(run),
    multiple: resultCount,
    resolution_detail: videoResolution && VIDEO_RESOLUTION_NAMES[videoResolution],
    ...feedPlace,
  }
  taskContexts.note(task, context)
}

export function reportRun(facts: RunFacts, run: AppRun, isLocked: boolean) {
  const { resultCount, videoResolution } = run
  const { place, locations, search, pubId: _, feedPlace, ...others } = facts
  const { location, galleryId, topicId: topic_id, app_source } = place
  const location1 = place.location1 || locations.location1 || undefined
  const location2 = place.location2 || locations.location2 || undefined
  trackGenerateButtonClick({
    ...others,
    ...search,
    ...feedPlace,
    ...{ location, location1, location2, galleryId, topic_id },

    button_type: isLocked ? 'VIP' : 'normal',
    is_slide_view: String(place.isSlideView ?? false),
    credit: creditOf(run),
    multiple: resultCount,
    app_source: app_source ?? getAppSourceTag(others.app_id),
    resolution: videoResolution && VIDEO_RESOLUTION_NAMES[videoResolution],
  })
}
