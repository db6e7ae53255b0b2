import type { Raster } from '../../pictures/kit/Raster'
import { blurPlane } from '../plane/blurPlane'
import { type ColourPlanes, readLight, strengthen } from '../plane/colourPlanes'
import { softenPlane } from '../plane/drawContours'
import { dropSpecks } from '../plane/dropSpecks'
import { evenSkin } from '../plane/evenSkin'
import { findFlow, smearPlane } from '../plane/findFlow'
import { flattenColours } from '../plane/flattenColours'
import { measureContrast, measureFaces } from '../plane/measureFaces'
import { paintSkin } from '../plane/paintSkin'
import { resizePlane, stretchRows } from '../plane/resizePlane'
import { rise } from '../plane/rise'
import type { Treatment } from './Treatment'

const INK = [26, 23, 43]
const TONES = 5
const DARKEST = 0.4
const STEPS = 0.75
/** How much darker than what is around it a place must be to get a line, and a full one. */
const [FAINT, CLEAR] = [0.007, 0.02]
const SPARING = 0.35
/** Shorter lines are stubble and wool. */
const LEAST_LINE = 46

/** Flat colours in few tones between ink lines. Near or far, everybody is drawn with as many of them. */
export const comic: Treatment = (photo, { figure, fine }) => {
  const { data, width, height } = photo
  const unit = Math.max(width, height) / 1024
  const size = Math.min(2, Math.max(0.5, measureFaces(fine, width))) * unit
  // Areas and lines are found in half the size: nothing in them is finer.
  const half = { width: width >> 1, height: height >> 1 }
  const hasPeople = fine.some(value => value > 0)
  const shape = hasPeople ? fine.map(value => rise(0.04, 0.2, value)) : figure
  const [inside, care] = [shape, fine].map(plane => resizePlane(plane, photo, half))
  const small = halve(photo)
  const contrast = measureContrast(readLight(small), care)
  const [faint, clear] = [FAINT * contrast, CLEAR * contrast]
  const smooth = 0.0022 * contrast * contrast
  const calm = flattenColours(small, half.width, Math.max(1, Math.round(3.2 * size)), smooth, 2)
  const areas = strengthen(evenSkin(calm, half.width, care), 1.18)
  // Tones end in long curves.
  const light = smoothTones(readLight(areas), half.width, care, size)
  const lines = drawLines(readLight(calm), half.width, care, { size, faint })
  // Where an outline is uncertain, ink would run.
  const brush = Math.max(1, Math.round(width / 320))
  const firm = blurPlane(inside, half.width, brush * 2).map(value => rise(0.42, 0.58, value))
  const edge = blurPlane(firm, half.width, brush)
  const skin = paintSkin(areas, half.width, care, size)
  const around = small.map(plane => blurPlane(plane, half.width, Math.round(AROUND * size)))
  const planes = [lines, edge, light, skin.share, ...areas, ...calm, ...skin.colours, ...around]
  const rows = planes.map(() => new Float32Array(width))
  const [ink, border, tones, bare, ...colours] = rows
  // In haze features are faint.
  const clearer = 1 / contrast
  // They get darker, but keep their colours.
  const deeper = Math.min(DEEPEST, clearer - 1)
  const readRow = stretchRows(half, photo)
  const result = new Uint8ClampedArray(data.length)
  for (let y = 0, pixel = 0; y < height; y++) {
    for (const [index, plane] of planes.entries()) readRow(plane, y, rows[index])
    for (let x = 0; x < width; x++, pixel++) {
      // Eyes and lips keep what makes them somebody's, and what is drawn behind people is flat already.
      const own = rise(0.72, 0.98, fine[pixel]) * 0.85
      const drawn = rise(0.5, 0.2, border[x])
      // One strong line runs around whoever stands in front.
      const rim = rise(0.26, 0.13, Math.abs(border[x] - 0.5))
      const line = Math.max(rise(faint, clear, ink[x]) * 0.95 * rise(0.2, 0.5, border[x]), rim)
      const tone = Math.max(0.03, tones[x])
      const step =
        255 * (1 + (stepTone(tone, TONES / Math.sqrt(contrast)) / tone - 1) * STEPS * (1 - own * 0.5))
      const at = pixel * 3
      // Teeth and eyes have hardly any colour; skin may be lighter than a beard around it.
      const white = rise(0.64, 0.8, data[at + 2] / (data[at] + 1))
      // Noses and folds have no lines of their own where the light is even.
      const fold =
        1 -
        FOLD *
          (1 - own) *
          rise(0.52, 0.6, fine[pixel]) *
          rise(0.935, 0.9, (colours[4][x] / (colours[10][x] + 0.004)) ** clearer)
      const shade = own && (lightAt(data, at) / (lightOf(colours, 9, x) * 255 + 1)) ** deeper
      // Lips are no skin: they are redder.
      const red = (data[at + 1] * colours[6][x]) / (data[at] * colours[7][x] + 0.001)
      const skinShare = bare[x] * (1 - own * rise(0.96, 0.86, red))
      for (let channel = 0; channel < 3; channel++) {
        const detail = data[at + channel] - colours[channel + 3][x] * 255
        const area = (colours[channel][x] + (colours[channel + 3][x] - colours[channel][x]) * own) * step
        const ratio = data[at + channel] / (colours[channel + 9][x] * 255 + 1)
        const mark = own && Math.min(1 + white * 0.6, ratio * shade)
        const bareSkin = colours[channel + 6][x] * fold * 255 * (1 + (mark - 1) * own)
        const drawnArea = area + detail * own
        const flat = drawnArea + (bareSkin - drawnArea) * skinShare
        const colour = flat + (data[at + channel] - flat) * drawn
        result[at + channel] = colour + (INK[channel] - colour) * line
      }
    }
  }
  return { data: new Uint8Array(result.buffer), width, height }
}

