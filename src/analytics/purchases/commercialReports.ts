/*
 * Reports the steps of a purchase through the shared cache of commercialEventCache, where each
 * event also carries what earlier ones left. Keys that must not be carried over are therefore
 * deleted before the event is handed on.
 */
import { lastClickedApp } from '#/analytics/context/lastClickedApp'
import type { CommercialProperties } from '#/analytics/events/CommercialProperties'
import { commercialEventCache } from './commercialEventCache'

const { dataWareHandle, deleteCacheKey } = commercialEventCache

/** A page with plans and prices is shown. */
export function trackPricingPopup(values: CommercialProperties): void {
  dataWareHandle('pricing_popup', { ...values, last_app_id: lastClickedApp.id })
}

/** An offer of credits is shown. */
export function trackCreditsPopup(values: CommercialProperties): void {
  // Deleting comes first: the values are merged into the cache afterwards, so a key given by the
  // caller still counts.
  deleteCacheKey('purchase_credits_type')
  deleteCacheKey('get_googleplay_info')
  deleteCacheKey('is_success')
  dataWareHandle('credits_popup', { ...values, app_id: lastClickedApp.id })
}

export function trackPayResult(values: CommercialProperties): void {
  dataWareHandle('pay_result', values)
}

export function trackPurchaseCreditsResult(values: CommercialProperties): void {
  // Details of the credits page seen earlier would otherwise go along with this result.
  deleteCacheKey('credits_page_type')
  deleteCacheKey('credits_plan_type')
  dataWareHandle('purchase_credits_result', values)
}
