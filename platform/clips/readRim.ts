import type { Raster } from '../pictures/kit/Raster'
import type { Point } from '../sight/Seen'

const PLACES = 32
/** How far outside of what is covered skin is read, in widths of the eye. */
const OUTSIDE = 0.09
/** Brows, lashes and frames of glasses are darker than most of a rim, and what shines in them lighter. */
const [DARKEST, LIGHTEST] = [0.8, 1.3]
/** How much more light skin counts than what is in the shade of lashes. */
const CLEAR = 6
/** So much of a rim may be darker than bare skin. */
const USUAL = 0.6
/** More unevenness than that (0 to 255) is no grain. */
const GRAIN = 9

type Oval = {
  half: number
  above: number
  below: number
  size: number
  toPhoto: (along: number, down: number) => Point
}

/** Skin for a closed eye: its colours go over from one side of the eye to the other, with the grain of the cheek. */
export function readRim(photo: Raster, { half, above, below, size, toPhoto }: Oval) {
  const { data, width, height } = photo
  const places = Array.from({ length: PLACES }, (_, index) => {
    const turn = (index / PLACES) * Math.PI * 2
    const down = Math.sin(turn) < 0 ? above - size * OUTSIDE : below + size * OUTSIDE
    const [x, y] = toPhoto(Math.cos(turn) * half, Math.abs(Math.sin(turn)) * down)
    return { x, y, colour: readSkin(photo, x, y, size * 0.06) }
  })
  const lightOf = (colour: number[]) => colour[0] + colour[1] + colour[2]
  // Single lashes make skin look grey. Under a brow it lies in the shade, below an eye in the light.
  const skin = [places.slice(0, PLACES / 2), places.slice(PLACES / 2)].flatMap(side => {
    const lights = side.map(({ colour }) => lightOf(colour)).sort((a, b) => a - b)
    const usual = lights[Math.floor(side.length * USUAL)]
    return side
      .map(place => ({ ...place, clear: (lightOf(place.colour) / usual) ** CLEAR }))
      .filter(({ clear }) => clear > DARKEST ** CLEAR && clear < LIGHTEST ** CLEAR)
  })
  const near = (size * 0.08) ** 2
  const [right, under] = toPhoto(0, below + size * 0.42)
  const [x0, y0] = toPhoto(0, (above + below) / 2)
  const [aside, lower] = [Math.round(right - x0), Math.round(under - y0)]
  return (column: number, row: number): number[] => {
    const sums = [0, 0, 0]
    let weights = 0
    for (const { x, y, colour, clear } of skin) {
      const weight = clear / ((x - column) ** 2 + (y - row) ** 2 + near) ** 1.5
      weights += weight
      for (let channel = 0; channel < 3; channel++) sums[channel] += colour[channel] * weight
    }
    const [x, y] = [
      Math.min(width - 3, Math.max(2, column + aside)),
      Math.min(height - 3, Math.max(2, row + lower)),
    ]
    const at = (y * width + x) * 3 + 1
    const around = (data[at - 6] + data[at + 6] + data[at - width * 6] + data[at + width * 6]) / 4
    const grain = Math.min(GRAIN, Math.max(-GRAIN, data[at] - around))
    return sums.map(sum => sum / weights + grain)
  }
}

function readSkin({ data, width, height }: Raster, x: number, y: number, reach: number): number[] {
  const sums = [0, 0, 0, 0]
  for (let row = Math.round(y - reach); row <= y + reach; row++)
    for (let column = Math.round(x - reach); column <= x + reach; column++) {
      if (row < 0 || column < 0 || row >= height || column >= width) continue
      for (let channel = 0; channel < 3; channel++)
        sums[channel] += data[(row * width + column) * 3 + channel]
      sums[3]++
    }
  return sums.slice(0, 3).map(sum => sum / Math.max(1, sums[3]))
}
