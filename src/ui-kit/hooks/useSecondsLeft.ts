import { useEffect, useState } from 'react'

const SECOND_MS = 1000

/** Counts whole seconds down to 0; starts again whenever it is told to. */
export function useSecondsLeft(duration: number) {
  const [endTime, setEndTime] = useState(() => Date.now() + duration * SECOND_MS)
  const [secondsLeft, setSecondsLeft] = useState(duration)

  useEffect(() => {
    const count = () => {
      const left = Math.max(0, Math.ceil((endTime - Date.now()) / SECOND_MS))
      setSecondsLeft(left)
      if (left === 0) clearInterval(timer)
    }
    const timer = setInterval(count, SECOND_MS)
    count()
    return () => clearInterval(timer)
  }, [endTime])

  return {
    secondsLeft,
    restart: (since: number) => setEndTime(since + duration * SECOND_MS),
    stop: () => setEndTime(0),
  }
}
