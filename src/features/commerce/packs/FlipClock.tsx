import { useEffect, useState } from 'react'
import { classNames } from '#/ui-kit/classNames'
import styles from './FlipClock.module.css'

const FLIP_MS = 300

/** A digit that falls over when it changes. */
function FlipDigit({ digit }: { digit: string }) {
  const [settled, setSettled] = useState(digit)
  const isFlipping = settled !== digit

  useEffect(() => {
    const timer = setTimeout(() => setSettled(digit), FLIP_MS)
    return () => clearTimeout(timer)
  }, [digit])

  return (
    <b className={styles.digit}>
      {isFlipping && <span className={styles.leaving}>{settled}</span>}
      <span key={digit} className={classNames(isFlipping && styles.coming)}>
        {digit}
      </span>
    </b>
  )
}

/** The time that is left, such as "23:41:07". */
export function FlipClock({ time }: { time: string }) {
  return (
    <span role="timer" aria-label={time} className={styles.clock} dir="ltr">
      {[...time].map((sign, at) =>
        // biome-ignore lint/suspicious/noArrayIndexKey: a digit is its place.
        sign === ':' ? <i key={at}>:</i> : <FlipDigit key={at} digit={sign} />,
      )}
    </span>
  )
}
