const DAY_S = 86_400
const HOUR_S = 3600
const MINUTE_S = 60

export interface Countdown {
  days: string
  /** Two digits, like the minutes. */
  hours: string
  minutes: string
  isTimeReached: boolean
}

const REACHED: Countdown = { days: '0', hours: '00', minutes: '00', isTimeReached: true }

const twoDigits = (value: number) => String(Math.floor(value)).padStart(2, '0')

/** What is left until a day such as "2025-08-21" begins here. What is no date has come. */
export function getCountdown(date: string): Countdown {
  const [year, month, day] = date.split('-').map(Number)
  const leftMs = new Date(year, month - 1, day).getTime() - Date.now()
  if (!(leftMs > 0)) return REACHED
  const left = Math.floor(leftMs / 1000)
  return {
    days: String(Math.floor(left / DAY_S)),
    hours: twoDigits((left % DAY_S) / HOUR_S),
    minutes: twoDigits((left % HOUR_S) / MINUTE_S),
    isTimeReached: false,
  }
}
