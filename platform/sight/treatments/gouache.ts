/*
 * Lays the flat colours of shapes over the photo and lets brush marks lighten and darken the
 * result. Each pixel takes its paint from a slightly shifted place but its share of the photo from
 * its own, so borders waver while what remains of the photo stays in place.
 */
import { type ColourPlanes, joinColours, splitColours } from '../plane/colourPlanes'
import { createGrain } from '../plane/createGrain'
import { paintShapes } from '../plane/paintShapes'
import { rise } from '../plane/rise'
import { slantGrain } from '../plane/slantGrain'
import type { Treatment } from './Treatment'

/** How much a dry brush changes the light of what it covers. */
const DRY = 0.1

/** Opaque paint in flat areas, as in picture books; a broad brush shows in them. What is drawn is flat already. */
export const gouache: Treatment = (photo, seen) => {
  const { width, height } = photo
  const unit = Math.max(width, height) / 1024
  const raw = splitColours(photo)
  const { colours } = paintShapes(photo, seen)
  const hasPeople = seen.fine.some(value => value > 0)
  const shape = hasPeople ? seen.fine.map(value => rise(0.06, 0.18, value)) : seen.figure
  const wobble = createGrain(width, height, Math.max(1, Math.round(5 * unit)), 3)
  const strokes = { angle: -0.35, length: 120 * unit, thickness: 4 * unit, seed: 6 }
  const brush = slantGrain(width, height, strokes)
  const sheet = raw.map(plane => new Float32Array(plane.length)) as ColourPlanes
  for (let pixel = 0; pixel < shape.length; pixel++) {
    const x = pixel % width
    const y = (pixel - x) / width
    // With a unit of 1, a wobble of 1 moves the paint by two pixels. From a fineness of 0.6
    // nothing moves, so faces keep their form.
    const shift = Math.round((wobble[pixel] - 0.5) * (1 - rise(0.35, 0.6, seen.fine[pixel])) * 4 * unit)
    const from =
      Math.min(height - 1, Math.max(0, y + shift)) * width + Math.min(width - 1, Math.max(0, x + shift))
    // Outside the shape this is 1 and no paint shows. Fully inside it is 0 up to a fineness of
    // 0.72, then rises to 0.6.
    const own = 1 - shape[pixel] * (1 - rise(0.72, 1, seen.fine[pixel]) * 0.6)
    const dry = 1 + (brush[pixel] - 0.5) * DRY * (1 - rise(0.4, 0.7, seen.fine[pixel]) * 0.6)
    for (let channel = 0; channel < 3; channel++) {
      const paint = colours[channel][from]
      sheet[channel][pixel] = (paint + (raw[channel][pixel] - paint) * own) * dry
    }
  }
  return joinColours(sheet, width)
}
