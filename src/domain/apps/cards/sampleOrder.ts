const MOST_SAMPLES = 5

/**
 * In which order a card steps through its samples while somebody looks at it: to the last one, and where they are few,
 * back and forth between the last two for a while. Then it rests.
 */
export function sampleOrder(count: number): number[] {
  const last = Math.min(count, MOST_SAMPLES) - 1
  if (last < 1) return [0]
  const order = Array.from({ length: last + 1 }, (_, index) => index)
  if (last === MOST_SAMPLES - 1) return order
  do order.push(order[order.length - 1] === last ? last - 1 : last)
  while (order.length < MOST_SAMPLES || order[order.length - 1] === last)
  return order
}
