/*
 * Recounts every second what is left until the store's submission date, and starts over when that
 * date changes.
 */
import { useEffect, useState } from 'react'
import { SECOND_MS } from '#/foundation/util/spans'
import { type Countdown, getCountdown } from './getCountdown'
import { useCreatorActivityStore } from './useCreatorActivityStore'

/** How long apps can still be sent to the creator contest. */
export function useSubmissionTime(): Countdown {
  const date = useCreatorActivityStore(state => state.submissionEndDate)
  const [countdown, setCountdown] = useState(() => getCountdown(date))

  useEffect(() => {
    // Without this a changed date would show the old count until the first tick.
    setCountdown(getCountdown(date))
    const timer = setInterval(() => {
      const left = getCountdown(date)
      setCountdown(left)
      // Nothing changes after zero; a new date brings a new timer.
      if (left.isTimeReached) clearInterval(timer)
    }, SECOND_MS)
    return () => clearInterval(timer)
  }, [date])

  return countdown
}
