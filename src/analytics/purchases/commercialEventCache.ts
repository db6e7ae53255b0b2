import { dataWareHouse } from '#/analytics/context/loggingContext'
import type { CommercialProperties } from '#/analytics/events/CommercialEvents'
import type { CommercialLogEvent } from '#/analytics/events/LoggerEvents'
import { loggingEvent } from '#/analytics/loggingEvent'
import { AdConversions } from '#/analytics/visitor/AdConversions'

let cache: CommercialProperties = {
  location: 'generate',
  price_page_type: 'low_price_type',
}

function setCacheKey<Key extends keyof CommercialProperties>(
  key: Key,
  value: CommercialProperties[Key],
): void {
  cache = { ...cache, [key]: value }
}

function deleteCacheKey(key: keyof CommercialProperties): void {
  const { [key]: _, ...others } = cache
  cache = others
}

/** Remembers what an event adds and answers all that it carries. Only runs name their app, only chats their chatbot. */
function postProcessor(extra: CommercialProperties = {}): CommercialProperties {
  // What a caller leaves open neither hides what is known nor makes the logger refuse the event.
  const given = Object.entries(extra).filter(([, value]) => value !== undefined)
  cache = { ...cache, ...Object.fromEntries(given) }
  const { app_id, chatbot_id, ...common } = cache
  deleteCacheKey('post_id')
  if (cache.function_type === 'generate') return app_id === undefined ? common : { ...common, app_id }
  return chatbot_id === undefined ? common : { ...common, chatbot_id }
}

function dataWareHandle(eventName: CommercialLogEvent, extra?: CommercialProperties): void {
  const isPaid = extra?.is_success === true
  // Why an earlier attempt failed says nothing of this one.
  if (isPaid) deleteCacheKey('failure_reason')
  void loggingEvent(eventName, postProcessor(extra))
  if (isPaid && eventName === 'pay_result') AdConversions.subscribeTrack()
}

/** The purchase in progress: every commercial event adds what it knows and carries what the others knew. */
export const commercialEventCache = {
  getCacheKey: <Key extends keyof CommercialProperties>(key: Key) => cache[key],
  setCacheKey,
  deleteCacheKey,
  postProcessor,

  dataWareHandle,
}

/** To be called before a paywall opens: the next commercial events name this app, and the first also the post. */
export function setPurchaseContext(appId?: string, postId?: string): void {
  if (postId) setCacheKey('post_id', postId)
  if (appId) setCacheKey('app_id', appId)
}

/** A page with plans and prices is shown. */
export function trackPricingPopup(values: CommercialProperties): void {
  dataWareHandle('pricing_popup', { ...values, last_app_id: dataWareHouse.clickedAppId })
}

/** An offer of credits is shown. */
export function trackCreditsPopup(values: CommercialProperties): void {
  deleteCacheKey('purchase_credits_type')
  deleteCacheKey('get_googleplay_info')
  deleteCacheKey('is_success')
  dataWareHandle('credits_popup', { ...values, app_id: dataWareHouse.clickedAppId })
}

export function trackPayResult(values: CommercialProperties): void {
  dataWareHandle('pay_result', values)
}

export function trackPurchaseCreditsResult(values: CommercialProperties): void {
  deleteCacheKey('credits_page_type')
  deleteCacheKey('credits_plan_type')
  dataWareHandle('purchase_credits_result', values)
}
