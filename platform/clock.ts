/*
 * Turns moments into texts of the platform's wall clock and back, whatever the zone of the
 * machine.
 */
import type { DateText, Day, Ms } from '#/foundation/api/records/common'

export const SECOND_MS = 1000
export const MINUTE_MS = 60 * SECOND_MS
export const DAY_MS = 24 * 60 * MINUTE_MS
const SERVER_ZONE_MS = 8 * 60 * MINUTE_MS

/** The platform writes its dates as wall-clock texts of UTC+8. */
export function dateText(time: Ms = Date.now()): DateText {
  // Shifted first, then read as UTC: 0 becomes 1970-01-01 08:00:00. Milliseconds are cut off.
  return new Date(time + SERVER_ZONE_MS).toISOString().slice(0, 19).replace('T', ' ')
}

export function timeOf(date: DateText): Ms {
  return Date.parse(`${date.replace(' ', 'T')}Z`) - SERVER_ZONE_MS
}

export function dayText(time: Ms = Date.now()): Day {
  return dateText(time).slice(0, 10)
}
