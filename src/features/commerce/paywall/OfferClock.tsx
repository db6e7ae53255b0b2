import { type CountdownOptions, useCountdown } from '#/domain/plans/offers/useCountdown'
import { classNames } from '#/ui-kit/classNames'
import styles from './OfferClock.module.css'

interface OfferClockProps extends CountdownOptions {
  /** What stands before it, such as "Ends in". */
  label: string
  className?: string
}

/** Hours, minutes and seconds until an offer ends. Once it has, there is nothing to see. */
export function OfferClock({ label, className, ...countdown }: OfferClockProps) {
  const [{ hours, minutes, seconds }, timeLeft] = useCountdown(countdown)
  if (timeLeft <= 0) return null
  return (
    <p className={classNames(styles.line, className)}>
      {label}
      <span role="timer" className={styles.clock} dir="ltr">
        <b>{hours}</b>:<b>{minutes}</b>:<b>{seconds}</b>
      </span>
    </p>
  )
}
