const UNITS = [
  { from: 1e9, letter: 'B' },
  { from: 1e6, letter: 'M' },
  { from: 1e3, letter: 'K' },
]

/** Rounds half up on the decimal value: 1.005 to 1.01, which binary arithmetic alone would not. */
function round(value: number, decimals: number): number {
  return Number(`${Math.round(Number(`${value}e${decimals}`))}e-${decimals}`)
}

/** A count in its short form: 1.5K, 2.3M, 1B. Right to left, the letter comes first. */
export function formatCompactNumber(
  count: number,
  decimals = 1,
  rtl = document.documentElement.getAttribute('dir') === 'rtl',
): string {
  if (typeof count !== 'number') return ''
  const index = UNITS.findIndex(({ from }) => count >= from)
  if (index < 0) return String(count)

  let unit = UNITS[index]
  let value = round(count / unit.from, decimals)
  if (value >= 1000 && index > 0) {
    unit = UNITS[index - 1]
    value = round(count / unit.from, decimals)
  }
  return rtl ? unit.letter + value : value + unit.letter
}
