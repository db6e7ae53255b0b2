/*
 * Checks that a month is filled up with its empty days and that the list of months stays free of
 * gaps and repeats at the end of a long month.
 */
import dayjs from 'dayjs'
import { expect, test } from 'vitest'
import type { ApiAction, UsageStatistics } from '#/foundation/api/records/developers'
import { listMonths, listUsageDays } from './usageDays'

test('a month has all its days; what is not of it is left out', () => {
  const statistics: UsageStatistics['statisticList'] = [
    { consumeDate: '', list: [{ resource: 'Enhance', credit: 9, times: 9 }] },
    { consumeDate: '2026-01-31', list: [{ resource: 'Enhance', credit: 9, times: 9 }] },
    {
      consumeDate: '2026-02-28',
      list: [
        { resource: 'Node Filter', credit: 6, times: 2 },
        { resource: 'Something new' as ApiAction, credit: 5, times: 1 },
      ],
    },
  ]
  const days = listUsageDays('2026-02', statistics, 'credit')
  expect(days).toHaveLength(28)
  // The total is 6 + 5 = 11, but the unknown resource has no place in `parts`, which keeps only
  // the 6 at the second position.
  expect(days.filter(({ total }) => total > 0)).toEqual([
    { date: '2026-02-28', total: 11, parts: [0, 6, 0, 0] },
  ])
  expect(listUsageDays('2026-02', statistics, 'times').at(-1)?.total).toBe(3)
})

test('the last day of a long month still has eleven months before it', () => {
  // February has no 31st. Subtracting a month has to land on its last day, not spill over into
  // March and list that twice.
  const months = listMonths(dayjs('2026-03-31'))
  expect(months).toHaveLength(12)
  expect(months.slice(0, 3)).toEqual(['2026-03', '2026-02', '2026-01'])
  expect(new Set(months).size).toBe(12)
})
