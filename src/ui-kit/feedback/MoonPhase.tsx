import { useId } from 'react'
import { classNames } from '#/ui-kit/classNames'
import styles from './MoonPhase.module.css'

interface MoonPhaseProps {
  /** From 0, the new moon, to 1, the full one. */
  phase: number
  size?: number
  className?: string
}

/** Our sign for what fills up: a pull that refreshes, the nights of the check-in, a character who is typing. */
export function MoonPhase({ phase, size = 24, className }: MoonPhaseProps) {
  const gradientId = useId()
  const bulge = 2 * Math.min(1, Math.max(0, phase)) - 1
  const edge = `A${(15 * Math.abs(bulge)).toFixed(1)} 15 0 0 ${bulge > 0 ? 1 : 0} 16 1Z`
  return (
    <svg
      width={size}
      height={size}
      viewBox="0 0 32 32"
      aria-hidden="true"
      className={classNames(styles.moon, className)}
    >
      <linearGradient id={gradientId} x1="0" y1="0" x2="1" y2="1">
        <stop stopColor="#ffd88a" />
        <stop offset="1" stopColor="#ff9d6e" />
      </linearGradient>
      <circle cx="16" cy="16" r="15" className={styles.shade} />
      <path d={`M16 1A15 15 0 0 1 16 31${edge}`} fill={`url(#${gradientId})`} transform="rotate(-18 16 16)" />
    </svg>
  )
}
