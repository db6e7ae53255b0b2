import dayjs, { type Dayjs } from 'dayjs'
import { i18n } from '#/foundation/i18n/i18n'
import { LogCategory, logger } from '#/foundation/log/logger'
import { MINUTE_MS, SECOND_MS } from '#/foundation/util/spans'

type DateTimeValue = DateTime | number | string | null | undefined

/** The server writes wall-clock times of Asia/Shanghai, which knows no summer time. */
const SERVER_ZONE = '+08:00'
const JUST_NOW_MINUTES = 15
const MONTHS = ['Jan', 'Feb', 'Mar', 'Apr', 'May', 'Jun', 'Jul', 'Aug', 'Sep', 'Oct', 'Nov', 'Dec']

/** One instant, read from what the server sends and shown in the time zone of the device. */
export class DateTime {
  private readonly date: Dayjs

  /** Takes milliseconds, seconds or a date text of the server. No value means now. */
  constructor(value?: number | string | null) {
    this.date = dayjs(readTime(value))
  }

  static from(value?: DateTimeValue): DateTime {
    return value instanceof DateTime ? value : new DateTime(value)
  }

  static now(): number {
    return Date.now()
  }

  /** Today, as the key of records that are kept for one day. */
  static getDataString(format = 'YYYY-MM-DD'): string {
    return dayjs().format(format)
  }

  valueOf(): number {
    return this.date.valueOf()
  }

  timestamp(): number {
    return this.valueOf()
  }

  add(seconds: number): Dayjs {
    return this.date.add(seconds, 'second')
  }

  subtract(seconds: number): Dayjs {
    return this.date.subtract(seconds, 'second')
  }

  /** Seconds from the other time to this one. */
  delta(other?: DateTimeValue): number {
    return (this.valueOf() - DateTime.from(other).valueOf()) / SECOND_MS
  }

  format(format: string): string {
    return this.date.format(format)
  }

  /** How long ago, or the date when it is more than a month. */
  show(): string {
    const minutes = (Date.now() - this.valueOf()) / MINUTE_MS
    const hours = minutes / 60
    const days = hours / 24
    if (minutes <= JUST_NOW_MINUTES) return i18n.get('Date_Justnow_Text')
    if (hours < 1) return i18n.get('Date_Minuteago_Text', { x: Math.floor(minutes) })
    if (days < 1) return i18n.get('Date_Hourago_Text', { x: Math.floor(hours) })
    if (days < 2) return i18n.get('Date_Yesterday_Text')
    if (days < 30) return i18n.get('Date_Dayago_Text', { x: Math.floor(days) })
    return this.showDate()
  }

  /** The time of today, otherwise the day. */
  showTime(): string {
    const today = dayjs()
    if (this.date.isSame(today, 'day')) return this.date.format('h:mm A')
    if (this.date.isSame(today.subtract(1, 'day'), 'day')) return i18n.get('Date_Yesterday_Text')
    return this.showDate()
  }

  private showDate(): string {
    const day = `${MONTHS[this.date.month()]} ${this.date.date()}`
    return this.date.isSame(dayjs(), 'year') ? day : `${day}, ${this.date.year()}`
  }
}

function readTime(value?: number | string | null): number {
  if (!value) return Date.now()
  if (typeof value === 'number') return toMilliseconds(value)
  const time = readServerText(value)
  if (!Number.isNaN(time)) return time
  logger.error(LogCategory.UTIL, 'a date could not be read', new Error(`Unreadable date: ${value}`))
  return Date.now()
}

/** Some records count in seconds. */
function toMilliseconds(time: number): number {
  return Number(String(Math.trunc(time)).padEnd(13, '0'))
}

function readServerText(text: string): number {
  const [date, time = '00:00:00'] = text.trim().split(/[T ]/)
  const zone = /Z$|[+-]\d\d:?\d\d$/.test(time) ? '' : SERVER_ZONE
  return Date.parse(`${date.replaceAll('/', '-')}T${time}${zone}`)
}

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
