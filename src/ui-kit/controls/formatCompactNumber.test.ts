/*
 * Pins down rounding, the choice of unit and the order of number and letter; `rtl` is passed each
 * time, so no document is needed.
 */
import { describe, expect, it } from 'vitest'
import { formatCompactNumber } from './formatCompactNumber'

describe('formatCompactNumber', () => {
  // Rounding can lift a count into the next unit: 999,960 / 1000 = 999.96, which rounds to 1000,
  // so it is divided by a million instead and gives 1M. Above B there is no unit, hence 1000B.
  it.each([
    [999, 1, '999'],
    [1000, 1, '1K'],
    [1049, 1, '1K'],
    [1050, 1, '1.1K'],
    [1049, 2, '1.05K'],
    [1500, 0, '2K'],
    [999_940, 1, '999.9K'],
    [999_960, 1, '1M'],
    [1_250_000, 1, '1.3M'],
    [2_500_000_000, 1, '2.5B'],
    [1e12, 1, '1000B'],
    [-5000, 1, '-5000'],
    [12.5, 1, '12.5'],
  ])('%d with %d decimals is %s', (count, decimals, text) => {
    expect(formatCompactNumber(count, decimals, false)).toBe(text)
  })

  it('puts the letter first on pages that run right to left', () => {
    expect(formatCompactNumber(1500, 1, true)).toBe('K1.5')
  })

  it('shows nothing for what is no number', () => {
    expect(formatCompactNumber('1500' as unknown as number, 1, false)).toBe('')
  })
})
