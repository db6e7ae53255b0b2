import { useEffect, useState } from 'react'
import { wantsLessMotion } from '#/foundation/platform/wantsLessMotion'
import styles from './RunningNumber.module.css'

const RUN_MS = 1000
const writeWhole = (value: number) => value.toFixed()
const easeOut = (part: number) => 1 - (1 - part) ** 2

interface RunningNumberProps {
  start: number
  end: number
  /** Writes both ends and all between them. Without it they are whole numbers. */
  write?: (value: number) => string
}

/** A number that runs to its value. It has the room of both ends from the start, so that nothing beside it moves. */
export function RunningNumber({ start, end, write = writeWhole }: RunningNumberProps) {
  const [value, setValue] = useState(start)

  useEffect(() => {
    if (wantsLessMotion()) {
      setValue(end)
      return
    }
    const startTime = performance.now()
    let frame = requestAnimationFrame(function step(now) {
      const part = Math.min(1, Math.max(0, (now - startTime) / RUN_MS))
      setValue(start + (end - start) * easeOut(part))
      if (part < 1) frame = requestAnimationFrame(step)
    })
    return () => cancelAnimationFrame(frame)
  }, [start, end])

  return (
    <bdi dir="ltr" className={styles.number}>
      <span className={styles.room} aria-hidden>
        {write(start)}
      </span>
      <span className={styles.room}>{write(end)}</span>
      <span aria-hidden>{write(value)}</span>
    </bdi>
  )
}
