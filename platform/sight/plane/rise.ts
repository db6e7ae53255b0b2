/** 0 up to `from`, 1 from `to` on, a soft slope between them; falls if `to` is the smaller one. */
export function rise(from: number, to: number, value: number): number {
  const part = Math.min(1, Math.max(0, (value - from) / (to - from)))
  return part * part * (3 - 2 * part)
}
