/*
 * Shows a number in its short form, kept apart from the text direction around it and with digits
 * of equal width. Without a number the span stays, but empty.
 */
import type { CSSProperties } from 'react'
import { placeCountLetter } from '#/foundation/i18n/runCountLabel'
import { formatCompactNumber } from './formatCompactNumber'

const PLUS_FROM = 1000

interface CompactNumberProps {
  num?: number
  /** Number of decimals. */
  count?: number
  /**
   * Adds a plus from PLUS_FROM upwards: 1000 gets one, 999 doesn't.
   */
  hasPlusSign?: boolean
  className?: string
  style?: CSSProperties
}

export function CompactNumber({ num, count = 1, hasPlusSign = false, className, style }: CompactNumberProps) {
  // Zero is a number like any other here; only undefined leaves the text empty.
  const text = num === undefined ? '' : formatCompactNumber(num, count)
  return (
    // Not <bdi>, which would take its direction from the letter.
    <span
      className={className}
      style={{ unicodeBidi: 'isolate', fontVariantNumeric: 'tabular-nums', ...style }}
    >
      {placeCountLetter(text)}
      {hasPlusSign && num !== undefined && num >= PLUS_FROM && '+'}
    </span>
  )
}
