import type { Box, Seen } from '../../sight/Seen'

/** How far above a collar one looks, and how far the neck may be from the middle, in parts of a head's width. */
const [ABOVE, ASIDE] = [0.06, 0.4]

/** Where the middle of an animal's neck is, across: the heads of birds and horses stand out before it. */
export function findThroat({ width, figure }: Seen, head: Box, neck: number): number {
  const middle = head.x + head.width / 2
  const row = Math.min(figure.length / width - 1, Math.round(neck - head.width * ABOVE)) * width
  let [sum, count] = [0, 0]
  for (let x = Math.max(0, Math.round(middle - head.width)); x < Math.min(width, middle + head.width); x++)
    if (figure[row + x] > 0.5) {
      sum += x
      count++
    }
  const most = head.width * ASIDE
  return count ? Math.min(middle + most, Math.max(middle - most, sum / count)) : middle
}
