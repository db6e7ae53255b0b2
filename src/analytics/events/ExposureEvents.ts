/*
 * Types the data sent when popups, banners, lists and results come into view. Two styles occur:
 * single views carry a few scalar values, while list exposures carry an `exposureList` with one
 * report for many items. The map stands alone and is not a parent of ActionEvents, so a name may
 * also occur there.
 */
import type { NoProperties } from '#/analytics/queue/EventRecord'

/** Something was shown. */
export interface ExposureEvents {
  checkin_free_membership: NoProperties
  creator_support_banner_exposure_PC: NoProperties
  creator_support_banner_exposure_mobile: NoProperties
  rating_popup_show: NoProperties
  faceswap_tag_popup_show: NoProperties
  creator_announcement_entryinfo_show: NoProperties
  filter_permission_popup_view: NoProperties
  /**
   * `object[]` accepts objects of whatever shape but rejects plain ids: `[{ id: 'a' }]` compiles,
   * `['a']` does not.
   */
  topic_exposure: { exposureList: object[]; location: string }
  video_template_exposure: { exposureList: object[]; location: string }
  appgallery_exposure: { exposureList: object[] }
  chatbot_exposure_direct: { exposureList: object[] }
  unsubscribe_retain_popup_show: { type: string }
  retention_popup_show: { type: string }
  emoji_list_page_show: { source: string }
  dressup_list_page_show: { source: string }
  emoji_add_text_click: { source: string }
  emoji_edit_page_done: { source: string }
  cut_page_show: { user_scene: string }
  others_filters_popup_show: { user_scene: string }
  post_exposure: { exposureList: object[]; search_content?: string; location: string; tag_id?: string }
  /**
   * `location1` is required and `location` optional. In `app_exposure_loose` `location` is
   * required and there is no `location1`, so the two payloads are not interchangeable.
   */
  app_exposure_direct: {
    exposureList: object[]
    search_content?: string
    search_method: string
    location?: string
    location1: string
    tag_id?: string
    type?: string
    app_source?: string
    sort?: number
  }
  app_exposure_loose: {
    exposureList: object[]
    search_content?: string
    search_method: string
    location: string
    tag_id?: string
    type?: string
  }
  share_popup_show: {
    share_type: string
    shareOrigin: string
    app_id?: string
    image_id?: string
    post_id?: string
    topic_id?: string
    /**
     * The shared object's ids are all optional, but `creator` must be given whichever of them is
     * set.
     */
    creator: string
    location1?: string
    location2?: string
    short_id?: string
    tag_id?: string
    is_download?: boolean
    entry_point?: string
    user_scene?: string
    ability_name?: string
  }
  share_poster_popup_show: {
    type: string
    shareOrigin: string
    app_id?: string
    image_id?: string
    post_id?: string
    topic_id?: string
    creator: string
  }
  /**
   * The outcome is required because the event reports whether the jump worked, not just that it
   * was tried.
   */
  share_friends_popup_jump_external: {
    source: string
    is_success: boolean
    short_id?: string
    ability_name?: string
    user_scene?: string
    share_type?: string
    location1?: string
    location2?: string
    app_id?: string
    image_id?: string
    topic_id?: string
    is_download?: boolean
    share_origin?: string
  }
  check_in_new: { number: number; total_number: number }
  banner_exposure: { origin: string; banner_id: string }
  renewal_retention_popup_show: { scenario: string }
  /**
   * A list of queries, unlike the single string that other events hold in `search_content`.
   */
  query_exposure: { search_method: string; search_content: string[] }
  text_edit_page_show: { source: string; user_scene: string }
  generate_results_show: {
    app_id: string
    appid: string
    image_id: string
    ability_name: string
    user_scene?: string
    view_source: string
  }
  /**
   * A free number, not limited to 1 and -1 as the `state` of `like` is.
   */
  like_recommend_exposure: { state: number }
}
