// @vitest-environment happy-dom
import { expect, it } from 'vitest'
import type { BillInterval, Level } from '#/foundation/api/records/plans'
import { standingOf } from './standingOf'

const plan = (text: string) => {
  const [level, billInterval] = text.split(' ') as [Level, BillInterval]
  return { level, billInterval }
}

// Standard Yr and Plus Wk are both worth 5 (1 + 4 and 4 + 1), so neither is on sale beside the
// other. Basic and Premium have no rank and count as 0.
it.each([
  ['Standard Wk', 'Standard Wk', 'running'],
  ['Standard Wk', 'Standard Yr', 'onSale'],
  ['Standard Wk', 'Plus Wk', 'onSale'],
  ['Plus Wk', 'Standard Yr', 'later'],
  ['Plus Wk', 'Plus Yr', 'onSale'],
  ['Standard Yr', 'Plus Wk', 'later'],
  ['Basic Mo', 'Standard Yr', 'onSale'],
  ['Premium Yr', 'Standard Yr', 'later'],
])('beside %s, %s is %s', (current, next, standing) => {
  expect(standingOf(plan(next), { exist: true, ...plan(current) })).toBe(standing)
})

// Standard Wk is shorter than Basic Mo and would be "later" if exist were true.
it('compares nothing while no plan runs', () => {
  expect(standingOf(plan('Standard Wk'), { exist: false, ...plan('Basic Mo') })).toBe('onSale')
})
