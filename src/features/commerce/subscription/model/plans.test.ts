/*
 * Checks, table by table, which plans a web page lists and in what order, which plans can be ended
 * on the web, and how a running plan's period is named.
 */
import { expect, test } from 'vitest'
import type { PlanProduct } from '#/account/model/planProducts'
import type { BillingInfo } from '#/foundation/api/records/plans'
import { canEndOnWeb, periodOf } from './runningPlan'
import { listWebPlans } from './webPlans'

/**
 * Builds only the two fields that the listing reads; the cast covers the rest of a product.
 */
const plan = (level: string, billInterval = '') => ({ level, billInterval }) as PlanProduct
const PLANS = [
  plan('Op', 'Op-Yr'),
  plan('Standard', 'Yr'),
  plan('Free'),
  plan('Op', 'Op-Wk'),
  plan('Standard', 'Wk'),
]

test.each([
  [{ isInChina: false, isPhone: true }, ['Wk', 'Yr']],
  [{ isInChina: true, isPhone: true }, ['Wk', 'Yr', 'Op-Wk', 'Op-Yr']],
  [{ isInChina: false, isPhone: false }, ['Free', 'Wk', 'Yr']],
])('plans for %o', (audience, shown) => {
  const plans = listWebPlans(PLANS, audience)
  expect(plans.map(({ level, billInterval }) => billInterval || level)).toEqual(shown)
})

// The numeric ids run from 10501 to 10510, so 10510 is the last that passes and 10511 the first
// that fails. The fourth column picks the page; left out, `canEndOnWeb` falls back to 'plans'.
test.each<[string, BillingInfo['channel'], boolean, 'developerApi'?]>([
  ['premium-subscribe-year', 'onerway', true],
  ['10510', null, true],
  ['10511', 'onerway', false],
  ['premium-subscribe-year-once', 'onerway', false],
  // A store would charge on.
  ['premium-subscribe-year', 'google', false],
  ['premium-subscribe-year', 'apple', false],
  ['preo-subscribe-year', 'onerway', false],
  ['preo-subscribe-year', 'onerway', true, 'developerApi'],
  ['', null, false],
])('a plan %s of %s can be ended here: %s', (currentChannelPriceId, channel, canEnd, page) => {
  expect(canEndOnWeb({ currentChannelPriceId, channel }, page)).toBe(canEnd)
})

// 'Op-Yr' is paid once by its interval, 'Yr' with 'pro-subscribe-year-once' by its price id; both
// give 'one year'.
test.each([
  ['Op-Yr', '', 'one year'],
  ['Mo', 'premium-subscribe-mo', 'monthly'],
  ['Yr', 'pro-subscribe-year-once', 'one year'],
  ['Wk', '10501', 'weekly'],
  ['Once', 'cp_in_30', ''],
] as const)('the period of %s, %s is "%s"', (billInterval, currentChannelPriceId, period) => {
  expect(periodOf({ billInterval, currentChannelPriceId })).toBe(period)
})
