/*
 * Measures against a stored end time instead of subtracting one per tick, so a late or skipped
 * tick is made good by the next one.
 */
import { useEffect, useState } from 'react'

const SECOND_MS = 1000

/** Counts whole seconds down to 0; starts again whenever it is told to. */
export function useCountdown(duration: number) {
  const [endTime, setEndTime] = useState(() => Date.now() + duration * SECOND_MS)
  const [secondsLeft, setSecondsLeft] = useState(duration)

  useEffect(() => {
    // Rounds up, so 2.4 seconds left show as 3, and 0 appears only once the time is over.
    const count = () => setSecondsLeft(Math.max(0, Math.ceil((endTime - Date.now()) / SECOND_MS)))
    count()
    const timer = setInterval(count, SECOND_MS)
    return () => clearInterval(timer)
  }, [endTime])

  return {
    secondsLeft,
    restart: () => setEndTime(Date.now() + duration * SECOND_MS),
    // An end time of 0 is long past, so the next count gives 0.
    stop: () => setEndTime(0),
  }
}
