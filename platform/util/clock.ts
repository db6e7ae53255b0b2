import type { DateText, Day, Ms } from '#/foundation/api/records/common'

export const SECOND_MS = 1000
export const MINUTE_MS = 60 * SECOND_MS
export const HOUR_MS = 60 * MINUTE_MS
export const DAY_MS = 24 * HOUR_MS
const SERVER_ZONE_MS = 8 * HOUR_MS

let lead: Ms = 0

/** The platform's own time. Whatever follows time asks here, as the clock can be moved. */
export function currentTime(): Ms {
  return Date.now() + lead
}

/** By how much the platform's time is ahead of the real one. */
export const getLead = () => lead
export const setLead = (ms: Ms) => {
  lead = ms
}

/** The platform writes its dates as wall-clock texts of UTC+8. */
export function dateText(time: Ms = currentTime()): DateText {
  return new Date(time + SERVER_ZONE_MS).toISOString().slice(0, 19).replace('T', ' ')
}

export function timeOf(date: DateText): Ms {
  return Date.parse(`${date.replace(' ', 'T')}Z`) - SERVER_ZONE_MS
}

export function dayText(time: Ms = currentTime()): Day {
  return dateText(time).slice(0, 10)
}
