/*
 * Checks which plans may be ended on the web, by price id, billing channel and selling page, and
 * how the length of a plan is worded for events.
 */
import { expect, test } from 'vitest'
import type { BillingInfo } from '#/foundation/api/records/plans'
import { canEndOnWeb, periodOf } from './runningPlan'

// The numbered ids run from 10501 to 10510, so 10511 is the first one outside. Rows without a page
// fall back to "plans".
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

// Either "Op" in the interval or "once" in the price id makes it "one year" instead of "yearly".
test.each([
  ['Op-Yr', '', 'one year'],
  ['Mo', 'premium-subscribe-mo', 'monthly'],
  ['Yr', 'pro-subscribe-year-once', 'one year'],
  ['Wk', '10501', 'weekly'],
  ['Once', 'cp_in_30', ''],
] as const)('the period of %s, %s is "%s"', (billInterval, currentChannelPriceId, period) => {
  expect(periodOf({ billInterval, currentChannelPriceId })).toBe(period)
})
