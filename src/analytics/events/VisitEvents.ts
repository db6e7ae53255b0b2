/*
 * Types the events of entering and leaving screens, along with start-up timings. ChatbotPlace is
 * shared by visit, leave and, through SocialEvents, by the messages sent in between, so a change
 * to it affects both maps. Leaving events add a duration to what the visit recorded.
 */
import type { NoProperties } from '#/analytics/queue/EventRecord'

/** A chat and how it was entered. */
export type ChatbotPlace = {
  type: string
  /**
   * The key must be present, but its value is unchecked and may even be `undefined`.
   */
  sort: unknown
  source: string
  is_recall: unknown
  app_id?: string
  chatbot_id: string
  persona_id: string
  persona_type: string
}

/** A screen was opened, or left. */
export interface VisitEvents {
  search_page_visit: NoProperties
  seven_free_trail_pricing_popup_show: NoProperties
  login_popup: { location: string }
  registration_pop_up: { location: string; isregister: string }
  post_detail_visit: {
    post_id: string
    origin: string
    trace_info: string
    tag_id?: string
    tag_name?: string
    app_id?: string
    /**
     * Text here, while the generation events use a boolean `first_view`.
     */
    first_view?: string
    sort?: number
  }
  topic_list_visit: { origin: string }
  topic_detail_visit: { origin: string; topic_id: string }
  /**
   * Each timing is optional, so a start can be reported with just the stages that were measured.
   */
  app_performance: {
    cold_start_time?: number
    load_html_time?: number
    load_list_time?: number
    total_start_time?: number
    device_type?: string
  }
  page_exposure: { before?: string; after?: string; stayTime?: number; location1?: string }
  atomic_error_entry: { type: string }
  chatbot_visit: ChatbotPlace
  /**
   * Intersects the visit's own shape, so the values of the visit can be reused with the stay time
   * added.
   */
  chatbot_detail_page_leave: ChatbotPlace & { stay_time: number }
  app_visit: {
    app_id: string
    short_id: string
    pub_id: string
    tagId?: string
    tagName?: string
    ability_name?: string
    user_scene?: string
    location1?: string
  }
  page_exposure_direct: { app_source?: string }
}
