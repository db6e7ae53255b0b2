/*
 * Turns what the views know of an action into complete tracking events. Missing fields get blanks
 * or defaults, the trace comes from the logging context where a function looks it up, and
 * `searchProps` adds the search fields.
 */
import { encryptedLocalStorage } from '#/foundation/storage/EncryptedStorage'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { getTraceInfo, updateLogging } from './context/loggingContext'
import { searchProps } from './context/searchTrackingContext'
import type { ActionEvents } from './events/ActionEvents'
import { loggingEvent } from './loggingEvent'
import { tracker } from './tracker'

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
  // `app_id` must stand before `trace_info`, whose default reads it.
  const { app_id, is_banner = false, trace_info = getTraceInfo(app_id), search = false, ...others } = click
  // Remembered before the event goes out, so later reports can refer to this app.
  updateLogging({ clickedAppId: app_id })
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

type GenerateClick = Omit<ActionEvents['generate_button_click'], 'search_method'> & {
  search_method?: string
}

export function trackGenerateButtonClick(click: GenerateClick): void {
  const { credit, multiple } = click
  // A missing or zero value is reported as 1: `credit: 0` without `multiple` gives 1 and 1.
  tracker.action.generate_button_click({ ...click, credit: credit || 1, multiple: multiple || 1 })
}

type Like = Omit<ActionEvents['like'], 'trace_info'> & { trace_info?: string }

export function trackLike(like: Like, isSearch = false): void {
  // An empty trace counts as given; the lookup is for a missing one.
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

export function trackImageUploadClick({ app_id, ...upload }: ImageUpload): void {
  // Sends the app as `appId`, unlike the reports through `tracker`, and does not wait.
  void loggingEvent('image_upload_click', { appId: app_id, ...upload })
}

export function trackImageUploadResult(
  upload: ImageUpload & { input_image_id: string; success: boolean },
): void {
  // A missing trace stays blank here instead of being looked up. `app_id` and `input_image_id`
  // pass through in `others`.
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
