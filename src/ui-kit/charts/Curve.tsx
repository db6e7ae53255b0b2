import { useId } from 'react'
import { classNames } from '#/ui-kit/classNames'
import styles from './Curve.module.css'

/** Level at every point, so that it never swings below 0 or above a value. */
function drawCurve(shares: readonly number[]): string {
  return shares
    .map((share, index) => {
      const [x, y] = [index + 0.5, 1 - share]
      if (index === 0) return `M${x} ${y}`
      return `C${index} ${1 - shares[index - 1]} ${index} ${y} ${x} ${y}`
    })
    .join('')
}

interface CurveProps {
  /** Of the chart's height. */
  shares: readonly number[]
  className?: string
}

/** A line over its soft ground. One unit wide for each value and one high: it is stretched to its place. */
export function Curve({ shares, className }: CurveProps) {
  const groundId = useId()
  const curve = drawCurve(shares)
  return (
    <svg
      viewBox={`0 0 ${shares.length || 1} 1`}
      preserveAspectRatio="none"
      aria-hidden
      className={classNames(styles.curve, className)}
    >
      <linearGradient id={groundId} className={styles.ground} x2="0" y2="1">
        <stop />
        <stop offset="1" stopOpacity="0" />
      </linearGradient>
      {curve && <path d={`${curve}V1H0.5Z`} fill={`url(#${groundId})`} />}
      <path className={styles.line} d={curve} />
    </svg>
  )
}
