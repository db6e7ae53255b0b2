/*
 * Turns what views know of exposures, clicks, generation runs, likes and uploads into the
 * properties of analytics events. Callers pass partly optional data; the functions fill gaps with
 * defaults, merge in search and tag context, and hand the result to tracker, or to loggingEvent
 * for the upload click. Where a property comes twice, the later spread wins, so the order inside
 * the literals matters. Some calls leave state behind: the app last clicked, the start of a run
 * kept by id, and the clicked label in trackRecorder.source.
 */
import { encryptedLocalStorage } from '#/foundation/storage/EncryptedStorage'
import { keepText } from '#/foundation/storage/plainStorage'
import { SESSION_KEYS, STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { recommendationProps } from './context/getRecommendAppSource'
import { lastClickedApp } from './context/lastClickedApp'
import { getTraceInfo } from './context/loggingContext'
import { searchContext, searchProps, tagIdForTab } from './context/searchTrackingContext'
import { trackRecorder } from './context/trackRecorder'
import type { ActionEvents } from './events/ActionEvents'
import type { ExposureItem } from './exposure/ExposureItem'
import { loggingEvent } from './loggingEvent'
import { tracker } from './tracker'

/**
 * The item may be missing, as when the list of items is shorter than that of ids; then the texts
 * are empty and sort is 0. Whatever recommendationProps returns replaces these values.
 */
function appExposure(appId: string, item: Partial<ExposureItem> = {}): object {
  return {
    app_id: appId,
    appid: appId,
    trace_info: item.rec ?? '',
    user_scene: item.user_scene ?? '',
    ability_name: item.ability_name ?? '',
    sort: item.idx || 0,
    ...recommendationProps(appId),
  }
}

type AppExposureOptions = {
  location: string
  search?: boolean
  type?: string
  app_source?: string
  sort?: number
}

/** Reports the apps that the user has seen, as an exposure observer gives them. */
export function reportAppExposure(
  appIds: string[],
  items: ExposureItem[],
  options: AppExposureOptions,
): void {
  // What remains in others (type, app_source, sort) is spread last and so overrides the context.
  const { location, search = false, ...others } = options
  tracker.exposure.app_exposure_direct({
    exposureList: appIds.map((appId, index) => appExposure(appId, items[index])),
    location,
    tag_id: tagIdForTab(location),
    ...searchContext(),
    ...searchProps(search),
    ...others,
  })
}

/**
 * Ids and items are paired by index, so both lists must have the same order. An empty topicId also
 * becomes 'no_topic'. Here tag_id follows the search context and wins over a tag_id in it, unlike
 * in reportAppExposure.
 */
export function reportPostExposure(postIds: string[], location: string, items: ExposureItem[]): void {
  tracker.exposure.post_exposure({
    exposureList: postIds.map((post_id, index) => ({
      post_id,
      trace_info: items[index]?.rec ?? '',
      app_id: items[index]?.appid ?? '',
      topic_id: items[index]?.topicId || 'no_topic',
    })),
    location,
    ...searchContext(),
    tag_id: tagIdForTab(location),
  })
}

export function reportTopicExposure(topicIds: string[], location: string): void {
  tracker.exposure.topic_exposure({ exposureList: topicIds.map(topic_id => ({ topic_id })), location })
}

export function reportVideoTemplateExposure(templateIds: string[], location: string): void {
  const exposureList = templateIds.map(template_id => ({ template_id }))
  tracker.exposure.video_template_exposure({ exposureList, location })
}

type AppClick = {
  app_id: string
  exposure_ratio?: string
  sort?: number
  user_scene?: string
  ability_name?: string
  is_banner?: boolean
  /** Without it, what the lists have told of the app counts. */
  trace_info?: string
  search?: boolean
  recommendAppId?: string
  app_source?: string
}

export function trackAppClick(click: AppClick): void {
  // The defaults apply to undefined alone: an empty trace_info is sent as it is, without a lookup.
  const { app_id, is_banner = false, trace_info = getTraceInfo(app_id), search = false, ...others } = click
  lastClickedApp.id = app_id
  tracker.action.app_click({
    exposure_ratio: '',
    sort: 0,
    user_scene: '',
    ability_name: '',
    ...others,
    app_id,
    is_banner,
    trace_info,
    image_id: encryptedLocalStorage.getItem<string>(STORAGE_KEYS.MAIN_IMAGE_ID) || '',
    ...searchProps(search),
  })
}

export type GenerateClickRecord = {
  task_id: string
  trace_info: string
  search_content?: string
  search_id?: string
}

/** How each run was started, by task id; once it has succeeded, by the id of its first picture. */
const generateClicks = new Map<string, GenerateClickRecord>()

/**
 * Takes the task id until moveGenerateClick has run and the picture id afterwards; an unknown id
 * gives undefined.
 */
export const getGenerateClick = (id: string) => generateClicks.get(id)

/** To be called when a run has succeeded. */
export function moveGenerateClick(taskId: string, imageId: string): void {
  const click = generateClicks.get(taskId)
  if (!click) return
  // Deleting before setting keeps the entry even if both ids are equal. After a move from 't1' to
  // 'p1', 't1' finds nothing, while the record under 'p1' still has task_id 't1'.
  generateClicks.delete(taskId)
  generateClicks.set(imageId, click)
}

type GenerateClick = Omit<ActionEvents['generate_button_click'], 'search_method'> & {
  /** Empty when no task was made. */
  task_id: string
  is_search?: boolean
}

export function trackGenerateButtonClick(click: GenerateClick): void {
  // task_id is taken out here because it serves as the key of the stored click and is not sent
  // with the event. A credit or multiple of 0 is reported as 1.
  const { task_id, is_search = false, trace_info, credit, multiple, ...others } = click
  const search = searchProps(is_search)
  const { search_content, search_id } = search
  generateClicks.set(task_id, { task_id, trace_info, search_content, search_id })
  tracker.action.generate_button_click({
    trace_info,
    ...search,
    ...others,
    credit: credit || 1,
    multiple: multiple || 1,
  })
}

type Like = Omit<ActionEvents['like'], 'trace_info'> & { trace_info?: string }

export function trackLike(like: Like, isSearch = false): void {
  // An empty trace is kept; only a missing one is looked up. It is spread after like below, so an
  // undefined there cannot replace it.
  const trace_info = like.trace_info ?? getTraceInfo(like.app_id)
  tracker.action.like({ ...like, trace_info, ...searchProps(isSearch) })
}

type ImageUpload = {
  app_id: string
  trace_info?: string
  user_scene?: string
  ability_name?: string
  /** The app was found by a search. */
  search?: boolean
}

/**
 * Renames app_id to appId for loggingEvent and passes the rest unchanged. The promise is not
 * awaited.
 */
export function trackImageUploadClick({ app_id, ...upload }: ImageUpload): void {
  void loggingEvent('image_upload_click', { appId: app_id, ...upload })
}

export function trackImageUploadResult(
  upload: ImageUpload & { input_image_id: string; success: boolean },
): void {
  // success and search are taken out because they are sent in another form: as upload_status and
  // as the search properties.
  const { success, search = false, trace_info = '', user_scene = '', ability_name = '', ...others } = upload
  tracker.action.image_upload_result({
    ...others,
    trace_info,
    user_scene,
    ability_name,
    upload_status: success ? 'success' : 'failure',
    ...searchProps(search),
  })
}

/** Remembers the label on or around which the user clicked, for the visit that follows. */
export function captureLabelFromClick({ target }: { target: EventTarget | null }): void {
  // closest starts at the element itself and then climbs. A click outside any label gives null,
  // which clears both remembered labels.
  const element = target instanceof Element ? target.closest<HTMLElement>('[data-label-id]') : null
  // An element with an empty data-label-id and the name 'All' gets 'All' as its id; any other name
  // without an id leaves the id empty.
  const { labelId = '', labelName = '' } = element?.dataset ?? {}
  trackRecorder.source.labelId = labelId || (labelName === 'All' ? 'All' : '')
  trackRecorder.source.labelName = labelName
  keepText(sessionStorage, SESSION_KEYS.APP_DETAIL_LABEL, 'label')
}

/**
 * Returns a copy of the present values; later changes to the recorder do not reach it.
 */
export function currentLocations(): { location: string; location1: string; location2: string } {
  const { location, location1, location2 } = trackRecorder.source
  return { location, location1, location2 }
}
