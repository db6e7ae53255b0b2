import { useEffect, useState } from 'react'

const TICK_MS = 100

export interface ProcessingBarProps {
  /** Seconds. */
  originalEstimatedTime: number
  /** Seconds. */
  actualDisplayTime: number
  /** Milliseconds as text, or a date. */
  startDate: string | Date
}

function toMs(date: string | Date): number {
  const ms = Number(date)
  return Number.isNaN(ms) ? new Date(date).getTime() : ms
}

/** Counts down to a job's expected end: the seconds left and the filled part of its bar, from 0 to 1. */
export function useProcessingCountdown(props: ProcessingBarProps) {
  const { originalEstimatedTime, actualDisplayTime, startDate } = props
  const end = toMs(startDate) + actualDisplayTime * 1000
  const [now, setNow] = useState(() => Date.now())

  useEffect(() => {
    const tick = () => {
      setNow(Date.now())
      if (Date.now() >= end) clearInterval(timer)
    }
    const timer = setInterval(tick, TICK_MS)
    tick()
    return () => clearInterval(timer)
  }, [end])

  const countdown = Math.max(0, (end - now) / 1000)
  const isBeyondEstimate = !originalEstimatedTime || countdown > originalEstimatedTime
  return {
    countdown,
    duration: actualDisplayTime,
    percent: isBeyondEstimate ? 0 : 1 - countdown / originalEstimatedTime,
  }
}
