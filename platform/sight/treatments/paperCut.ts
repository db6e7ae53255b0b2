import { blurPlane } from '../plane/blurPlane'
import { type ColourPlanes, joinColours, readLight, splitColours } from '../plane/colourPlanes'
import { createGrain } from '../plane/createGrain'
import { paintShapes } from '../plane/paintShapes'
import { rise } from '../plane/rise'
import type { Treatment } from './Treatment'

/** How dark the shadow is that a sheet throws on the one below, and how bright its edge. */
const [SHADOW, EDGE] = [1.5, 0.5]

/** Coloured paper: one sheet for each tone, the lighter ones on top. */
export const paperCut: Treatment = (photo, seen) => {
  const { width, height } = photo
  const unit = Math.max(width, height) / 1024
  const raw = splitColours(photo)
  const { colours } = paintShapes(photo, seen)
  const tones = readLight(colours)
  const isPlace = !seen.figure.some(value => value > 0.5)
  const shape = isPlace ? seen.figure.map(() => 1) : seen.figure
  const heights = tones.map((tone, pixel) => (tone + 0.5) * shape[pixel])
  const soft = blurPlane(heights, width, Math.max(1, Math.round(2.2 * unit)))
  const fibres = createGrain(width, height, 1, 4)
  const [far, near] = [Math.round(3.4 * unit) * (width + 1), width + 1]
  const sheet = raw.map(plane => new Float32Array(plane.length)) as ColourPlanes
  for (let pixel = 0; pixel < tones.length; pixel++) {
    const above = Math.max(0, pixel - far)
    const shadow = Math.min(0.5, Math.max(0, soft[above] - heights[pixel]) * SHADOW)
    const edge = Math.max(0, heights[pixel] - heights[Math.max(0, pixel - near)]) * EDGE
    const light = (1 - shadow + Math.min(0.12, edge)) * (1 + (fibres[pixel] - 0.5) * 0.07)
    // Eyes are cut with the smallest knife.
    const own = 1 - shape[pixel] * (1 - rise(0.75, 1, seen.fine[pixel]) * 0.7)
    for (let channel = 0; channel < 3; channel++) {
      const paper = colours[channel][pixel]
      sheet[channel][pixel] = (paper + (raw[channel][pixel] - paper) * own) * light
    }
  }
  return joinColours(sheet, width)
}
