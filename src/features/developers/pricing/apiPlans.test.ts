/*
 * Checks how API products are sorted, priced and matched with a running plan, all on one small
 * list of made-up products. Amounts are in cents, and most facts about a product are read from its
 * name, as the helper below does.
 */
import { expect, test } from 'vitest'
import type { PlanProduct } from '#/account/model/planProducts'
import type { BillingInfo } from '#/foundation/api/records/plans'
import { isCurrentPlan, listApiPlans, listCreditPacks, monthlyPrice, savingWithPro } from './apiPlans'

/**
 * Level and interval follow from the name, but `more` is spread last and wins. Packs need that:
 * their names alone would make them Basic and monthly.
 */
const product = (name: string, amount: number, count: number, more: Partial<PlanProduct> = {}) =>
  ({
    name,
    amount,
    count,
    level: name.includes('pro') ? 'Pro' : 'Basic',
    billInterval: name.includes('Yr') ? 'Yr' : 'Mo',
    currency: 'usd',
    ...more,
  }) as PlanProduct

const basicYear = product('api-basic-Yr', 12_000, 1000)
/**
 * Stands out of order, so that the lists below come out right only if they are sorted.
 */
const PRODUCTS = [
  basicYear,
  product('api-pack-2500', 3900, 2500, { billInterval: 'Once', level: 'Op' }),
  product('api-basic-Yr-Once', 15_000, 1000),
  product('api-basic-Mo', 2000, 1000),
  product('api-pro-Mo', 7500, 5000),
  product('api-pack-500', 900, 500, { billInterval: 'Once', level: 'Op' }),
  product('api-basic-Mo-Once', 2400, 1000),
]
const namesOf = (plans: PlanProduct[]) => plans.map(({ name }) => name)

test('plans of a level in their order, packs by size', () => {
  expect(namesOf(listApiPlans(PRODUCTS, 'Basic', false))).toEqual(['api-basic-Mo', 'api-basic-Yr'])
  expect(namesOf(listApiPlans(PRODUCTS, 'Basic', true))).toEqual([
    'api-basic-Mo-Once',
    'api-basic-Yr-Once',
    'api-basic-Mo',
    'api-basic-Yr',
  ])
  expect(namesOf(listCreditPacks(PRODUCTS))).toEqual(['api-pack-500', 'api-pack-2500'])
})

test('prices are for one month and keep their currency', () => {
  // 12,000 cents over 12 months are 1000 a month, and shared among 1000 credits that is one cent
  // each.
  expect(monthlyPrice(basicYear)).toEqual({ price: '$10.00', perCredit: '$0.010' })
  expect(monthlyPrice({ ...basicYear, currency: 'hkd' })).toEqual({
    price: 'HK$10.00',
    perCredit: 'HK$0.010',
  })
  // 2900 / 2000 is 1.45 cents: 14.5 tenths round up to 15, which gives 0.015.
  expect(monthlyPrice(product('api-basic-Mo', 2900, 2000)).perCredit).toBe('$0.015')
  // Basic costs 2 cents a credit by the month and Pro 1.5, so a quarter is saved.
  expect(savingWithPro(PRODUCTS)).toBe(25)
})

test.each<[Partial<BillingInfo>, string[]]>([
  [{ billInterval: 'Mo', currentChannelPriceId: 'basic-subscribe-month' }, ['api-basic-Mo']],
  [{ billInterval: 'Yr', currentChannelPriceId: 'basic-subscribe-year-once' }, ['api-basic-Yr-Once']],
  [{ billInterval: 'Mo', currentChannelPriceId: 'basic-subscribe-month', exist: false }, []],
])('whoever has %o has %o', (billing, names) => {
  const running = { exist: true, level: 'Basic', ...billing } as BillingInfo
  expect(namesOf(PRODUCTS.filter(plan => isCurrentPlan(plan, running)))).toEqual(names)
})
