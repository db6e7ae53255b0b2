/*
 * Paints a photo as washes on white paper. Flattened colours are cut into seven tones, and layOut
 * decides from the figure, the fine places and two grains where there is paint at all. The loop
 * reads colour, tone and line from a slightly displaced place, turns them into pigment of a
 * certain density, and fades the result into bare paper by that layout. Fine places damp the
 * displacement and the grain, so details hold their place.
 */
import { blurPlane } from '../plane/blurPlane'
import { type ColourPlanes, joinColours, readLight, strengthen } from '../plane/colourPlanes'
import { createGrain } from '../plane/createGrain'
import { drawContours, softenPlane } from '../plane/drawContours'
import { dropSpecks } from '../plane/dropSpecks'
import { findFlow } from '../plane/findFlow'
import { flattenColours } from '../plane/flattenColours'
import { mixShapes } from '../plane/paintShapes'
import { rise } from '../plane/rise'
import type { Treatment } from './Treatment'

const PAPER = [0.985, 0.975, 0.95]
/** Washes lie over each other in so many tones. */
const TONES = 7
/** How much darker pigment dries along the edge of a wash. */
const DRIED = 1.5
/** From this tone on the paper itself is the light. */
const [PALE, WHITE] = [0.8, 0.97]
/** How much of the surfaces is one wash each. */
const PLANES = 0.6
const LEAST_LINE = 70

/** Transparent washes with dried edges that leave the sheet white around people; a pencil holds them together. */
export const watercolour: Treatment = (photo, seen) => {
  const { width, height } = photo
  const { figure, fine } = seen
  const unit = Math.max(width, height) / 1024
  const raw = mixShapes(photo, seen, PLANES)
  const calm = flattenColours(raw, width, Math.max(2, Math.round(5 * unit)), 0.0024, 2)
  const careful = flattenColours(raw, width, Math.max(1, Math.round(2 * unit)), 0.0012)
  const washes = strengthen(calm, 1.3)
  const faces = strengthen(careful, 1.15)
  // Softened before it is cut into tones: otherwise noise around a threshold would break the edges
  // of the washes into specks.
  const light = softenPlane(readLight(washes), width, 1.4 * unit)
  const tones = light.map(stepTone)
  const around = blurPlane(tones, width, Math.max(1, Math.round(2.4 * unit)))
  const pen = { width: 1.5 * unit, ink: 20, least: 0.13, sharpness: 3, length: Math.round(8 * unit) }
  const contours = drawContours(readLight(calm), width, findFlow(light, width, 3), pen)
  const lines = dropSpecks(contours, width, { from: 0.12, least: LEAST_LINE * unit, keep: fine })
  const [pools, blooms, tooth] = [26, 8, 1].map((size, seed) =>
    createGrain(width, height, Math.max(1, Math.round(size * unit)), seed + 1),
  )
  const sheet = layOut({ width, height }, figure, fine, pools, blooms)
  const result = PAPER.map(() => new Float32Array(light.length)) as ColourPlanes
  for (let pixel = 0; pixel < light.length; pixel++) {
    const x = pixel % width
    const y = (pixel - x) / width
    const [pool, bloom, grain] = [pools[pixel] - 0.5, blooms[pixel] - 0.5, tooth[pixel] - 0.5]
    const care = rise(0.35, 0.6, fine[pixel])
    const free = (1 - care) * 4.5 * unit
    const fromX = Math.min(width - 1, Math.max(0, Math.round(x + bloom * free)))
    const fromY = Math.min(height - 1, Math.max(0, Math.round(y + pool * free)))
    // Colour, tone and lines are read from this one place, so they wander together. At unit 1 and
    // without care a bloom of 0.4 moves it 2 columns.
    const from = fromY * width + fromX
    const step = 1 + (tones[from] / Math.max(0.04, light[from]) - 1) * (0.7 - 0.35 * care)
    // Where the surroundings are lighter, the place is on the dark side of an edge: 0.6 around a
    // tone of 0.5 adds 0.15 to the density where there is no care.
    const dried = Math.max(0, around[from] - tones[from]) * DRIED * (1 - 0.5 * care)
    const density = 1 + (pool * 0.42 + bloom * 0.2) * (1 - care) + grain * 0.16 + dried
    const open = rise(PALE, WHITE, tones[from]) * (1 - care)
    const wash = sheet[pixel]
    // Pigment gathers where a wash ends.
    const rim = 1 + 1.3 * wash * (1 - wash)
    const line = 1 - lines[from] * (0.34 + 0.2 * fine[pixel]) * wash
    // Density is an exponent on values up to 1, so more of it darkens: 0.5 to the power of 1.5
    // gives 0.35. The floor of 0.02 keeps some light in the darkest wash.
    for (let channel = 0; channel < 3; channel++) {
      const flat = washes[channel][from] * step
      const own = flat + (faces[channel][from] - flat) * rise(0.55, 0.9, fine[pixel]) * 0.75
      const pigment = Math.min(1, Math.max(0.02, 0.09 + own * 0.93)) ** (density * rim)
      const paper = PAPER[channel] * (1 - grain * 0.03)
      const colour = paper * (pigment + (1 - pigment) * open)
      result[channel][pixel] = (paper + (colour - paper) * wash) * line
    }
  }
  return joinColours(result, width)
}

/** Where on the sheet there is paint: on people, and loosely around them, but not up to its edge. */
function layOut(
  { width, height }: { width: number; height: number },
  figure: Float32Array,
  fine: Float32Array,
  pools: Float32Array,
  blooms: Float32Array,
): Float32Array {
  const around = blurPlane(figure, width, Math.round(width / 14))
  const near = blurPlane(
    fine.map(value => (value > 0.3 ? 1 : 0)),
    width,
    Math.round(width / 14),
  )
  // Two limits are multiplied: the margin of the sheet, which the figure may cross near fine
  // places, and the figure with its loose ground, which reaches 0.9 at most.
  return figure.map((value, pixel) => {
    const x = pixel % width
    const y = (pixel - x) / width
    const [pool, bloom] = [pools[pixel] - 0.5, blooms[pixel] - 0.5]
    const rim = Math.min(x, y, width - 1 - x, height - 1 - y) / width
    // Without grain the outer 0.036 of the width stays dry and paint is full from 0.06: 36 and 60
    // pixels at a width of 1000.
    const sheet = rise(0, 0.024, rim - 0.036 + pool * 0.062 + bloom * 0.022)
    // No drops far from everybody.
    const stray = (pool * 0.35 + bloom * 0.12) * Math.min(1, around[pixel] * 4)
    const ground = rise(0.12, 0.25, around[pixel] + stray) * 0.9
    return Math.max(sheet, rise(0.04, 0.2, near[pixel]) * value) * Math.max(value, ground)
  })
}

/**
 * Cuts light into steps of a seventh with soft passages: 0.55 is 3.85 steps and becomes 4/7.
 * Negative light counts as 0, while light above 1 is not limited.
 */
function stepTone(light: number): number {
  const place = Math.max(0, light) * TONES
  const level = Math.floor(place)
  return (level + rise(0.3, 0.7, place - level)) / TONES
}
