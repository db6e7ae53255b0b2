// @vitest-environment happy-dom
import { describe, expect, test } from 'vitest'
import type { PlanProduct } from '#/account/model/planProducts'
import { getPlayDiscountOptions } from '#/domain/plans/store/priceOptions'
import type { PlaySubscriptionInfo } from '#/foundation/platform/hostBridge'
import { pruneSubscribeOptions } from './useSubscribeLists'

/**
 * Each tuple becomes one offer of the same base plan, so two tuples give a plan a cheaper and a
 * regular price. The product id 'p' is the one that plan() uses as well.
 */
const sell = (basePlanId: string, ...prices: [string, number][]): PlaySubscriptionInfo[] =>
  prices.map(([price, priceSize]) => ({ productId: 'p', basePlanId, price, priceSize }))
const plan = (channelKey: string, billInterval: PlanProduct['billInterval'] = 'Wk') =>
  ({ product: 'p', channelKey, billInterval }) as PlanProduct

// The weekly prices are 0.99 and 4.99, the yearly ones 47.99 and 59.99. A new buyer loses only
// 47.99; whoever had the introduction loses 0.99 instead, and a yearly member loses both.
describe('who is shown which prices', () => {
  const week = getPlayDiscountOptions(plan('week'), sell('week', ['$0.99', 0.99], ['$4.99', 4.99]))
  const year = getPlayDiscountOptions(plan('year', 'Yr'), sell('year', ['$47.99', 47.99], ['$59.99', 59.99]))
  const free = { billing: { level: 'Free' as const }, isVip: false, hadIntro: false }
  test.each([
    ['new', free, ['0.99', '4.99', '59.99']],
    ['back again', { ...free, hadIntro: true }, ['4.99', '47.99', '59.99']],
    [
      'a weekly member',
      { ...free, isVip: true, billing: { level: 'Standard' as const, billInterval: 'Wk' as const } },
      ['4.99', '47.99', '59.99'],
    ],
    [
      'a yearly member, whose own plan stands there once',
      { hadIntro: true, isVip: true, billing: { level: 'Standard' as const, billInterval: 'Yr' as const } },
      ['4.99', '59.99'],
    ],
  ])('%s', (_who, buyer, prices) => {
    // Pruning filters without sorting, so the expected amounts stand in input order: weeks first,
    // then years.
    expect(pruneSubscribeOptions([...week, ...year], buyer).map(option => option.priceAmount)).toEqual(prices)
  })
})
