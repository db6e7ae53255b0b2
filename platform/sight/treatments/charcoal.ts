import { blurPlane } from '../plane/blurPlane'
import { type ColourPlanes, joinColours, readLight, splitColours } from '../plane/colourPlanes'
import { combGrain } from '../plane/combGrain'
import { createGrain } from '../plane/createGrain'
import { drawContours } from '../plane/drawContours'
import { findFlow } from '../plane/findFlow'
import { flattenColours } from '../plane/flattenColours'
import { paintShapes } from '../plane/paintShapes'
import { resizePlane } from '../plane/resizePlane'
import { rise } from '../plane/rise'
import { slantGrain } from '../plane/slantGrain'
import type { Treatment } from './Treatment'

const PAPER = [0.83, 0.775, 0.69]
const COAL = [0.085, 0.08, 0.085]
const CHALK = [0.975, 0.96, 0.93]
/** The direction in which a broad stick is drawn over the sheet. */
const HAND = -Math.PI / 3.4

/** How much of the soft tones of a photo there is in those of the drawing. */
const SMUDGED = 0.55
/** The same on skin, where a border between two tones would be a scar. */
const SOFT = 0.9
/** Faces are hatched across that, in finer strokes; how much of their shade these are. */
const [ACROSS, HATCHED] = [Math.PI / 5, 0.52]
/** How far the hand keeps its direction on skin. */
const EVEN = 0.6
/** How much of a tone is laid on in strokes: on coats and hair, and on faces, where a finger rubs over them. */
const [OPEN, RUBBED] = [0.62, 0.26]

/** Charcoal and white chalk on toned paper: a few tones in strokes that follow the form, under firm lines. */
export const charcoal: Treatment = (photo, seen) => {
  const { width, height } = photo
  const { figure, fine } = seen
  const unit = Math.max(width, height) / 1024
  const light = readLight(splitColours(photo))
  const { colours, skin, half } = paintShapes(photo, seen)
  const flat = readLight(colours)
  const bare = resizePlane(skin, half, photo)
  const [even] = flattenColours([light, light, light], width, Math.round(5 * unit), 0.004)
  // A finger rubs over the borders of tones.
  const calm = blurPlane(
    flat.map((value, pixel) => value + (even[pixel] - value) * (SMUDGED + (SOFT - SMUDGED) * bare[pixel])),
    width,
    Math.max(1, Math.round(1.6 * unit)),
  ).map((value, pixel) => value + (light[pixel] - value) * rise(0.65, 0.9, fine[pixel]) * 0.4)
  const tones = spreadTones(calm, figure, fine)
  const draw = (length: number, thickness: number, seed: number, angle = HAND) =>
    slantGrain(width, height, { angle, length: length * unit, thickness: thickness * unit, seed })
  const [strokes, bands, hatching] = [draw(44, 1.3, 4), draw(120, 12, 5), draw(34, 1, 9, ACROSS)]
  const [tooth, wide] = [
    createGrain(width, height, 0, 6),
    createGrain(width, height, Math.round(40 * unit), 7),
  ]
  const soft = blurPlane(tooth, width, 1)
  const { strands, clarity } = combGrain(photo, light, unit)
  const flow = findFlow(calm, width, 3)
  const pen = { width: 2.2 * unit, ink: 20, least: 0.12, sharpness: 3, length: Math.round(12 * unit) }
  const lines = drawContours(calm, width, flow, pen)
  const features = drawContours(light, width, flow, { ...pen, width: 1.2 * unit, ink: 24, length: 6 })
  const around = blurPlane(figure, width, Math.round(width / 9))
  const sheet = PAPER.map(() => new Float32Array(light.length)) as ColourPlanes
  for (let pixel = 0; pixel < light.length; pixel++) {
    const x = pixel % width
    const y = (pixel - x) / width
    const [stroke, band] = [(strokes[pixel] - 0.5) * 0.36, (bands[pixel] - 0.5) * 0.7]
    const care = rise(0.3, 0.6, fine[pixel])
    const own = rise(0.65, 0.9, fine[pixel])
    const rim = Math.min(x, y, width - 1 - x, height - 1 - y) / width
    const sheetEdge = rise(0, 0.07, rim + band * 0.12 + stroke * 0.05)
    // The wall is dark where the face is light.
    const side = rise(0.75, 0.1, x / width + (wide[pixel] - 0.5) * 0.25)
    const wall = around[pixel] * (0.3 + 0.85 * side) * (0.75 + band * 1.6) + stroke * 0.3 - 0.06
    // Where nothing has a direction, the hand goes to and fro.
    const follows = rise(0.3, 0.65, clarity[pixel]) * (1 - bare[pixel] * EVEN)
    const mark = stroke * 2.2 + (strands[pixel] - 0.5 - stroke * 2.2) * follows
    const strand = mark * (OPEN + (RUBBED - OPEN) * care) * (1 - own)
    const dark = 1 - tones[pixel]
    // Dark skin is covered already: there the same strokes would be scratches.
    const rubbed = care * bare[pixel] * rise(0.97, 0.78, fine[pixel]) * (1 - 0.55 * dark)
    const hatch = (hatching[pixel] - 0.5) * HATCHED * rubbed
    const body = dark + (strand + hatch) * Math.sqrt(Math.max(0, dark) * 1.4) + band * 0.16 * (1 - care)
    const shade = wall + (body - wall) * figure[pixel]
    // Charcoal stays on what stands out of the paper first.
    const grain = (soft[pixel] - 0.5) * 1.1 + (tooth[pixel] - 0.5) * 0.35
    const pressure = Math.min(1, Math.max(0, shade))
    const coal = Math.min(
      1,
      Math.max(0, pressure + grain * (0.75 - 0.3 * care) * Math.sqrt(pressure) * (1.15 - pressure)),
    )
    const line =
      Math.max(lines[pixel] * 0.9 * (1 - own), features[pixel] * care * (0.75 - own * 0.5)) * figure[pixel]
    const cover = Math.max(coal, line * (0.85 + grain * 0.5)) * Math.max(sheetEdge, care) * 0.96
    const chalk =
      rise(0.78, 1.08, tones[pixel] + grain * 0.3 + strand * 0.5) * figure[pixel] * 0.8 * (1 - cover)
    for (let channel = 0; channel < 3; channel++) {
      const paper = PAPER[channel] * (1 + (tooth[pixel] - 0.5) * 0.05)
      const lit = paper + (CHALK[channel] - paper) * chalk
      sheet[channel][pixel] = lit + (COAL[channel] - lit) * cover
    }
  }
  return joinColours(sheet, width)
}

/** Uses all that charcoal can do between paper and black: faces in even light would be one grey. */
function spreadTones(calm: Float32Array, figure: Float32Array, fine: Float32Array) {
  const collect = (plane: Float32Array, least: number) =>
    calm.filter((_, pixel) => pixel % 11 === 0 && plane[pixel] > least).sort()
  const [own, face] = [collect(figure, 0.9), collect(fine, 0.5)]
  const at = (tones: Float32Array, share: number) => tones[Math.floor(tones.length * share)] ?? share
  // A coat says nothing of the light on a face.
  const bright = at(face.length ? face : own, 0.97)
  const [low, high] = [Math.min(0.2, at(own, 0.03)), Math.min(0.9, Math.max(0.7, bright))]
  return calm.map(value => Math.min(1.05, Math.max(0, (value - low) / (high - low))))
}
