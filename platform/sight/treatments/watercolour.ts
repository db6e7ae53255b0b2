import { blurPlane } from '../plane/blurPlane'
import { type ColourPlanes, joinColours, readLight, splitColours, strengthen } from '../plane/colourPlanes'
import { createGrain } from '../plane/createGrain'
import { drawContours } from '../plane/drawContours'
import { findFlow } from '../plane/findFlow'
import { flattenColours } from '../plane/flattenColours'
import { rise } from '../plane/rise'
import type { Treatment } from './Treatment'

const PAPER = [0.985, 0.975, 0.95]

/** Wet washes that leave the sheet white around people; fine pencil lines hold them together. */
export const watercolour: Treatment = (photo, { figure, fine }) => {
  const { width, height } = photo
  const raw = splitColours(photo)
  const light = readLight(raw)
  const washes = strengthen(flattenColours(raw, width, 6, 0.0012, 3), 1.35)
  const careful = flattenColours(raw, width, 3, 0.0015)
  const colours = washes.map((plane, channel) =>
    plane.map((value, pixel) => value + (careful[channel][pixel] - value) * rise(0.45, 0.95, fine[pixel])),
  ) as ColourPlanes
  const pen = { width: 1.1, ink: 22, least: 0.12, sharpness: 3, length: 5 }
  const lines = drawContours(light, width, findFlow(light, width, 3), pen)
  const [pools, blooms, tooth] = [26, 9, 1].map((size, seed) => createGrain(width, height, size, seed + 1))
  const around = blurPlane(figure, width, Math.round(width / 14))
  const near = blurPlane(
    fine.map(value => (value > 0.3 ? 1 : 0)),
    width,
    Math.round(width / 14),
  )
  const soft = colours.map(plane => blurPlane(plane, width, 5))
  const result = colours.map(plane => new Float32Array(plane.length)) as ColourPlanes
  for (let pixel = 0; pixel < figure.length; pixel++) {
    const x = pixel % width
    const y = (pixel - x) / width
    const [pool, bloom, grain] = [pools[pixel] - 0.5, blooms[pixel] - 0.5, tooth[pixel] - 0.5]
    const freedom = 1 - Math.min(1, fine[pixel] * 1.6)
    const fromX = Math.min(width - 1, Math.max(0, Math.round(x + bloom * 9 * freedom)))
    const fromY = Math.min(height - 1, Math.max(0, Math.round(y + pool * 9 * freedom)))
    const from = fromY * width + fromX
    const rim = Math.min(x, y, width - 1 - x, height - 1 - y) / width
    const sheet = rise(0, 0.05, rim - 0.035 + pool * 0.05 + bloom * 0.025)
    const ground = rise(0.12, 0.3, around[pixel] + pool * 0.35 + bloom * 0.12) * 0.85
    const wash =
      Math.max(sheet, rise(0.04, 0.2, near[pixel]) * figure[pixel]) * Math.max(figure[pixel], ground)
    const edge = Math.abs(colours[1][from] - soft[1][from]) + Math.abs(colours[0][from] - soft[0][from])
    const loose = 1 + pool * 0.45 * freedom + bloom * 0.35 * freedom + edge * 1.5
    // Pigment gathers where a wash ends.
    const density = loose * (1 + grain * 0.22) * (figure[pixel] * 0.2 + 0.8) * (1 + 1.2 * wash * (1 - wash))
    const line = 1 - lines[pixel] * (0.35 + 0.35 * fine[pixel]) * wash
    for (let channel = 0; channel < 3; channel++) {
      const colour = Math.min(1, Math.max(0.02, 0.06 + colours[channel][from] * 0.97)) ** density
      const paper = PAPER[channel] * (1 - grain * 0.035)
      result[channel][pixel] = (paper + (paper * colour - paper) * wash) * line
    }
  }
  return joinColours(result, width)
}
