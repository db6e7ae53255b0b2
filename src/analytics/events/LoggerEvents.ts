/*
 * Builds one map from two sources: three unions of names, each turned into entries of a common
 * shape by `Record`, and the individually typed events in the body. To add an event, put its name
 * in the union whose shape fits, or give it its own member. A member that repeats a name from a
 * union must be assignable to that union's shape. Several names also occur in the other event maps
 * with different fields, so a payload has to be checked against the map its call uses.
 */
import type { EventProperties, NoProperties } from '#/analytics/queue/EventRecord'
import type { AppCategory } from '#/foundation/api/records/apps'
import type { CommercialProperties } from './CommercialEvents'

/**
 * `register` and `autologin` share this, so a new account and a returning session report the same
 * three values.
 */
type SignIn = { user_id: string; method: string; is_visitor: boolean }
/**
 * The list is called `arrList` here, while the events in ExposureEvents use `exposureList`.
 */
type Exposures = { arrList: object[] }

/** Purchases and prices; `commercialEventCache` logs them with all that is known of the purchase. */
export type CommercialLogEvent =
  | 'pricing_popup'
  | 'pay_plan_popup'
  | 'pay_result'
  | 'pricing_premium_subscribe_click'
  | 'google_play_popup_close_manually'
  | 'credits_popup'
  | 'purchase_credits_button_click'
  | 'purchase_credits_result'

/**
 * A name added to this union gets its entry through `Record`; the interface needs no further line.
 */
type EventWithoutData =
  | 'banner_click'
  | 'creator_support_banner_click_PC'
  | 'landing_build_click'
  | 'referral_link_success'
  | 'install_now'
  | 'rank_visit'
  | 'change'
  | 'creator_bonus_click'
  | 'back_to_top'
  | 'rate_popup_show'
  | 'rate_popup_close'
  | 'rate_popup_click_gotogoogle'
  | 'pwa_icon_click'
  | 'preference_selection_exposure'
  | 'preference_selection_skip'
  | 'recommend_app_exposure'

/** Events that take whatever their screen knows. */
type OpenEvent =
  | 'pic_visit'
  | 'search'
  | 'app_edit_click'
  | 'fork_app'
  | 'banner_click_startcreate'
  | 'banner_click_viewdetails'
  | 'check_in_exposure'

/** The events of `loggingEvent`, each with what its caller gives. The record may name and complete it differently. */
export interface LoggerEvents
  extends Record<CommercialLogEvent, CommercialProperties>,
    Record<EventWithoutData, NoProperties>,
    Record<OpenEvent, EventProperties> {
  register: SignIn
  autologin: SignIn
  /**
   * `isregister` is text, and `method` may be missing because the popup can be reported before one
   * is chosen.
   */
  registration_pop_up: { user_id: string; isregister: string; method?: string }
  login_button_click: { method: string }
  login_success: {
    /**
     * Two exact literals: 'sign_up' compiles, while 'signup' or a plain `string` variable does
     * not.
     */
    type: 'login' | 'sign_up'
    method: string
    pre_user_id: string
    visitor_bind: boolean
    is_visitor: boolean
  }
  /**
   * The intersection keeps the open set of properties but makes `isnew` mandatory.
   */
  userpath: EventProperties & { isnew: boolean }
  /**
   * The start is text and the active time a number, so the two cannot be subtracted without a
   * conversion.
   */
  leave: { start_time: string; active_time: number }
  addtodesktop_load_success: { isFirstTime: boolean }
  addtodesktop_download_popup: { clickObject: string }
  h5_popup_show: { type: string }
  h5_popup_click: { type: string; button_name: string }
  rate_popup_click_submit: { rate: number }
  /**
   * CommercialEvents types the same name with purchase properties; this shape applies to the
   * logger's event.
   */
  survey_popup: { is_submit: string; text: string }
  new_feature_confirm: { origin: string }
  preference_selection_start: { preferenceNames: string[]; preferenceIds: string[] }

  generate_button_click: {
    type: string
    appId?: string
    is_search?: boolean
    gallery_id?: string
    user_scene?: string
    trace_info?: string
  }
  optimize: { imgId: string; origin?: string; app_id?: string }
  optimize_success: { imgId: string; sourceId: string }
  image_publish: { pictureid: string; origin?: string; app_id?: string }
  /**
   * The image is named by `pic_id`, and the AI flag is a boolean; in `share_button_click` below it
   * is a number.
   */
  image_download: { pic_id: string; origin?: string; app_id?: string; is_ai_video?: boolean }
  image_upload_click: {
    appId?: string
    trace_info?: string
    user_scene?: string
    ability_name?: string
    search?: boolean
  }
  image_upload_front: { appId: string; filePath: string; failureReason: string }
  image_input_result_switch: { mode: string; switch_method: string }
  big_image: { imageId: string; appId: string; origin: string }
  pic_like: { pictureid: string; is_ai_video?: boolean }

  /**
   * All fields are optional, since an app can be opened with only part of its data loaded.
   * `app_visit` in VisitEvents instead requires `app_id`, `short_id` and `pub_id`.
   */
  app_visit: {
    app_id?: string
    short_id?: string
    pub_id?: string
    image_id?: string
    hasVideo?: boolean
    appCategory?: AppCategory
    tagName?: string
    tagId?: string
    ability_name?: string
    user_scene?: string
    is_slide_view?: boolean
    sort?: number
    firstView?: boolean
    is_video_gen?: boolean
    gallery_id?: string
    app_source?: string
    /** The path of the page that the app was opened from. */
    pageBelow?: string
  }
  /**
   * The search context is nested under `search` and not spread among the event's own fields.
   */
  app_exposure_direct: Exposures & { search?: EventProperties }
  image_exposure: Exposures
  banner_exposure: Exposures
  share_button_click: {
    type?: string
    object?: string
    objectName?: string
    picid?: string
    imageLongId?: string
    collectionId?: string
    appid?: string
    app_id?: string
    appLongId?: string
    is_ai_video?: number
  }
  profile_enter: { userId: string }

  build_click: { is_vip: boolean }
  save_app: EventProperties & { app_id: string }
  app_publish_click: { appid: string; app_id: string; forkFromId?: string; type: string }
  /**
   * Click and success take the same fields. `object` is required but the ids are optional, so the
   * type does not check that the id matches the kind of object.
   */
  unpublish_click: { object: string; appid?: string; app_id?: string; picId?: string }
  unpublish_success: { object: string; appid?: string; app_id?: string; picId?: string }
  app_tab: { tab?: string; currentTab?: string }
  sortmode_switch: { sort: string }
  tasklist_click: { state: string }
  tasklist_entrance_click: { state: string }
}

/**
 * Derived from the interface, so it covers the union names as well as the members: 'pricing_popup'
 * and 'register' both belong to it. A new event widens it without an edit here.
 */
export type LoggerEventName = keyof LoggerEvents
