/*
 * Fills `window.subscriptionInfoList` with a flat list of sample prices built from a nested table,
 * and keeps a copy in `localStorage`. Writing sets both at once, so the current page has the
 * prices without a reload; reading restores the list from storage on a later load. Both sides
 * share one storage key and the `PlaySubscriptionInfo` shape, so a change to the entries also
 * concerns lists that browsers have already stored.
 */
import type { PlaySubscriptionInfo } from '#/foundation/platform/hostBridge'
import { platform } from '#/foundation/platform/platform'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { parseJsonArray } from '#/foundation/util/parseJson'

/** By product and price, as the app's store has them. Two amounts: an introductory price, then the full one. */
const AMOUNTS: Record<string, Record<string, number | [first: number, full: number]>> = {
  premium_subscribe_wk: {
    'premium-subscribe-week': 38,
    'premium-subscribe-week-reduceprice': 38,
    'premium-subscribe-week-3lowprice': 38,
    'premium-subscribe-week-7df': 38,
    'premium-subscribe-week-7dayfree': 38,
    'premium-subscribe-week-7lowprice': 38,
    'premium-subscribe-week-india': 38,
    'premium-subscribe-week-3lowprice-india': 38,
  },
  premium_subscribe_yr: { 'premium-subscribe-year': 229, 'premium-subscribe-year-7lowprice': 238 },
  premium_subscribe_qr: {
    'premium-subscribe-qr': 158,
    'premium-subscribe-qr-nodiscount': 158,
    'premium-subscribe-qr-renewal': 39.9,
  },
  premium_subscribe_mo: {
    'premium-subscribe-mo': 38,
    'premium-subscribe-mo-v2': 38,
    'premium-subscribe-month-3lowprice': 499,
    'premium-subscribe-month-7lowprice': 499,
    'premium-subscribe-mo-renewal': 38,
    'premium-subscribe-discount-old-mon': 39.9,
  },
  svip_subscribe_week: {
    'standard-subscribe-week-india': 38,
    'standard-subscribe-week-others': 38,
    'standard-subscribe-week-indonesia': 38,
    'plus-subscribe-week-all': 55.9,
    'standard-subscribe-month-resubscribe': 4.99,
    'standard-subscribe-week-3lowprice-others': 23,
    'standard-subscribe-week-resubscribe': 23,
    'standard-subscribe-week-199-price-india': [0.78, 23],
    'standard-subscribe-week-139-price-india': [1.56, 23],
    'standard-subscribe-week-119-price-india': [1.56, 23],
    'standard-subscribe-week-249-price-india': [1.56, 23],
    'standard-subscribe-week-399-price-india': [1.56, 23],
  },
  svip_subscribe_year: {
    'standard-subscribe-year': 229,
    'plus-subscribe-year': 299,
    'standard-year-resubscribe': 158,
  },
  svip_subscribe_month: { 'standard-month-resubscribe': 38 },
}

/** In a browser, which has no store to ask, paywalls go on with the prices that a tester has chosen. */
export function readSamplePrices(): void {
  // The stored list is taken as it is: the type argument checks nothing at runtime, so entries
  // written with an earlier shape come back in that shape.
  const prices = parseJsonArray<PlaySubscriptionInfo>(localStorage.getItem(STORAGE_KEYS.SUBSCRIBE_INFO_LIST))
  // An empty list leaves the global as it was, and inside the app a stored list is ignored even if
  // there is one.
  if (prices.length > 0 && !platform.isInApp) window.subscriptionInfoList = prices
}

/** Lets paywalls show prices there. */
export function writeSamplePrices(): void {
  // Wrapping and flattening treats both forms of amount alike: 38 becomes [38] and gives one
  // entry, while [0.78, 23] gives two with the same product and plan, HK$0.78 before HK$23.00. So
  // product and plan together don't identify an entry, and the order within a pair carries
  // meaning. `toFixed(2)` pads the text only, 39.9 to HK$39.90; `priceSize` stays a number.
  const prices: PlaySubscriptionInfo[] = Object.entries(AMOUNTS).flatMap(([productId, plans]) =>
    Object.entries(plans).flatMap(([basePlanId, amounts]) =>
      [amounts].flat().map(priceSize => ({
        productId,
        basePlanId,
        priceSize,
        price: `HK$${priceSize.toFixed(2)}`,
        currencySymbol: 'HKD',
      })),
    ),
  )
  window.subscriptionInfoList = prices
  localStorage.setItem(STORAGE_KEYS.SUBSCRIBE_INFO_LIST, JSON.stringify(prices))
}
