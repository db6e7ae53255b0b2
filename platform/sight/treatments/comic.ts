import type { Raster } from '../../pictures/kit/Raster'
import { blurPlane } from '../plane/blurPlane'
import { type ColourPlanes, readLight, strengthen } from '../plane/colourPlanes'
import { softenPlane } from '../plane/drawContours'
import { flattenColours } from '../plane/flattenColours'
import { resizePlane, stretchRows } from '../plane/resizePlane'
import { rise } from '../plane/rise'
import type { Treatment } from './Treatment'

const INK = [26, 23, 43]
const TONES = 5
const STEPS = 0.42
/** How much of a picture a face takes in a usual panel. */
const USUAL_FACE = 0.05

/** Flat colours in few tones between ink lines. Near or far, everybody is drawn with as many of them. */
export const comic: Treatment = (photo, { figure, fine }) => {
  const { data, width, height } = photo
  let face = 0
  for (const value of fine) if (value > 0.55) face++
  const size = Math.min(2, Math.max(0.75, Math.sqrt(face / fine.length / USUAL_FACE)))
  // Areas and lines are found in half the size: nothing in them is finer.
  const half = { width: width >> 1, height: height >> 1 }
  const areas = strengthen(
    flattenColours(halve(photo), half.width, Math.max(2, Math.round(1.8 * size)), 0.0014),
    1.18,
  )
  const light = readLight(areas)
  const [near, far] = [0.8, 1.3].map(width => softenPlane(light, half.width, width * size))
  const lines = near.map((value, pixel) => rise(0.006, 0.026, far[pixel] - value))
  const inside = resizePlane(figure, photo, half)
  for (let pixel = 0; pixel < light.length; pixel++) {
    const tone = Math.max(0.03, light[pixel])
    const step = 255 * (1 + (stepTone(tone) / tone - 1) * STEPS * inside[pixel])
    for (const area of areas) area[pixel] *= step
  }
  const edge = blurPlane(inside, half.width, Math.max(1, Math.round(width / 520)))
  const planes = [lines, edge, ...areas]
  const rows = planes.map(() => new Float32Array(width))
  const [ink, border, ...colours] = rows
  const [red, green, blue] = colours
  const readRow = stretchRows(half, photo)
  const result = new Uint8ClampedArray(data.length)
  for (let y = 0, pixel = 0; y < height; y++) {
    for (const [index, plane] of planes.entries()) readRow(plane, y, rows[index])
    for (let x = 0; x < width; x++, pixel++) {
      // Eyes and lips keep what makes them somebody's.
      const care = fine[pixel] > 0.72 ? rise(0.72, 0.98, fine[pixel]) * 0.8 : 0
      // One strong line runs around whoever stands in front.
      const rim = border[x] > 0.18 && border[x] < 0.82 ? rise(0.32, 0.16, Math.abs(border[x] - 0.5)) : 0
      const line = Math.max(ink[x] > 0.2 ? rise(0.2, 0.75, ink[x]) * 0.95 : 0, rim)
      const at = pixel * 3
      if (!care && !line) {
        result[at] = red[x]
        result[at + 1] = green[x]
        result[at + 2] = blue[x]
        continue
      }
      for (let channel = 0; channel < 3; channel++) {
        const flat = colours[channel][x]
        const own = flat + (data[at + channel] - flat) * care
        result[at + channel] = own + (INK[channel] - own) * line
      }
    }
  }
  return { data: new Uint8Array(result.buffer), width, height }
}

function halve({ data, width, height }: Raster): ColourPlanes {
  const [across, down] = [width >> 1, height >> 1]
  const planes = [0, 1, 2].map(() => new Float32Array(across * down)) as ColourPlanes
  for (let y = 0, pixel = 0; y < down; y++)
    for (let x = 0; x < across; x++, pixel++) {
      const at = (y * 2 * width + x * 2) * 3
      const below = at + width * 3
      for (let channel = 0; channel < 3; channel++)
        planes[channel][pixel] =
          (data[at + channel] + data[at + channel + 3] + data[below + channel] + data[below + channel + 3]) /
          1020
    }
  return planes
}

/** Soft steps between few tones; on the whole nothing gets lighter or darker. */
function stepTone(tone: number): number {
  const place = tone * TONES
  const level = Math.floor(place)
  return (level + rise(0.35, 0.65, place - level)) / TONES
}
