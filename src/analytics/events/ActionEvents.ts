/*
 * Maps each user-action event name to the properties a caller has to give with it. The interface
 * folds in the generation, social and creator maps through `extends`, so one lookup by name covers
 * all four. A name declared both here and in a parent must have compatible types, or the interface
 * no longer compiles. Nothing here exists at run time; the checks happen where a call site is
 * typed against the map.
 */
import type { PageProperties } from '#/analytics/pages/pageChain'
import type { NoProperties } from '#/analytics/queue/EventRecord'
import type { Locale } from '#/foundation/i18n/locales'
import type { CreatorEvents } from './CreatorEvents'
import type { GenerationEvents } from './GenerationEvents'
import type { SocialEvents } from './SocialEvents'

/**
 * The user did something, or something happened because of it. Here are those of moving through the app, of account,
 * offers and guides.
 */
export interface ActionEvents extends GenerationEvents, SocialEvents, CreatorEvents {
  unsubscribe_button_click: NoProperties
  back_click: NoProperties
  account_delete_button_click: NoProperties
  stop_account_delete: NoProperties
  feedback_pop_click: NoProperties
  list_feedback_click: NoProperties
  /**
   * Opening, closing and `page_change` take the same imported page type, so a change to it reaches
   * all three.
   */
  open_orvo: PageProperties
  close_orvo: PageProperties
  tabbar_click: { current_tab: string }
  retention_popup_button_click: { type: string }
  onerway_cancel_subscribe_entrance_click: { product_type: string; period: string; source_type: string }
  onerway_cancel_popup_button_click: { product_type: string; period: string; source_type: string }
  /**
   * `code` may be left out, so an error without a number is reported by `type` alone.
   */
  error_page_button_click: { type: string; code?: number }
  error_page_enter: { type: string; code?: number }
  try_now_button_click: { ability_name: string }
  check_in_v3_button_click: { button: string }
  seven_free_trail_pricing_popup_click: { button: string }
  renewal_retention_popup_click: { button: string }
  retention_popup_click: { button: string }
  rating_popup_click: { button: string }
  google_login_error: { error_message: string }
  device_id_failed: { error_message: string }
  /** Before: empty where the address names no language. */
  language_change: { before_language: Locale | ''; after_language: Locale }
  continuous_bonus_popup_button_click: { continuous_times: number; bouns_type: string }
  unsubscribe_retain_popup_click: { button: string; type: string }
  /**
   * The list elements are `unknown`: the compiler accepts whatever is put in, and a reader must
   * narrow them first.
   */
  interest_tag: { source: string; tagList: unknown[] }
  banner_click: { origin: string; banner_id: string; banner_link: string }
  account_delete_confirm: { is_confirm: boolean }
  /**
   * Success is text here, not the boolean used by `pay_result`, so passing `true` does not
   * compile.
   */
  seven_free_trail_pay_result: { is_success: string }
  home_click_tag: { current_tab: string; tag_id: string; tag_name: string }
  is_read: { scene: string }
  try_it_button_click: { location1?: string; app_source?: string; commend_label?: string }
  skip_button_click: { location1: string; scene: string }
  feedback_pop_close: { origin: string }
  feedback_popup_button_click: { is_add: boolean; location1: string }
  /**
   * The stay time is text, so a numeric duration has to be converted before the call.
   */
  page_change: { app_id: string; refer_stay_time: string } & PageProperties
  app_click: {
    app_id: string
    is_banner: boolean
    trace_info: string
    exposure_ratio: string
    image_id: string
    sort: number
    user_scene: string
    /**
     * The two search fields are independent options; the type accepts one without the other.
     */
    search_id?: string
    search_content?: string
    ability_name: string
    app_source?: string
    recommendAppId?: string
  }
  bind_failure: { failure_reason: string }
}
