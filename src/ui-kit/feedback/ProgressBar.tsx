import { type CSSProperties, useEffect, useRef, useState } from 'react'
import { classNames } from '#/ui-kit/classNames'
import styles from './ProgressBar.module.css'

interface ProgressBarProps {
  /** Seconds that the whole bar takes. */
  duration: number
  /** The part that has passed, from 0 to 1. */
  durationPercent: number
  mode?: 'colorful' | 'simple'
  running?: boolean
  hiddenBorder?: boolean
  remix?: boolean
  className?: string
  style?: CSSProperties
}

/** A bar that fills only while something runs. Mounted part-way it jumps to its place instead of sliding there. */
export function ProgressBar({
  duration,
  durationPercent,
  mode = 'colorful',
  running = false,
  hiddenBorder = false,
  remix = false,
  className,
  style,
}: ProgressBarProps) {
  const [isMoving, setIsMoving] = useState(durationPercent === 0)
  const mountedDuration = useRef(duration)
  useEffect(() => {
    if (duration !== mountedDuration.current) setIsMoving(true)
  }, [duration])

  const progress = { '--time': duration, '--widthPercent': running ? durationPercent : 0 } as CSSProperties
  return (
    <div
      className={classNames(
        styles.wrapper,
        mode === 'simple' && styles.simple,
        remix && styles.remix,
        className,
      )}
      style={style}
    >
      <div className={classNames(styles.frame, hiddenBorder && running && styles.borderless)}>
        <div className={classNames(styles.content, isMoving && styles.moving)} style={progress} />
      </div>
    </div>
  )
}
