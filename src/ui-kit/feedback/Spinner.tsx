/*
 * Draws a square waiting mark, either a given icon or a ring with a quarter arc on it. The whole
 * mark is hidden from screen readers, so the wait has to be told elsewhere.
 */
import type { CSSProperties } from 'react'
import { classNames } from '#/ui-kit/classNames'
import { type IconSource, SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './Spinner.module.css'

const SMALL_PX = 20

export interface SpinnerProps {
  /** Turned in place of the ring. */
  icon?: IconSource
  /** Colour of the ring and its arc; without one a grey ring carries a violet arc. */
  color?: string
  size?: number
  className?: string
  style?: CSSProperties
}

export function Spinner({ icon, color, size = 40, className, style }: SpinnerProps) {
  // In units of the 24-wide viewBox: size 16 gives 3.6 * 16 / 24 = 2.4 px, where 2.4 units would
  // leave a line of 1.6 px.
  const stroke = size <= SMALL_PX ? 3.6 : 2.4
  // Half the stroke lies outside the radius, so 12 - 1.2 = 10.8 keeps the outer edge within the
  // viewBox.
  const radius = 12 - stroke / 2
  return (
    <span
      className={classNames(styles.spinner, className)}
      style={{ width: size, height: size, color, ...style }}
      aria-hidden
    >
      {icon ? (
        <SvgIcon icon={icon} size={size} />
      ) : (
        <svg viewBox="0 0 24 24" fill="none" strokeWidth={stroke} strokeLinecap="round" aria-hidden="true">
          <circle
            cx="12"
            cy="12"
            r={radius}
            stroke={color ? 'currentColor' : 'rgba(0,0,0,0.1)'}
            opacity={color ? 0.3 : 1}
          />
          <path
            d={`M12 ${12 - radius}A${radius} ${radius} 0 0 1 ${12 + radius} 12`}
            stroke={color ? 'currentColor' : 'var(--theme-color-primary)'}
          />
        </svg>
      )}
    </span>
  )
}
