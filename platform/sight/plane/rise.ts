/** 0 below `low`, 1 above `high`, a soft slope between them. */
export function rise(low: number, high: number, value: number): number {
  const part = Math.min(1, Math.max(0, (value - low) / (high - low)))
  return part * part * (3 - 2 * part)
}
