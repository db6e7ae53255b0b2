import { blurPlane } from '../plane/blurPlane'
import { joinColours, readLight, splitColours } from '../plane/colourPlanes'
import { softenPlane } from '../plane/drawContours'
import { dropSpecks } from '../plane/dropSpecks'
import { findFlow, smearPlane } from '../plane/findFlow'
import { measureContrast } from '../plane/measureFaces'
import { paintShapes } from '../plane/paintShapes'
import { stretchRows } from '../plane/resizePlane'
import { rise } from '../plane/rise'
import type { Treatment } from './Treatment'

const INK = [0.1, 0.09, 0.17]
/** How much darker than what is around it a place must be to get a line, and a full one. */
const [FAINT, CLEAR] = [0.009, 0.024]
/** A face with too many lines is an old one. */
const SPARING = 0.5
/** Shorter lines are stubble and wool. */
const LEAST_LINE = 60

/** Flat colours between ink lines. Near or far, everybody is drawn with as many of them. */
export const comic: Treatment = (photo, seen) => {
  const { width, height } = photo
  const { colours, calm, skin, care, size, half } = paintShapes(photo, seen)
  const light = readLight(calm)
  const contrast = measureContrast(light, care)
  const lines = drawLines(light, half.width, { care, skin }, { size, faint: FAINT * contrast })
  // Where an outline is uncertain, ink would run.
  const brush = Math.max(1, Math.round(width / 320))
  const shape = care.map(value => rise(0.04, 0.2, value))
  const firm = blurPlane(shape, half.width, brush * 2).map(value => rise(0.42, 0.58, value))
  const edge = blurPlane(firm, half.width, brush)
  const readRow = stretchRows(half, photo)
  const [ink, border] = [new Float32Array(width), new Float32Array(width)]
  const result = splitColours(photo)
  for (let y = 0, pixel = 0; y < height; y++) {
    readRow(lines, y, ink)
    readRow(edge, y, border)
    for (let x = 0; x < width; x++, pixel++) {
      // What is drawn behind people is flat already.
      const inside = rise(0.2, 0.5, border[x])
      // One strong line runs around whoever stands in front.
      const rim = rise(0.26, 0.13, Math.abs(border[x] - 0.5))
      const own = rise(0.7, 0.95, seen.fine[pixel])
      const line = Math.max(
        rise(FAINT * contrast, CLEAR * contrast, ink[x]) * 0.9 * inside * (1 - own * 0.6),
        rim,
      )
      for (const [channel, plane] of result.entries()) {
        const colour = plane[pixel] + (colours[channel][pixel] - plane[pixel]) * inside
        plane[pixel] = colour + (INK[channel] - colour) * line
      }
    }
  }
  return joinColours(result, width)
}

/** How much each place calls for a line. Strokes run on along an edge, and short ones are left out. */
function drawLines(
  light: Float32Array,
  width: number,
  { care, skin }: { care: Float32Array; skin: Float32Array },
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
  for (let pixel = 0; pixel < dark.length; pixel++)
    dark[pixel] *= 1 - SPARING * Math.max(skin[pixel], rise(0.4, 0.55, care[pixel]))
  return dropSpecks(dark, width, { from: faint, least: LEAST_LINE * size, keep: care })
}
