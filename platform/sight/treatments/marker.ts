/*
 * Colours a sheet of paper as if with see-through ink and puts pen lines on top. The lines come
 * from a calmed copy of the photo, the areas from its painted shapes, and both are read at the
 * same shaken place, so they stay together. One slanted grain sets how dark a stroke is and also
 * how far it reaches.
 */
import { blurPlane } from '../plane/blurPlane'
import { type ColourPlanes, joinColours, readLight, splitColours } from '../plane/colourPlanes'
import { createGrain } from '../plane/createGrain'
import { drawContours } from '../plane/drawContours'
import { dropSpecks } from '../plane/dropSpecks'
import { findFlow } from '../plane/findFlow'
import { flattenColours } from '../plane/flattenColours'
import { paintShapes } from '../plane/paintShapes'
import { rise } from '../plane/rise'
import { slantGrain } from '../plane/slantGrain'
import type { Treatment } from './Treatment'

const PAPER = [0.985, 0.98, 0.965]
const INK = [0.12, 0.12, 0.17]
/** The direction in which a broad marker is drawn over the sheet. */
const HAND = -0.95
const LEAST_LINE = 60

/** Quick markers: every area in a few strokes that overlap and stop short of its edge, under lines of a fine pen. */
export const marker: Treatment = (photo, seen) => {
  const { width, height } = photo
  const { figure, fine } = seen
  const unit = Math.max(width, height) / 1024
  const raw = splitColours(photo)
  const { colours } = paintShapes(photo, seen)
  // Wool and stubble are left out.
  const light = readLight(flattenColours(raw, width, Math.max(2, Math.round(4 * unit)), 0.0018, 2))
  const pen = { width: 1.5 * unit, ink: 24, least: 0.13, sharpness: 4, length: Math.round(8 * unit) }
  const contours = drawContours(light, width, findFlow(light, width, 3), pen)
  const lines = dropSpecks(contours, width, { from: 0.12, least: LEAST_LINE * unit, keep: fine })
  const strokes = slantGrain(width, height, {
    angle: HAND,
    length: 260 * unit,
    thickness: 15 * unit,
    seed: 4,
  })
  const shake = createGrain(width, height, Math.max(1, Math.round(16 * unit)), 5)
  const around = blurPlane(figure, width, Math.round(width / 10))
  const sheet = PAPER.map(() => new Float32Array(light.length)) as ColourPlanes
  for (let pixel = 0; pixel < light.length; pixel++) {
    const x = pixel % width
    const y = (pixel - x) / width
    const care = rise(0.35, 0.6, fine[pixel])
    const shift = Math.round((shake[pixel] - 0.5) * 9 * unit * (1 - care))
    const from =
      Math.min(height - 1, Math.max(0, y + shift)) * width + Math.min(width - 1, Math.max(0, x - shift))
    const rim = Math.min(x, y, width - 1 - x, height - 1 - y) / width
    const stroke = strokes[pixel] - 0.5
    // Two strokes are darker than one.
    const layers = 0.8 + 0.3 * rise(-0.06, 0.06, stroke) * (1 - care * 0.7) + 0.1 * care
    // Around a figure colour may spill onto the paper, at no more than 0.8 of its strength.
    const room = Math.max(figure[pixel], rise(0.1, 0.16, around[pixel] + stroke * 0.5) * 0.8)
    // At a middling stroke colour begins 5% of the width from the edge and is full at 6.2%; other
    // strokes start earlier or later. Care overrides this, so a face near the edge is not cut off.
    const cover = Math.max(care, rise(0, 0.012, rim - 0.05 + stroke * 0.11)) * room
    // This leaves 0 only above a fineness of 0.72, where care is 1 and nothing is shifted, so
    // photo and flat colour meet on the same pixel.
    const own = rise(0.72, 0.98, fine[pixel]) * 0.7
    const line = lines[from] * (0.9 - 0.25 * care) * Math.max(figure[pixel], 0.5)
    for (let channel = 0; channel < 3; channel++) {
      const flat = colours[channel][from]
      // Ink is at most 1, so a higher power darkens it: 0.5 becomes 0.57 with 0.8 layers and 0.47
      // with 1.1.
      const ink = Math.min(1, 0.06 + (flat + (raw[channel][pixel] - flat) * own) * 0.97) ** layers
      const colour = PAPER[channel] + (PAPER[channel] * ink - PAPER[channel]) * cover
      sheet[channel][pixel] = colour + (INK[channel] - colour) * line
    }
  }
  return joinColours(sheet, width)
}
