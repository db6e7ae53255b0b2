// @vitest-environment happy-dom
import { describe, expect, test } from 'vitest'
import type { PlanProduct } from '#/account/model/planProducts'
import type { PlaySubscriptionInfo } from '#/foundation/platform/hostBridge'
import { getPlayDiscountOptions, getPlaySubscriptionOptions } from './priceOptions'

/**
 * Every pair becomes its own listing under one `basePlanId`, which is how the store shows an
 * introductory price. The product is 'p' here and in `plan`, because `pricesOf` drops listings
 * whose product or key differs.
 */
const sell = (basePlanId: string, ...prices: [string, number][]): PlaySubscriptionInfo[] =>
  prices.map(([price, priceSize]) => ({ productId: 'p', basePlanId, price, priceSize }))
const plan = (channelKey: string, billInterval: PlanProduct['billInterval'] = 'Wk') =>
  ({ product: 'p', channelKey, billInterval }) as PlanProduct

describe('a plan with an introductory price', () => {
  // The full price is listed first on purpose: `pricesOf` sorts by `priceSize`, so the
  // introductory one must still come out ahead. The key's "3lowprice" sets three days: 0.99 / 3 =
  // 0.33 a day against 6.99 / 7 = 0.9986, which is 66.95 % less.
  test('shows both, and what a day costs less', () => {
    const key = 'premium-subscribe-week-3lowprice'
    const sold = sell(key, ['$6.99', 6.99], ['$0.99', 0.99])
    expect(getPlayDiscountOptions(plan(key), sold)).toMatchObject([
      {
        key: `${key}-frontend-discount`,
        priceAmount: '0.99',
        originalPrice: 6.99,
        originalAmount: '6.99',
        // A week for 6.99 against three days for 0.99.
        discountPercentage: 66.95,
        hasDiscount: true,
      },
      { key, priceAmount: '6.99', originalPrice: 6.99, discountPercentage: 0, averagePrice: '1.00' },
    ])
  })

  // The words hold no digit to read a price from, so `shareCurrency` copies the currency of the
  // last option that has one.
  test('may be a free trial, which takes its currency from the full price', () => {
    const [trial] = getPlayDiscountOptions(plan('week'), sell('week', ['Free of charge', 0], ['€7.99', 7.99]))
    expect(trial).toMatchObject({ hasFreeTrial: true, currency: '€', discountPercentage: 100 })
  })
})

// The last column is a seventh of the price with as many decimals as the store wrote: 79,000 / 7 =
// 11,285.7 becomes "11.286". The invisible direction marks of the Arabic price must not end up in
// its currency.
test.each([
  ['4,99 €', 4.99, '€', '4,99', '0,71'],
  ['Rp 79.000', 79_000, 'Rp', '79.000', '11.286'],
  ['19,99 zł', 19.99, 'zł', '19,99', '2,86'],
  ['\u200f٣٩٫٩٩ ر.س.\u200f', 39.99, 'ر.س.', '٣٩٫٩٩', '٥٫٧١'],
])('"%s" is shown as the store writes it', (price, priceSize, currency, priceAmount, averagePrice) => {
  const [option] = getPlayDiscountOptions(plan('week'), sell('week', [price, priceSize]))
  expect(option).toMatchObject({ currency, priceAmount, averagePrice })
})

// Both plans run a year, so the days cancel out: (59.99 - 47.99) / 59.99 gives 20 %.
test('a comeback plan is compared with the regular one, and its own first price with what follows', () => {
  const regular = plan('year', 'Yr')
  const sold = [...sell('year', ['$59.99', 59.99]), ...sell('back', ['$47.99', 47.99])]
  expect(getPlaySubscriptionOptions(plan('back', 'Yr'), regular, sold)).toMatchObject([
    { key: 'back', originalAmount: '59.99', discountPercentage: 20 },
  ])
  // A second listing makes 29.99 introductory, so the plan's own 47.99 is the original and the
  // regular 59.99 is ignored.
  const offers = [...sold, ...sell('back', ['$29.99', 29.99])]
  expect(getPlaySubscriptionOptions(plan('back', 'Yr'), regular, offers)).toMatchObject([
    { key: 'back-frontend-discount', priceAmount: '29.99', originalAmount: '47.99' },
  ])
})
