/*
 * Covers a generation from upload and intention through the button click to success or failure,
 * and then what is done with the result. The stages repeat the app, origin and ability fields,
 * which is what lets a run be followed across separate events. ShownResult holds the values common
 * to a result being displayed and being captured, and is not exported. ActionEvents inherits the
 * whole map. Which fields are required differs by stage, so one stage's payload cannot be assumed
 * to fit the next.
 */
import type { NoProperties } from '#/analytics/queue/EventRecord'

/** A result on the screen, and the run that made it. */
type ShownResult = {
  /**
   * A run may yield several images, hence a list; `result_show` adds the single `image_id`
   * separately.
   */
  imgIds: string[]
  short_id: string
  app_id: string
  location1?: string
  location2?: string
  generate_location: string
  /**
   * Required here but optional in `generate_success`, so data from a success event needs a tag
   * before it fits a shown result.
   */
  tag_id: string
  /**
   * Both durations must be known by the time a result is shown, whereas `generate_success` may
   * omit them.
   */
  generate_time: number
  generate_wait_time: number
  gallery_id?: string
  origin: string
  ability_name: string
  user_scene?: string
}

/** Running apps and studio tools, uploads and results. */
export interface GenerationEvents {
  submit_button_click: NoProperties
  video_upload_click: NoProperties
  point_icon_button_click: NoProperties
  reset_button_click: NoProperties
  result_page_inputInfo_click: NoProperties
  prompt_random_click: NoProperties
  view_more_click: NoProperties
  /**
   * Enter, click and success share one shape, so a deletion can be followed through its three
   * steps by the same values.
   */
  image_delete_enter: { image_type: string; location: string }
  image_delete_click: { image_type: string; location: string }
  image_delete_success: { image_type: string; location: string }
  studio_generatevideo_app_click: { app_id: string }
  generate_video_result_show: { app_id: string }
  video_full_screen_click: { current_state: string }
  mute_button_click: { current_state: string }
  function_click: { ability_name: string }
  cut_page_finish: { user_scene: string }
  cut_function_click: { user_scene: string }
  text_function_click: { user_scene: string }
  others_filters_click: { user_scene: string }
  others_filters_customize: { user_scene: string }
  others_filters_customize_generate: { user_scene: string }
  /**
   * No field is required, so an empty object compiles and missing context goes unnoticed. The
   * cutout entry below has the same shape.
   */
  video_function_click: {
    user_scene?: string
    ability_name?: string
    location2?: string
    trace_info?: string
  }
  cutout_function_click: {
    user_scene?: string
    ability_name?: string
    location2?: string
    trace_info?: string
  }
  chatbot_send_photo_generate: { chatbot_id: string; persona_id: string; persona_type: string }
  /**
   * LoggerEvents has an event of this name with other fields, among them a required `type`. The
   * maps must stay separate, because a single interface could not extend both.
   */
  generate_button_click: {
    generate_location: string
    short_id: string
    app_id: string
    post_id?: string
    origin: string
    location?: string
    location1?: string
    location2?: string
    tag_id?: string
    topic_id?: string
    /**
     * Spelled `galleryId` here but `gallery_id` in `generate_success`; an object built for one
     * does not fill the field of the other.
     */
    galleryId?: string
    ability_name: string
    object_type: string
    search_method: string
    button_type: string
    user_scene?: string
    image_type?: string
    entry_point?: string
    /**
     * Text, while `app_visit` in LoggerEvents takes a boolean of this name.
     */
    is_slide_view?: string
    first_view?: boolean
    sort?: number
    /**
     * Required at the click, yet optional once the run has succeeded.
     */
    trace_info: string
    type?: string
    resolution?: string
    commend_label?: string
    app_source?: string
    chatbot_id?: string
    credit?: number
    multiple?: number
  }
  /**
   * Adds the image ids to the context of the click. `entry_point` becomes required here, though
   * the click may omit it, so a caller needs a value for it by this point.
   */
  generate_success: {
    imgIds: string[]
    short_id: string
    app_id: string
    location1?: string
    location2?: string
    generate_location: string
    tag_id?: string
    generate_time?: number
    generate_wait_time?: number
    gallery_id?: string
    origin: string
    ability_name: string
    user_scene?: string
    object_type: string
    image_type?: string
    is_slide_view?: string
    entry_point: string
    first_view?: boolean
    sort?: number
    trace_info?: string
    commend_label?: string
    app_source?: string
    resolution_detail?: string
    credit?: number
    multiple?: number
  }
  /**
   * An intersection, so all required fields of ShownResult apply as well as `image_id` and
   * `entry_point`.
   */
  result_show: ShownResult & { image_id: string; entry_point: string }
  enhancement_success: { current_tab: string; app_id: string }
  image_download: {
    location: string
    image_id: string
    post_id?: string
    tag_id?: string
    app_id?: string
    is_with_watermark: boolean
    origin?: string
    ability_name?: string
    user_scene?: string
  }
  generate_minimize_click: {
    app_id: string
    generate_location: string
    origin: string
    object_type?: string
    ability_name?: string
    template_video_id?: string
  }
  image_upload_click: { origin: string; filter_level: number; trace_info?: string }
  /**
   * The fields of `image_upload_click` plus a required reason, so a failed upload can be compared
   * with its click.
   */
  image_upload_front: { origin: string; filter_level: number; failure_reason: string; trace_info?: string }
  /**
   * All six fields are required, and the outcome is held as text in `upload_status`, not as a
   * flag.
   */
  image_upload_result: {
    app_id: string
    upload_status: string
    input_image_id: string
    ability_name: string
    trace_info: string
    user_scene: string
  }
  /**
   * The fields are not linked by the type: `{ is_success: false }` compiles without a reason, and
   * so does a success without a `video_id`. The caller has to keep them consistent.
   */
  video_upload_success: { is_success: boolean; failure_reason?: string; video_id?: string }
  template_video_select: {
    template_id: string
    video_tag_id?: string
    video_tag_name?: string
    gallery_id?: string
  }
  video_play_click: { template_id: string }
  video_download: { video_id: string; ability_name: string }
  history_click: { origin: string; method: string }
  gallery_more_click: { gallery_id: string; gallery_type: string }
  /**
   * Reason, app and period are required. The ability is optional, so a run can fail before it is
   * known and still be reported.
   */
  generate_failure: {
    failure_reason: string
    app_id: string
    ability_name?: string
    task_period: string
    trackId?: string
    first_view?: boolean
    sort?: number
    trace_info?: string
    resolution_detail?: string
    app_source?: string
    location?: string
    object_type?: string
  }
  image_input_view: { app_id?: string; image_id: string; origin: string }
  faceswap_sortmode_switch: { sort_mode: string; tag_id: string; tag_name: string }
  faceswap_tag_click: { tag_id: string; tag_name: string }
  generate_video_result_check: { task_id: string }
  app_lock_reason: { app_id: string; origin: string }
  text_edit_page_finish: { source: string; user_scene: string }
  /**
   * Unlike `result_show`, a capture needs no `image_id` and may omit `entry_point`.
   */
  screen_print: ShownResult & { entry_point?: string }
  enhancement: {
    current_tab: string
    user_scene?: string
    ability_name?: string
    location2?: string
    trace_info?: string
  }
  edit_page_visit: { ability_name?: string }
  video_resolution_click: {
    ability_name?: string
    entry_point?: string
    location1?: string
    location2?: string
  }
  /**
   * The click's fields plus the chosen resolution, which is optional, so the compiler does not
   * insist on it.
   */
  video_resolution_submit: {
    ability_name?: string
    resolution_detail?: string
    entry_point?: string
    location1?: string
    location2?: string
  }
  group_photo_mask_click: { location: string; masksort: number }
  /**
   * Largely mirrors `generate_button_click`, but `app_id` is optional and there is neither a
   * `button_type` nor a `trace_info`. It can thus be reported with less known than the click
   * needs.
   */
  generate_intention: {
    app_id?: string
    ability_name: string
    object_type: string
    search_method: string
    user_scene?: string
    chatbot_id?: string
    resolution?: string
    post_id?: string
    credit?: number
    multiple?: number
    generate_location: string
    origin: string
    tag_id?: string
    entry_point?: string
    sort?: number
    commend_label?: string
    type?: string
    location1?: string
    location2?: string
  }
}
