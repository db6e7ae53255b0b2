// @vitest-environment happy-dom
import { expect, test } from 'vitest'
import type { PlayPriceOption } from '#/account/model/PlayPriceOption'
import type { PlanProduct } from '#/account/model/planProducts'
import { isPlanUpgrade } from '#/domain/plans/standingOf'
import { chooseFirstPlan } from './useSubscribeListState'

type Plan = Pick<PlanProduct, 'level' | 'billInterval'>
const plan = (level: Plan['level'], billInterval: Plan['billInterval']) => ({ level, billInterval })
const weekly = plan('Standard', 'Wk')
const yearly = plan('Standard', 'Yr')
const weeklyPlus = plan('Plus', 'Wk')
const yearlyPlus = plan('Plus', 'Yr')

// The second row is the telling one: Plus is the larger plan, but a week is shorter than a year,
// so it is no upgrade.
test.each([
  [weekly, yearly, true],
  [yearly, weeklyPlus, false],
  [weekly, weeklyPlus, true],
  [weeklyPlus, weeklyPlus, false],
])('from %o to %o is an upgrade: %s', (running, chosen, isExpected) => {
  expect(isPlanUpgrade({ ...running, exist: true }, chosen as PlanProduct)).toBe(isExpected)
  // Without a running plan nothing counts as an upgrade, whatever the row expects.
  expect(isPlanUpgrade({ ...running, exist: false }, chosen as PlanProduct)).toBe(false)
})

/**
 * The channelKey joins level and interval, as in 'Standard Yr', and the options reuse it as their
 * key, so the cases below can name a plan in plain text.
 */
const rows = [weekly, yearly, weeklyPlus, yearlyPlus].map(
  row => ({ ...row, channelKey: `${row.level} ${row.billInterval}` }) as PlanProduct,
)
const options = rows.map(
  ({ channelKey, billInterval }) => ({ key: channelKey, channelKey, billInterval }) as PlayPriceOption,
)
/**
 * Without a billing, the user has no running plan and the level 'Free'. A yearSubscribeKey builds
 * an offer with isSVIP set, which chooseFirstPlan finds by channelKey alone.
 */
const choose = (billing: Plan | undefined, areCreditPacksSold: boolean, yearSubscribeKey?: string) =>
  chooseFirstPlan({
    ...{ options, rows, areCreditPacksSold },
    billing: { exist: !!billing, level: 'Free', ...billing },
    renewal: yearSubscribeKey
      ? { isSVIP: true, discountTriggerTime: 'first_start', weekSubscribeKey: '', yearSubscribeKey }
      : undefined,
  })?.key

// In the third case the yearly Standard plan isn't looked for, as no credits are sold. Weekly Plus
// comes first among the options, so the expected 'Plus Yr' also proves that it isn't worth more
// than the running year.
test.each([
  ['somebody new: the first', undefined, true, undefined, 'Standard Wk'],
  ['a weekly member: the year', weekly, true, undefined, 'Standard Yr'],
  ['a yearly member, where no credits are sold: Plus', yearly, false, undefined, 'Plus Yr'],
  ['a member of an older plan: what can be bought', plan('Pro', 'Mo'), true, undefined, 'Standard Yr'],
  ['somebody who comes back: the year of their offer', undefined, true, 'Standard Yr', 'Standard Yr'],
])('chosen at first for %s', (_who, billing, areCreditPacksSold, offer, expected) => {
  expect(choose(billing, areCreditPacksSold, offer)).toBe(expected)
})
