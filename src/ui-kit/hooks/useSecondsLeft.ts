import { useState } from 'react'
import { useTimeLeft } from './useTimeLeft'

const SECOND_MS = 1000

/** Counts whole seconds down to 0; starts again whenever it is told to. */
export function useSecondsLeft(duration: number) {
  const [endTime, setEndTime] = useState(() => Date.now() + duration * SECOND_MS)
  return {
    secondsLeft: useTimeLeft(endTime),
    restart: (since: number) => setEndTime(since + duration * SECOND_MS),
    stop: () => setEndTime(0),
  }
}
