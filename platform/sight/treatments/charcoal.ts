import { blurPlane } from '../plane/blurPlane'
import { type ColourPlanes, joinColours, readLight, splitColours } from '../plane/colourPlanes'
import { createGrain } from '../plane/createGrain'
import { drawContours } from '../plane/drawContours'
import { findFlow } from '../plane/findFlow'
import { flattenColours } from '../plane/flattenColours'
import { rise } from '../plane/rise'
import { slantGrain } from '../plane/slantGrain'
import type { Treatment } from './Treatment'

const PAPER = [0.83, 0.775, 0.69]
const COAL = [0.085, 0.08, 0.085]
const CHALK = [0.975, 0.96, 0.93]
/** The direction in which a broad stick is drawn over the sheet. */
const HAND = -Math.PI / 3.4

const SMUDGED = 0.62

/** Charcoal and white chalk on toned paper: smudged faces, broad strokes on clothes, and a dark wall on one side. */
export const charcoal: Treatment = (photo, { figure, fine }) => {
  const { width, height } = photo
  const unit = Math.max(width, height) / 1024
  const light = readLight(splitColours(photo))
  const [calm] = flattenColours([light, light, light], width, Math.round(4 * unit), 0.002)
  const tones = spreadTones(calm, light, figure, fine)
  const draw = (length: number, thickness: number, seed: number) =>
    slantGrain(width, height, { angle: HAND, length: length * unit, thickness: thickness * unit, seed })
  const [strokes, bands] = [draw(44, 1.3, 4), draw(120, 12, 5)]
  const [tooth, wide] = [
    createGrain(width, height, 0, 6),
    createGrain(width, height, Math.round(40 * unit), 7),
  ]
  const soft = blurPlane(tooth, width, 1)
  const flow = findFlow(light, width, 3)
  const lines = drawContours(calm, width, flow, {
    width: 2.2 * unit,
    ink: 17,
    least: 0.12,
    sharpness: 3,
    length: 12,
  })
  const thin = drawContours(light, width, flow, {
    width: 1.1 * unit,
    ink: 24,
    least: 0.14,
    sharpness: 3,
    length: 6,
  })
  const around = blurPlane(figure, width, Math.round(width / 9))
  const sheet = PAPER.map(() => new Float32Array(light.length)) as ColourPlanes
  for (let pixel = 0; pixel < light.length; pixel++) {
    const x = pixel % width
    const y = (pixel - x) / width
    const [stroke, band] = [(strokes[pixel] - 0.5) * 0.36, (bands[pixel] - 0.5) * 0.7]
    // Faces are smudged with a finger, and drawn all the same.
    const care = rise(0.3, 0.6, fine[pixel]) * SMUDGED
    const rim = Math.min(x, y, width - 1 - x, height - 1 - y) / width
    const sheetEdge = rise(0, 0.07, rim + band * 0.12 + stroke * 0.05)
    // The wall is dark where the face is light.
    const side = rise(0.75, 0.1, x / width + (wide[pixel] - 0.5) * 0.25)
    const wall = around[pixel] * (0.3 + 0.85 * side) * (0.75 + band * 1.6) + stroke * 0.3 - 0.06
    const body = 1 - tones[pixel] + (stroke * 0.9 + band * 0.5) * (1 - care) * 0.55
    const shade = wall + (body - wall) * figure[pixel]
    // Charcoal stays on what stands out of the paper first.
    const grain = (soft[pixel] - 0.5) * 1.1 + (tooth[pixel] - 0.5) * 0.35
    const pressure = Math.min(1, Math.max(0, shade))
    const coal = Math.min(
      1,
      Math.max(0, pressure + grain * (0.75 - 0.45 * care) * Math.sqrt(pressure) * (1.15 - pressure)),
    )
    const drawn = Math.max(
      coal,
      lines[pixel] * 0.85 * figure[pixel],
      thin[pixel] * (0.2 + 0.6 * fine[pixel]) * figure[pixel],
    )
    const dark = drawn * Math.max(sheetEdge, care) * 0.96
    const chalk = rise(0.74, 1.04, tones[pixel] + grain * 0.22) * figure[pixel] * 0.85 * (1 - dark)
    for (let channel = 0; channel < 3; channel++) {
      const paper = PAPER[channel] * (1 + (tooth[pixel] - 0.5) * 0.05)
      const lit = paper + (CHALK[channel] - paper) * chalk
      sheet[channel][pixel] = lit + (COAL[channel] - lit) * dark
    }
  }
  return joinColours(sheet, width)
}

/** Uses all that charcoal can do between paper and black: faces in even light would be one grey. */
function spreadTones(calm: Float32Array, light: Float32Array, figure: Float32Array, fine: Float32Array) {
  const collect = (plane: Float32Array, least: number) =>
    calm.filter((_, pixel) => pixel % 11 === 0 && plane[pixel] > least).sort()
  const [own, face] = [collect(figure, 0.9), collect(fine, 0.5)]
  const at = (tones: Float32Array, share: number) => tones[Math.floor(tones.length * share)] ?? share
  // A coat says nothing of the light on a face.
  const bright = at(face.length ? face : own, 0.97)
  const [low, high] = [Math.min(0.2, at(own, 0.03)), Math.min(0.9, Math.max(0.76, bright))]
  return calm.map((value, pixel) => {
    const clear = value + (light[pixel] - value) * rise(0.4, 0.9, fine[pixel]) * 0.7
    const tone = Math.min(1.05, Math.max(0, (clear - low) / (high - low)))
    return tone * 0.9 + clear * 0.1
  })
}
