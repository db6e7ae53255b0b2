const twoDigits = (value: number): string => String(value).padStart(2, '0')

/** Minutes and seconds: "1:05". */
export function formatMediaTime(seconds = 0): string {
  const whole = Math.max(0, Math.floor(seconds || 0))
  return `${Math.floor(whole / 60)}:${twoDigits(whole % 60)}`
}

/** The same with two digits for the minutes: "01:05". */
export const formatPlayerTime = (seconds: number): string => formatMediaTime(seconds).padStart(5, '0')
