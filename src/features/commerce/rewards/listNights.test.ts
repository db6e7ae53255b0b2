import { expect, test } from 'vitest'
import { listNights } from './listNights'

const logOf = (sums: number[], continuousDays: number) => ({
  cycleInfos: sums.map((count, index) => ({ count, dayForWeek: index + 1 })),
  continuousDays,
  remainingDaysToFreeTrailMember: 0,
  totalNumber: 0,
})
/** A coin for each pile, a tick for each night that is done, and a star for tonight. */
const draw = (sums: number[], days: number) =>
  listNights(logOf(sums, days))
    .map(({ pile, isPast, isToday }) => (isPast ? '✓' : pile) + (isToday ? '*' : ''))
    .join(' ')

test.each([
  [[3, 3, 3, 3, 3, 3, 9], 3, '✓ ✓ ✓* 1 1 1'],
  [[2, 2, 3, 3, 5, 5, 12], 0, '1 1 2 2 3 3'],
  [[2, 2, 3, 3, 5, 5, 12], 7, '✓ ✓ ✓ ✓ ✓ ✓'],
  [[1, 2, 3, 4, 5, 6, 7], 0, '1 2 3 3 3 3'],
  [[], 0, ''],
])('%j after %d nights', (sums, days, drawn) => {
  expect(draw(sums, days)).toBe(drawn)
})
