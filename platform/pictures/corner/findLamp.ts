import { type Colour, toColour } from '../../sight/colourGroups'
import type { Raster } from '../kit/Raster'

/** How thin a pole is, in parts of the height. */
const THIN = 1 / 90
/** What one unclear row takes away. */
const GAP = 3

/** How a pole may differ from what is on both sides of it, and how much of the photo it is long then. */
const KINDS: { isPole: (pole: Colour, left: Colour, right: Colour) => boolean; long: number }[] = [
  // Light metal.
  {
    isPole: (pole, left, right) =>
      pole[0] > Math.max(left[0], right[0]) + 9 && Math.abs(left[0] - right[0]) < 40,
    long: 0.5,
  },
  // Copper or wood before a wall: joints and shadows have no colour of their own.
  {
    isPole: (pole, left, right) => {
      const unlike = Math.min(measureHue(pole, left), measureHue(pole, right))
      return unlike > 16 && measureHue(left, right) < unlike * 0.8
    },
    long: 0.29,
  },
]

const measureHue = (one: Colour, other: Colour) => Math.hypot(one[1] - other[1], one[2] - other[2])

/** The upper end of the pole of a floor lamp that a room has already. */
export function findLamp({ data, width, height }: Raster): { x: number; y: number } | undefined {
  const aside = Math.max(4, Math.round(height * THIN))
  for (const { isPole, long } of KINDS) {
    let found: { x: number; y: number } | undefined
    let longest = height * long
    for (let x = aside + 1; x < width - aside - 1; x++) {
      let [length, start] = [0, 0]
      for (let y = 0; y < height; y++) {
        const at = (y * width + x) * 3
        if (isPole(toColour(data, at), toColour(data, at - aside * 3), toColour(data, at + aside * 3))) {
          if (!length) start = y
          length++
        } else length = Math.max(0, length - GAP)
        if (length > longest) {
          longest = length
          found = { x, y: start }
        }
      }
    }
    if (found) return found
  }
  return undefined
}
