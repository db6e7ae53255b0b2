import type { CSSProperties } from 'react'
import { classNames } from '#/ui-kit/classNames'
import styles from './ProgressBar.module.css'

export interface ProgressBarProps {
  /** Seconds. */
  totalTime: number
  remainedTime: number
  mode?: 'colorful' | 'simple'
  running?: boolean
  hiddenBorder?: boolean
  className?: string
  style?: CSSProperties
}

/** How much of a known time has passed. */
export function ProgressBar({
  totalTime,
  remainedTime,
  mode = 'colorful',
  running = false,
  hiddenBorder = false,
  className,
  style,
}: ProgressBarProps) {
  const passed = (totalTime - remainedTime) / totalTime
  return (
    <div className={classNames(styles.wrapper, mode === 'simple' && styles.simple, className)} style={style}>
      <div className={classNames(styles.frame, hiddenBorder && running && styles.borderless)}>
        <div
          className={classNames(styles.content, styles.moving)}
          style={
            { '--time': totalTime, '--widthPercent': Number.isFinite(passed) ? passed : 0 } as CSSProperties
          }
        />
      </div>
    </div>
  )
}
