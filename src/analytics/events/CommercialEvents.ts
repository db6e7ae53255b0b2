import type { CommercialProperties } from './CommercialProperties'

/** Prices and purchases. */
export interface CommercialEvents {
  pricing_popup: CommercialProperties
  pay_plan_popup: CommercialProperties
  pay_result: CommercialProperties
  pricing_premium_subscribe_click: CommercialProperties
  google_play_popup_close_manually: CommercialProperties
  survey_popup: CommercialProperties
  cross_platform_purchase_error: CommercialProperties & { failure_reason: string }
}
