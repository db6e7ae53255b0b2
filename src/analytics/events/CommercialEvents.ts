/** What is known of a purchase. Each commercial event adds its own values and carries all collected so far. */
export type CommercialProperties = {
  /**
   * With all fields optional, an empty object is valid, so a purchase can be described step by
   * step; in return, the compiler does not report a forgotten value.
   */
  location?: string
  location1?: string
  location2?: string
  entry_point?: string
  source?: string
  source_type?: string
  scenario?: string
  trace_info?: string
  app_source?: string
  app_origin?: string

  app_id?: string
  last_app_id?: string
  short_id?: string
  post_id?: string
  tag_id?: string
  chatbot_id?: string
  user_scene?: string
  ability_name?: string
  function_type?: string

  price_page_type?: string
  pricing_plan_type?: string
  show_free_trial?: string
  open_free_trial?: string
  product_type?: string
  period?: string
  upgrade?: string
  is_upgrade?: boolean
  is_renewal?: boolean
  has_discount_data?: boolean
  get_googleplay_info?: boolean
  /**
   * Number or text, so a reader must check which it holds before comparing or calculating.
   */
  credits_page_type?: number | string
  credits_plan_type?: number | string
  purchase_credits_type?: string

  transactionId?: string
  payment_id?: string
  paid_type?: string
  paid_method?: string
  /**
   * Amount and currency are not tied together by the type: 5 without a `paidCurrency` still
   * compiles.
   */
  paidAmount?: number
  paidCurrency?: string
  is_success?: boolean
  failure_reason?: string
}

/** Prices and purchases. */
export interface CommercialEvents {
  pricing_popup: CommercialProperties
  pay_plan_popup: CommercialProperties
  pay_result: CommercialProperties
  pricing_premium_subscribe_click: CommercialProperties
  google_play_popup_close_manually: CommercialProperties
  survey_popup: CommercialProperties
  /**
   * The intersection turns the optional `failure_reason` into a required one, so this error cannot
   * be logged without its reason.
   */
  cross_platform_purchase_error: CommercialProperties & { failure_reason: string }
}