/** Eyes and lips are drawn as they differ from what is so far around them. */
const AROUND = 9
/** How much deeper the shades of eyes and lips may get. */
const DEEPEST = 0.6
/** How much darker folds are than the skin beside them. */
const FOLD = 0.24

const lightOf = (planes: ArrayLike<number>[], first: number, at: number) =>
  planes[first][at] * 0.3 + planes[first + 1][at] * 0.59 + planes[first + 2][at] * 0.11

const lightAt = (data: ArrayLike<number>, at: number) =>
  data[at] * 0.3 + data[at + 1] * 0.59 + data[at + 2] * 0.11

/** How much each place calls for a line. Strokes run on along an edge, and short ones are left out. */
function drawLines(
  light: Float32Array,
  width: number,
  care: Float32Array,
  { size, faint }: { size: number; faint: number },
): Float32Array {
  const flow = findFlow(light, width, 2)
  const [near, far] = [0.8, 1.4].map(sigma => softenPlane(light, width, sigma * size))
  const dark = smearPlane(
    far.map((value, pixel) => value - near[pixel]),
    flow,
    width,
    Math.round(4 * size),
  )
  // A face with too many lines is an old one.
  for (let pixel = 0; pixel < dark.length; pixel++) dark[pixel] *= 1 - SPARING * rise(0.4, 0.55, care[pixel])
  return dropSpecks(dark, width, { from: faint, least: LEAST_LINE * size, keep: care })
}

/** Lets the tones of a face end in long curves; on cloth they keep to what is printed there. */
function smoothTones(light: Float32Array, width: number, care: Float32Array, size: number): Float32Array {
  const [near, far] = [0.6, 1.7].map(sigma => softenPlane(light, width, sigma * size))
  return near.map((value, pixel) => value + (far[pixel] - value) * rise(0.35, 0.55, care[pixel]))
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

/** Steps between few tones; on the whole nothing gets lighter or darker. */
function stepTone(tone: number, count: number): number {
  const place = tone * count
  const level = Math.floor(place)
  return Math.max(DARKEST, level + rise(0.44, 0.56, place - level)) / count
}
