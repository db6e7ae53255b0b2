import { useEffect, useState } from 'react'
import { SECOND_MS } from '#/foundation/util/spans'

/**
 * Rounds up: 1200 ms left gives 2, and 0 comes only once the moment is reached.
 */
const secondsUntil = (time: number) => Math.max(0, Math.ceil((time - Date.now()) / SECOND_MS))

/** Whole seconds until a moment, counted down to 0. */
export function useTimeLeft(endTime: number): number {
  const [secondsLeft, setSecondsLeft] = useState(() => secondsUntil(endTime))
  useEffect(() => {
    const count = () => {
      setSecondsLeft(secondsUntil(endTime))
      if (endTime <= Date.now()) clearInterval(timer)
    }
    const timer = setInterval(count, SECOND_MS)
    // Shows a changed `endTime` at once, and stops the interval straight away if it has passed.
    count()
    return () => clearInterval(timer)
  }, [endTime])
  return secondsLeft
}
