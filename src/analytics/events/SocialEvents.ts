/*
 * Gives the payloads for events between users: sharing, liking, commenting, following, posting and
 * chatting. Flows appear as pairs or chains, such as popup click then external jump, or message
 * sent then received, with overlapping ids to connect them. The chat events borrow ChatbotPlace
 * from the visit map, so a chat's messages and its visits describe the place alike. ActionEvents
 * inherits these names, so they must not clash with the creator or generation events.
 */
import type { NoProperties } from '#/analytics/queue/EventRecord'
import type { ChatbotPlace } from './VisitEvents'

/** Sharing, likes, comments, follows, posts, messages and search. */
export interface SocialEvents {
  push_message_send: NoProperties
  chatbot_tips_click: NoProperties
  new_message_click: { current_tab: string }
  sns_button_click: { type: string }
  /**
   * A translated text may be a post or a comment, so both ids are optional; `content_type` is what
   * must be given.
   */
  see_translation: { comment_id?: string; post_id?: string; content_type: string }
  see_original: { comment_id?: string; post_id?: string; content_type: string }
  chatbot_view_photo_click: { chatbot_id: string; persona_id: string; persona_type: string }
  chatbot_send_photo_click: { chatbot_id: string; persona_id: string; persona_type: string }
  /**
   * LoggerEvents has a `share_button_click` too, with none of its fields required; here
   * `shareOrigin` and `share_type` are.
   */
  share_button_click: {
    shareOrigin: string
    share_type: string
    share_user_id?: string
    topic_id?: string
    post_id?: string
    location1?: string
    location2?: string
    app_id?: string
    short_id?: string
    tag_id?: string
    entry_point?: string
    image_id?: string
    trace_info?: string
    face_swap_id?: string
    is_ai_video?: number
    ability_name?: string
    user_scene?: string
  }
  share_friends_popup_click: { source: string; button_detail: string }
  /**
   * The count is text and optional, so a deletion can be logged without a number.
   */
  search_history_delete: { delete_num?: string }
  post_button_click: {
    app_id: string
    image_id: string
    topic_id: string
    user_scene?: string
    is_ai_video?: number
    ability_name?: string
    trace_info?: string
  }
  /**
   * Repeats the app, image and topic ids of `post_button_click` and adds the `post_id`, which
   * exists once the post has been made.
   */
  post_success: {
    is_joined_topic: boolean
    image_id: string
    app_id: string
    topic_id: string
    post_id: string
    is_publish_to_comments: boolean
    is_ai_video?: number
    ability_name?: string
    user_scene?: string
  }
  like: {
    post_id?: string
    app_id?: string
    origin: string
    location?: string
    /**
     * Two values are possible, 1 and -1. Neither 0 nor a boolean compiles, so a caller holding a
     * flag must map it first.
     */
    state: 1 | -1
    type: string
    trace_info?: string
    is_ai_video?: number
    ability_name?: string
    user_scene?: string
  }
  join_topic: { topic_id: string }
  search: {
    current_tab: string
    search_method: string
    search_content: string
    /**
     * Hits are counted per kind of result, and all three counts are required; a kind without hits
     * is passed as 0.
     */
    post_result_num: number
    user_result_num: number
    creator_result_num: number
    /**
     * A separate required field beside `search_content`, so a caller must supply both even when
     * they are equal.
     */
    search_content_en: string
  }
  create_same_button_click: { app_id: string; location: string }
  share_popup_click: {
    share_type: string
    shareOrigin: string
    button_detail: string
    app_id?: string
    image_id?: string
    post_id?: string
    location1?: string
    location2?: string
    topic_id?: string
    creator: string
    tag_id?: string
    user_scene?: string
    short_id?: string
    ability_name?: string
    is_download: boolean
  }
  /**
   * Follows `share_popup_click` but has no `is_download`, which that event requires.
   */
  share_poster_click: {
    share_type: string
    shareOrigin: string
    button_detail: string
    app_id?: string
    image_id?: string
    post_id?: string
    topic_id?: string
    creator: string
  }
  share_popup_jump_external: {
    is_poster: string
    shareOrigin: string
    button_detail: string
    /**
     * The four ids are required here, although the popup events above leave them optional. A
     * caller passing those values on must replace `undefined` with some text.
     */
    app_id: string
    image_id: string
    post_id: string
    topic_id: string
    creator: string
    is_success: boolean
    share_type?: string
    location1?: string
    location2?: string
    is_download?: boolean
    share_origin?: string
    short_id?: string
    ability_name?: string
    user_scene?: string
  }
  edit_profile_click: { loc: string }
  follow_user_click: {
    follow_user_id: string
    is_followed_me: boolean
    location: string
    trace_info?: string
  }
  unfollow_user_confirm_click: { follow_user_id: string; location: string }
  enter_comment: {
    origin: string
    object: string
    comment_id?: string
    trace_info?: string
    post_id?: string
    app_id?: string
    is_ai_video?: number
    ability_name: string
  }
  /**
   * Takes the fields of `enter_comment` and adds a required `content_type` and `user_scene`, so
   * opening the comment box needs less than sending.
   */
  submit_comment: {
    origin: string
    object: string
    comment_id?: string
    content_type: string
    trace_info?: string
    post_id?: string
    app_id?: string
    is_ai_video?: number
    ability_name: string
    user_scene: string
  }
  show_more_comments: { comment_id: string }
  comment_action: { comment_id: string; action_type: string }
  message_button_click: { non_read_num: number }
  message_tabbar_click: { current_tab: string; is_read: boolean }
  report_click: { report_object_type: string }
  add_whatsapp_button_click: { source: string }
  add_whatsapp_result: { source: string; is_success: boolean }
  report_type: { category: string }
  chatbot_message_send: ChatbotPlace & { is_success: boolean; is_goon?: boolean }
  /**
   * `wait_time` belongs to the reply alone. The optional flag is `from_goon` here and `is_goon` on
   * the sending side, so the two payloads differ there as well.
   */
  chatbot_message_receive: ChatbotPlace & { wait_time: number; is_success: boolean; from_goon?: boolean }
  /**
   * Written out without ChatbotPlace: the persona and chatbot ids are required, but `type`,
   * `sort`, `source` and `is_recall` are not part of it.
   */
  chatbot_message_send_goon: {
    app_id?: string
    chatbot_id: string
    persona_id: string
    persona_type: string
    is_success: boolean
  }
  push_message_click: { push_id: string; push_type: string }
  push_button_click: { locaiton: string }
  chatbot_view_result_download: { chatbot_id: string; location: string }
}
