/*
 * Describes the data that goes with events of building, remixing and publishing apps, from opening
 * an editor to the published result. ActionEvents extends this map, so its names share one
 * namespace with the generation and social events. Many entries differ in name alone and repeat
 * the same small shape, which lets steps of one flow be compared by the same ids. The shapes are
 * written out per event, so a field needed by a whole group has to be added to each of its lines.
 */
import type { NoProperties } from '#/analytics/queue/EventRecord'

/** Making, remixing and publishing apps, and the creator centre. */
export interface CreatorEvents {
  leavea_ctivity_banner: NoProperties
  remix_guide_close_click: NoProperties
  ceator_activity_banner_click: NoProperties
  creator_center_datadescription_click: NoProperties
  creator_center_newfollower_click: NoProperties
  creator_center_newruns_click: NoProperties
  creator_center_newlikes_click: NoProperties
  creator_center_remixguide_click: NoProperties
  creator_center_descriptionguide_click: NoProperties
  creator_center_notes_click: NoProperties
  /**
   * ExposureEvents declares the same name with the same type. Keep the two alike, or code that
   * accepts both maps will see two different shapes.
   */
  filter_permission_popup_view: NoProperties
  publish_share_pop_close: NoProperties
  creator_announcement_close: NoProperties
  creator_support_banner_click_mobile: NoProperties
  creator_support_button_click: NoProperties
  creator_center_close: NoProperties
  creator_onboarding_popup_show: NoProperties
  creator_onboarding_popup_viewclick: NoProperties
  creator_onboarding_popup_notnowclick: NoProperties
  creator_center_publishfirstfilter_click: NoProperties
  creator_guide_click: NoProperties
  award_announcement_click: { type: string }
  remix_baseimage_choose: { type: string }
  choose_filter_show: { type: string }
  submit_filter_disabled_click: { type: string }
  /**
   * `app_id` is optional but `origin` is not: the entry can be reported without an app, though not
   * without saying where it was.
   */
  remix_whatsapp_entry_click: { app_id?: string; origin: string }
  remix_whatsapp_popup_close: { app_id?: string; origin: string }
  publish_click_withoutname: { short_id: string; app_id: string }
  filter_more_click: { short_id: string; app_id: string }
  image_change_click: { type: string; app_id: string }
  image_pop_direct_close: { type: string; app_id: string }
  remix_uploadfrom_album_click: { app_id: string; short_id: string }
  remix_uploadfrom_orvo_click: { app_id: string; short_id: string }
  remix_t2i_textbox_click: { app_id: string; short_id: string }
  describe_edit_click: { app_id: string }
  describe_pop_direct_close: { app_id: string }
  describe_pop_change_close: { app_id: string }
  preview_direct_click: { app_id: string }
  back_pop_cancel_click: { app_id: string }
  create_click: { app_id: string }
  create_pop_publish_click: { app_id: string }
  backtoedit_click: { app_id: string }
  create_pop_backtoedit_click: { app_id: string }
  publish_pop_direct_close: { app_id: string }
  publish_pop_name_edit: { app_id: string }
  publish_pop_publish: { app_id: string }
  publish_share_pop_download: { app_id: string }
  publish_share_pop_share: { app_id: string }
  remix_guide_start_click: { app_id: string }
  remix_guide_notnow_click: { app_id: string }
  remix_guide_click: { app_id: string }
  remove_input_click: { app_id: string }
  remove_input_confirm_click: { app_id: string }
  remove_input_cancel_click: { app_id: string }
  /**
   * `app_id` and `appid` are two separate required keys. Filling one does not satisfy the other,
   * so a caller passes both here and in the entries below that share this shape.
   */
  describe_pop_finish: { app_id: string; appid: string; filter_level: number }
  describe_pop_close: { app_id: string; appid: string; filter_level: number }
  result_click: { app_id: string; appid: string; filter_level: number }
  result_pop_publish_click: { app_id: string; appid: string; filter_level: number }
  result_pop_close: { app_id: string; appid: string; filter_level: number }
  backtotry_click: { app_id: string; appid: string; filter_level: number }
  publish_pop_publish_click: { app_id: string; appid: string; filter_level: number }
  publish_pop_close: { app_id: string; appid: string; filter_level: number }
  generate_pop_close: { app_id: string; appid: string; filter_level: number }
  view_result_click: { app_id: string; appid: string; filter_level: number }
  /**
   * The two `show` events take `origin` on top of the shape used by the matching clicks and
   * closes, so that value has to be at hand when the popup opens.
   */
  result_pop_show: { app_id: string; appid: string; filter_level: number; origin: string }
  publish_pop_show: { app_id: string; appid: string; filter_level: number; origin: string }
  /**
   * Both values are plain numbers, so the compiler does not notice if level and behaviour are
   * swapped.
   */
  creator_announcement_click: { user_level: number; click_behaviour: number }
  creator_center_click: { user_level: number; click_behaviour: number }
  video_guide_show: { app_id: string; short_id: string; filter_level: number }
  video_guide_dismissed: { app_id: string; short_id: string; filter_level: number }
  video_describe_edit_click: { app_id: string; short_id: string; filter_level: number }
  try_click: { app_id: string; short_id: string; filter_level: number }
  /**
   * Click, confirm and cancel take identical fields, so the outcome of a deletion can be matched
   * to the click that began it.
   */
  filter_delete_click: { short_id: string; app_id: string; source: string }
  filter_delete_confirm: { short_id: string; app_id: string; source: string }
  filter_delete_cancel: { short_id: string; app_id: string; source: string }
  publish_popup_show: { object: string; user_scene?: string; ability_name?: string }
  /**
   * The checkbox state is a number, not a boolean: `true` is rejected where 1 is accepted.
   */
  publish_popup_click: { button_name: string; object: string; checkbox_status: number }
  /**
   * Needs far more than the clicks leading up to it, since it combines the app, the user's
   * standing and the cost of the runs. The optional fields can be omitted, while the flags
   * `is_first` and `is_firstpublish` must both be given.
   */
  app_publish_success: {
    appid: string
    app_id: string
    app_type: string
    app_result: string
    /**
     * Text, so a numeric timestamp must be converted first.
     */
    publish_time: string
    is_first: boolean
    is_publish_as_post: boolean
    build_from: string
    filter_level?: number
    user_level?: number
    /**
     * A number here, while `image_download` in LoggerEvents takes a boolean under the same name; a
     * value cannot be passed from one to the other unchanged.
     */
    is_ai_video?: number
    is_vip: boolean
    generate_success_count: number
    /**
     * The two consumption counts are independent. A 0 is a reported value and differs from leaving
     * the field out.
     */
    freetrial_consume?: number
    points_consume?: number
    fork_from_id?: string
    is_firstpublish: boolean
    origin: string
    filter_permission_status?: string
  }
  remix_click: {
    app_id: string
    appid: string
    is_vip: boolean
    /**
     * Required even when `is_vip` is false, so a caller without a membership still has to supply
     * some text.
     */
    vip_type: string
    credits_balance: number
    filter_level: number
    user_level: number
    origin: string
  }
  /**
   * Has the fields of `remix_click` plus `original_filter_type`, so the data of the first click
   * can be reused when the remix begins.
   */
  remix_begin_click: {
    appid: string
    app_id: string
    is_vip: boolean
    vip_type: string
    credits_balance: number
    user_level: number
    filter_level: number
    origin: string
    original_filter_type: string
  }
  /**
   * Declining leaves out the membership and credit fields but needs `short_id`, which the two
   * remix clicks above do not take.
   */
  remix_notnow_click: {
    short_id: string
    app_id: string
    user_level: number
    filter_level: number
    origin: string
  }
  remix_whatsapp_link_click: { app_id?: string; user_level: number; origin: string }
  create_translate_click: {
    app_id: string
    is_edit: boolean
    short_id: string
    filter_level: number
    type: string
  }
  back_pop_stillleave_click: { app_id: string; is_generating: boolean }
  filter_permission_entry_click: { current_status?: string }
  /**
   * Both sides of the change are optional, so an update can be reported even when the earlier or
   * the later status is unknown.
   */
  filter_permission_update: { before_status?: string; after_status?: string }
  submit_filter: { app_id: string; user_id: string }
  video_generator_click: { app_id: string; short_id: string; toggle_state: boolean; filter_level: number }
  video_describe_show: { app_id: string; short_id: string; filter_level: number; show_type: string }
  video_describe_close: {
    app_id: string
    short_id: string
    filter_level: number
    /**
     * Text here, although `create_translate_click` has a boolean `is_edit`.
     */
    is_edit: string
    close_type: string
  }
  tryyourfilter_click: { app_id: string; short_id: string; filter_level: number; type: string }
}
