import { DateTime, type DateTimeValue, toMilliseconds } from './DateTime'

/** Such as "Jan 05, 2025". Takes seconds or milliseconds. */
export function formatShortDate(time: number, locale = 'en-US'): string {
  return new Intl.DateTimeFormat(locale, { month: 'short', day: '2-digit', year: 'numeric' }).format(
    toMilliseconds(time),
  )
}

/** Hours, minutes and seconds, two digits each. */
export function secondsToHms(seconds: number): [string, string, string] {
  const [hours, minutes, rest] = [seconds / 3600, (seconds % 3600) / 60, seconds % 60].map(part =>
    String(Math.floor(part)).padStart(2, '0'),
  )
  return [hours, minutes, rest]
}

/** What is left of a job that takes `duration` seconds. */
export function remainingSeconds(start: DateTimeValue, duration: number, { float = false } = {}): number {
  const seconds = Math.max(0, DateTime.from(start).delta() + duration)
  return float ? seconds : Math.floor(seconds)
}
