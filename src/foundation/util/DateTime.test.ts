// @vitest-environment happy-dom
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest'
import { i18n } from '#/foundation/i18n/i18n'
import { logger } from '#/foundation/log/logger'
import english from '../../../translations/en-US.json'
import { DateTime, formatShortDate, secondsToHms } from './DateTime'
import { serverText } from './serverText'

const MINUTE_MS = 60_000
const HOUR_MS = 60 * MINUTE_MS
const DAY_MS = 24 * HOUR_MS
/**
 * Noon in local time, and the month counts from 0: June 15. Hours can be taken off without leaving
 * the day at once.
 */
const NOW = new Date(2025, 5, 15, 12).getTime()

beforeEach(() => {
  vi.useFakeTimers({ now: NOW })
  i18n.init('en-US', english)
  vi.spyOn(logger, 'error').mockImplementation(() => {})
})
afterEach(() => vi.useRealTimers())

// Texts without a zone are read as UTC+8, whatever the zone of the machine: 08:00 is midnight UTC,
// and a day alone begins at 16:00 UTC the day before. The two numbers differ only in unit, apart
// from 123 milliseconds. Where no time can be read, the current one is taken.
test.each([
  ['the server’s wall clock', '2024-05-01 08:00:00', Date.UTC(2024, 4, 1)],
  ['its days', '2024-05-01', Date.UTC(2024, 3, 30, 16)],
  ['a text with a zone', '2024-05-01T08:00:00Z', Date.UTC(2024, 4, 1, 8)],
  ['seconds', 1714521600, 1714521600000],
  ['milliseconds', 1714521600123, 1714521600123],
  ['nothing', '', NOW],
  ['rubbish', 'next week', NOW],
])('reads %s', (_what, value, time) => {
  expect(new DateTime(value).valueOf()).toBe(time)
})

test('writes what it reads', () => {
  // Half past midnight is still April 30 in UTC, so a zone lost in either direction would change
  // the date as well.
  expect(serverText(new DateTime('2024-05-01 00:30:59').valueOf())).toBe('2024-05-01 00:30:59')
})

describe('shows how long ago', () => {
  // A time in the future counts as just now. Parts are cut off, not rounded up: 90 minutes are 1
  // hour. Past the range of days a date is shown, with its year if that is not the current one.
  test.each([
    [-5 * MINUTE_MS, english.Date_Justnow_Text],
    [10 * MINUTE_MS, english.Date_Justnow_Text],
    [16 * MINUTE_MS, i18nText('Date_Minuteago_Text', 16)],
    [90 * MINUTE_MS, i18nText('Date_Hourago_Text', 1)],
    [25 * HOUR_MS, english.Date_Yesterday_Text],
    [29 * DAY_MS, i18nText('Date_Dayago_Text', 29)],
    [31 * DAY_MS, 'May 15'],
    [300 * DAY_MS, 'Aug 19, 2024'],
  ])('%d ms: %s', (age, text) => {
    expect(new DateTime(NOW - age).show()).toBe(text)
  })
})

// The calendar day decides, not the hours gone by: 23:00 is only 13 hours before noon and yet
// yesterday.
test.each([
  [new Date(2025, 5, 15, 0, 30), '12:30 AM'],
  [new Date(2025, 5, 15, 12, 5), '12:05 PM'],
  [new Date(2025, 5, 14, 23), english.Date_Yesterday_Text],
  [new Date(2025, 5, 13, 23), 'Jun 13'],
])('shows the time of %s', (date, text) => {
  expect(new DateTime(date.getTime()).showTime()).toBe(text)
})

test('writes durations and short dates', () => {
  expect(secondsToHms(3725)).toEqual(['01', '02', '05'])
  // Hours don't roll over into days and may take three digits.
  expect(secondsToHms(360_000)).toEqual(['100', '00', '00'])
  const january = new Date(2025, 0, 5, 12).getTime()
  // The same moment in milliseconds and in seconds must give the same text.
  expect([january, january / 1000].map(time => formatShortDate(time))).toEqual([
    'Jan 05, 2025',
    'Jan 05, 2025',
  ])
})

function i18nText(key: keyof typeof english, x: number): string {
  return english[key].replace('{x}', String(x))
}
