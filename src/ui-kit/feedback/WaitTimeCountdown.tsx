import { type CSSProperties, useEffect, useState } from 'react'
import { DateTime } from '#/foundation/util/DateTime'
import { Spinner } from './Spinner'

interface WaitTimeCountdownProps {
  /** Seconds that the task takes, counted from `startDate`. */
  processTime: number
  startDate: string
  /** The first estimate. While more than this is left, the number would only worry. */
  originProcessTime?: number
  size?: number
  iconColor?: string
  disabledCountDown?: boolean
  className?: string
}

/** The seconds that a running task still needs, or a ring while nobody knows. */
export function WaitTimeCountdown({
  processTime,
  startDate,
  originProcessTime = processTime,
  size = 16,
  iconColor,
  disabledCountDown = false,
  className,
}: WaitTimeCountdownProps) {
  const [remaining, setRemaining] = useState(0)
  const end = new DateTime(startDate).valueOf() + processTime * 1000

  useEffect(() => {
    if (disabledCountDown) {
      setRemaining(0)
      return
    }
    let frame = 0
    const count = () => {
      setRemaining(Math.max(0, Math.floor((end - Date.now()) / 1000)))
      frame = requestAnimationFrame(count)
    }
    count()
    return () => cancelAnimationFrame(frame)
  }, [end, disabledCountDown])

  const isOverEstimate = originProcessTime < processTime && remaining > originProcessTime
  if (remaining === 0 || isOverEstimate)
    return <Spinner size={size} color={iconColor} className={className} />
  const passed = 1 - remaining / Math.max(originProcessTime, remaining)
  return (
    <span
      className={className}
      // For a ring around it.
      style={{ '--passed': passed, fontVariantNumeric: 'tabular-nums' } as CSSProperties}
    >
      {remaining}s
    </span>
  )
}
