import { useState } from 'react'
import { SECOND_MS } from '#/foundation/util/spans'
import { useTimeLeft } from './useTimeLeft'

/** Counts whole seconds down to 0; starts again whenever it is told to. */
export function useSecondsLeft(duration: number) {
  const [endTime, setEndTime] = useState(() => Date.now() + duration * SECOND_MS)
  return {
    secondsLeft: useTimeLeft(endTime),
    restart: (since: number) => setEndTime(since + duration * SECOND_MS),
    stop: () => setEndTime(0),
  }
}
