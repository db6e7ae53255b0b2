import { resizePlane } from '../../sight/plane/resizePlane'
import { rise } from '../../sight/plane/rise'
import { clamp, noiseOf, type Raster } from '../kit/Raster'

// All places are in lengths from the eyes to the chin, from the middle of the neck at the chin.

/** Where a sleeve meets the side: folds begin there. */
const ARMPIT = { x: 1.95, y: 2.2 }
/** So many places for a length are looked at. */
const FINE = 26
/** The light comes from above, a little from the left. */
const LIGHT = { x: 0.7, y: 0.75 }
/** How far cloth is pulled aside where it falls steeply. */
const PULL = 0.07
/** How much darker and brighter than flat cloth it gets at most. */
const MOST = { shade: 0.55, light: 0.3 }

type Place = { x: number; chin: number; length: number }

/** Lays flat cloth over shoulders and a chest: a print follows the folds. `shine` is 1 for wool and more for silk. */
export function foldCloth(flat: Raster, { x: middle, chin, length }: Place, shine = 1): Raster {
  const { width, height } = flat
  const step = Math.max(1, length / FINE)
  const size = { width: Math.ceil(width / step) + 1, height: Math.ceil(height / step) + 1 }
  const read = (column: number, row: number) =>
    measureHeight((column * step - middle) / length, (row * step - chin) / length)
  const cells = Array.from({ length: size.width * size.height }, (_, cell) => {
    const [column, row] = [cell % size.width, Math.floor(cell / size.width)]
    return [read(column + 1, row) - read(column - 1, row), read(column, row + 1) - read(column, row - 1)]
  })
  const slope = (axis: 0 | 1) => Float32Array.from(cells, cell => (cell[axis] * length) / step / 2)
  const whole = { width: Math.round(size.width * step), height: Math.round(size.height * step) }
  const [across, down] = [slope(0), slope(1)].map(plane => resizePlane(plane, size, whole))
  const data = new Uint8Array(flat.data.length)
  for (let y = 0, pixel = 0; y < height; y++)
    for (let x = 0; x < width; x++, pixel++) {
      const at = y * whole.width + x
      const facing = (across[at] * LIGHT.x + down[at] * LIGHT.y) * shine
      const most = facing < 0 ? MOST.shade : MOST.light * shine
      const light = 1 + most * Math.tanh(facing / most)
      const [fromX, fromY] = [x + across[at] * PULL * length, y + down[at] * PULL * length]
      for (let channel = 0; channel < 3; channel++)
        data[pixel * 3 + channel] = clamp(readBetween(flat, fromX, fromY, channel) * light)
    }
  return { data, width, height }
}

/** Stripes keep smooth edges only if colours between two pixels are mixed. */
function readBetween({ data, width, height }: Raster, x: number, y: number, channel: number): number {
  const [px, py] = [Math.min(width - 1.001, Math.max(0, x)), Math.min(height - 1.001, Math.max(0, y))]
  const [left, top] = [Math.floor(px), Math.floor(py)]
  const [u, v, at] = [px - left, py - top, (top * width + left) * 3 + channel]
  const upper = data[at] * (1 - u) + data[at + 3] * u
  return upper * (1 - v) + (data[at + width * 3] * (1 - u) + data[at + width * 3 + 3] * u) * v
}

/** How far cloth stands out from the body. */
function measureHeight(x: number, y: number): number {
  const chance = noiseOf(34)(Math.round(x * FINE * 3), Math.round(y * FINE * 3))
  // From each armpit folds run to the chest and up to the shoulder; they end before they meet.
  const side = x < 0 ? -1 : 1
  const [dx, dy] = [ARMPIT.x - Math.abs(x), y - ARMPIT.y]
  const away = Math.hypot(dx, dy)
  const reach = rise(0, 1.5, away) * rise(3.2, 0.8, away) * rise(0, 0.7, Math.abs(x))
  const fan = fold(Math.atan2(dy, dx) * 7 + chance * 1.6 + side) * reach
  // Below the chest it hangs straight down.
  const hang = fold(x * 4.6 + chance * 2.2) * rise(0.9, 2.8, y)
  return fan * 0.22 + hang * 0.14 + chance * 0.07
}

/** Narrow ridges with wide valleys between them. */
const fold = (turn: number) => (0.5 + 0.5 * Math.sin(turn)) ** 2
