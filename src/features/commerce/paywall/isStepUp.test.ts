/*
 * Checks isStepUp over pairs of plans written as text, such as 'Plus Wk', and once with no running
 * plan, where any difference between the two must be ignored.
 */
import { expect, it } from 'vitest'
import type { BillInterval, Level } from '#/foundation/api/records/plans'
import { isStepUp } from './isStepUp'

const plan = (text: string) => {
  const [level, billInterval] = text.split(' ') as [Level, BillInterval]
  return { level, billInterval }
}

it.each([
  ['Standard Wk', 'Standard Wk', false],
  ['Standard Wk', 'Standard Yr', true],
  ['Standard Wk', 'Plus Wk', true],
  ['Plus Wk', 'Standard Yr', false],
  ['Plus Wk', 'Plus Yr', true],
  ['Standard Yr', 'Plus Wk', false],
  ['Basic Mo', 'Standard Yr', true],
])('from %s to %s: %s', (current, next, isAllowed) => {
  // A row reads from current to next, but isStepUp takes the new plan first.
  expect(isStepUp(plan(next), { exist: true, ...plan(current) })).toBe(isAllowed)
})

it('compares nothing while no plan runs', () => {
  expect(isStepUp(plan('Standard Wk'), { exist: false, ...plan('Basic Mo') })).toBe(true)
})
