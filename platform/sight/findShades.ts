import type { Raster } from '../pictures/kit/Raster'

/** A colour that is common somewhere, how common it is, and how much it varies there. */
export type Shade = { colour: number[]; share: number; spread: number }

/** So many shades stand for what lies around a place, out of so many samples in each direction. */
const [SHADES, SAMPLES] = [6, 14]
const LEAST_SAMPLES = 12
const ROUNDS = 4

/** The shades of marked places around another. Where there are none nearby, those further off have to do. */
export function findShades(
  { data, width, height }: Raster,
  marked: Float32Array,
  { x, y }: { x: number; y: number },
  reach: number,
): Shade[] {
  for (const far of [reach, reach * 3, reach * 9]) {
    const step = Math.max(1, far / SAMPLES)
    const found: number[] = []
    for (let down = -far; down <= far; down += step)
      for (let across = -far; across <= far; across += step) {
        const [column, row] = [Math.round(x + across), Math.round(y + down)]
        if (column < 0 || row < 0 || column >= width || row >= height) continue
        if (marked[row * width + column]) found.push((row * width + column) * 3)
      }
    if (found.length >= LEAST_SAMPLES) return groupShades(data, found)
  }
  return []
}

/** The few shades that stand for many places. */
function groupShades(data: Uint8Array, places: number[]): Shade[] {
  const sorted = places.toSorted((a, b) => data[a + 1] - data[b + 1])
  let middles = Array.from({ length: SHADES }, (_, index) => {
    const at = sorted[Math.floor(((index + 0.5) / SHADES) * sorted.length)]
    return [data[at], data[at + 1], data[at + 2]]
  })
  let sums: number[][] = []
  for (let round = 0; round < ROUNDS; round++) {
    sums = middles.map(() => [0, 0, 0, 0, 0])
    for (const at of places) {
      let [best, least] = [0, Infinity]
      for (const [index, [red, green, blue]] of middles.entries()) {
        const away = (data[at] - red) ** 2 + (data[at + 1] - green) ** 2 + (data[at + 2] - blue) ** 2
        if (away < least) [best, least] = [index, away]
      }
      const sum = sums[best]
      for (let channel = 0; channel < 3; channel++) sum[channel] += data[at + channel]
      sum[3]++
      sum[4] += least
    }
    middles = middles.map((middle, index) => {
      const [red, green, blue, count] = sums[index]
      return count ? [red / count, green / count, blue / count] : middle
    })
  }
  return middles.flatMap((colour, index): Shade[] => {
    const [, , , count, away] = sums[index]
    return count ? [{ colour, share: count / places.length, spread: away / count / 3 }] : []
  })
}

/** How much places vary that some shades stand for, 0 to 255. */
export function measureUnrest(shades: Shade[]): number {
  const mean = [0, 1, 2].map(channel =>
    shades.reduce((sum, { colour, share }) => sum + colour[channel] * share, 0),
  )
  const square = shades.reduce((sum, { colour, share, spread }) => {
    const away = colour.reduce((all, value, channel) => all + (value - mean[channel]) ** 2, 0)
    return sum + share * (spread + away / 3)
  }, 0)
  return Math.sqrt(square)
}

/** How far a colour's hue is from another, in whatever light these lie. */
export function measureHue(colour: number[], other: number[]): number {
  const [along, whole] = [colour, other].map(values =>
    values.reduce((sum, value, channel) => sum + value * other[channel], 0),
  )
  return (
    Math.hypot(...colour.map((value, channel) => value - (other[channel] * along) / whole)) /
    Math.max(1, Math.hypot(...colour))
  )
}
