import type { CSSProperties } from 'react'
import { formatCompactNumber } from './formatCompactNumber'

const PLUS_FROM = 1000

export interface CompactNumberProps {
  num?: number
  /** Number of decimals. */
  count?: number
  hasPlusSign?: boolean
  className?: string
  style?: CSSProperties
}

export function CompactNumber({ num, count = 1, hasPlusSign = false, className, style }: CompactNumberProps) {
  const text = num === undefined ? '' : formatCompactNumber(num, count)
  return (
    <bdi className={className} style={{ fontVariantNumeric: 'tabular-nums', ...style }}>
      {text}
      {hasPlusSign && num !== undefined && num >= PLUS_FROM && '+'}
    </bdi>
  )
}
