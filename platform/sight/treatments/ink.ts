import { blurPlane } from '../plane/blurPlane'
import { type ColourPlanes, joinColours, readLight, splitColours } from '../plane/colourPlanes'
import { combGrain } from '../plane/combGrain'
import { createGrain } from '../plane/createGrain'
import { drawContours, softenPlane } from '../plane/drawContours'
import { findFlow } from '../plane/findFlow'
import { flattenColours } from '../plane/flattenColours'
import { measureContrast } from '../plane/measureFaces'
import { paintShapes } from '../plane/paintShapes'
import { resizePlane } from '../plane/resizePlane'
import { rise } from '../plane/rise'
import type { Treatment } from './Treatment'

const PAPER = [0.957, 0.94, 0.895]
const INK = [0.11, 0.125, 0.15]
/** The tones at which a darker wash begins, and how much ink each of them has. */
const WASHES = [
  [0.74, 0.12],
  [0.56, 0.2],
  [0.38, 0.26],
  [0.2, 0.3],
]
/** How much of a colour is left in the ink: on people, and behind them. */
const [FAINT, TINT] = [0.22, 0.6]
/** People are lighter on paper than in a photo, and ink gathers where their washes end. */
const [LIGHTER, DRIED] = [1.13, 0.6]
/** How far washes of hair and cloth run into each other, in a picture whose long side is 1024, and how much. */
const [WET, RUN] = [7, 0.6]
/** How much the bristles of a brush show where it follows hair and folds. */
const BRISTLES = 1.1
/** From which share of its light on skin is bare paper, and how much ink dark skin has for its own tone. */
const [SUNLIT, OWN] = [0.98, 1.1]
/** How small the features are that stay in the washes of a face, and how much of the borders between these melts away. */
const [FEATURES, MELTED] = [2.4, 0.85]
/** How much darker than in the photo eyes and lips are drawn at least. */
const CLEAR = 0.8

/** Ink on rice paper: a few washes that end in wet edges, brush lines around what is dark, and open paper for light. */
export const ink: Treatment = (photo, seen) => {
  const { width, height } = photo
  const { fine } = seen
  const unit = Math.max(width, height) / 1024
  const split = splitColours(photo)
  const raw = readLight(split)
  const calm = flattenColours(split, width, Math.round(4 * unit), 0.003, 2)
  const own = readLight(calm)
  const light = leaveOpen(own, fine)
  const [pool, bloom, tooth] = [30, 8, 1].map((size, seed) =>
    createGrain(width, height, Math.round(size * unit), seed + 1),
  )
  const flow = findFlow(light, width, 3)
  const brush = { width: 2.4 * unit, ink: 16, least: 0.16, sharpness: 2.6, length: Math.round(12 * unit) }
  const lines = drawContours(light, width, flow, brush)
  // Glasses are finer than any wash.
  const thin = drawContours(raw, width, flow, {
    ...brush,
    width: 1.1 * unit,
    length: 5,
  })
  const soft = softenPlane(light, width, 1.6 * unit)
  const { colours, half, ...face } = paintShapes(photo, seen)
  const [skin, lit] = [face.skin, face.lit].map(plane => resizePlane(plane, half, photo))
  const [washed] = flattenColours([raw, raw, raw], width, Math.round(FEATURES * unit), 0.0012)
  // On a face shade has no border: few flat tones would be patches that cover eyes and lips.
  const flat = softenPlane(readLight(colours), width, 0.7 * unit).map(
    (value, pixel) => value + (washed[pixel] - value) * MELTED * rise(0.4, 0.58, fine[pixel]),
  )
  const around = blurPlane(flat, width, Math.round(2.4 * unit))
  // In haze features are faint.
  const clear = Math.max(CLEAR, 1 / measureContrast(own, fine) - 1)
  const near = blurPlane(flat, width, Math.round(14 * unit))
  const { strands, clarity } = combGrain(photo, own, unit)
  // In hair and cloth one wash runs into the next.
  const wet = softenPlane(flat, width, WET * unit)
  // Nobody in white gets lost on white paper.
  const shape = fine.map(value => rise(0.04, 0.2, value))
  const border = blurPlane(shape, width, Math.max(1, Math.round(2 * unit)))
  const result = PAPER.map(() => new Float32Array(light.length)) as ColourPlanes
  for (let pixel = 0; pixel < light.length; pixel++) {
    const x = pixel % width
    const y = (pixel - x) / width
    const person = shape[pixel]
    const care = rise(0.3, 0.6, fine[pixel])
    const [far, stray] = [pool[pixel] - 0.5, bloom[pixel] - 0.5]
    // Water carries ink a little over every edge.
    const free = (1 - Math.max(care, person * 0.88)) * 7 * unit
    const fromX = Math.min(width - 1, Math.max(0, Math.round(x + stray * free)))
    const fromY = Math.min(height - 1, Math.max(0, Math.round(y + far * free)))
    const from = fromY * width + fromX
    const tone = soft[from] + far * 0.07
    let wash = 0
    for (const [level, amount] of WASHES) {
      const cover = rise(level + 0.05, level - 0.05, tone)
      wash += amount * cover * (0.9 + 0.9 * cover * (1 - cover) + far * 0.24)
    }
    // A face is the paper itself, with a wash where shade falls on it.
    const shade = Math.max(0, SUNLIT - flat[from] / lit[from]) + (1 - lit[from]) ** 1.5 * OWN
    const cloth = Math.max(0, 1 - (flat[from] + (wet[from] - flat[from]) * RUN) * LIGHTER)
    const bristle = (strands[pixel] - 0.5) * BRISTLES * rise(0.3, 0.65, clarity[pixel]) * (1 - care)
    const body =
      (cloth * (1 + bristle) + (shade - cloth) * skin[from]) * (1 + far * 0.5 * (1 - care * 0.6)) +
      Math.max(0, around[from] - flat[from]) * DRIED * (1 - care * 0.7) +
      Math.max(0, near[from] - flat[from]) * clear * rise(0.65, 0.9, fine[pixel])
    wash += (body - wash) * person
    const dry = 1 - rise(0.55, 1, tooth[pixel]) * (0.5 - 0.3 * person)
    const rim = rise(0.3, 0.12, Math.abs(border[pixel] - 0.5)) * rise(-0.35, 0.3, far) * 0.75
    const drawn = Math.max(lines[from] * 0.8 * (1 - care * 0.7), rim) * dry
    const line = Math.max(drawn, thin[pixel] * care * 0.7)
    const cover = Math.min(0.96, Math.max(wash, line, wash * 0.6 + line * 0.7))
    const tint = (TINT + (FAINT - TINT) * person) * (1 - rim)
    for (let channel = 0; channel < 3; channel++) {
      const paper = PAPER[channel] * (1 + (tooth[pixel] - 0.5) * 0.025)
      const colour = INK[channel] + (calm[channel][from] - own[from]) * tint
      result[channel][pixel] = paper + (colour - paper) * cover
    }
  }
  return joinColours(result, width)
}

/** How light the middle tone of a sheet is at least, how far a dark photo is lifted to it, and its deepest ink. */
const [OPEN, MOST_LIFT, DEEP] = [0.72, 0.42, 0.1]

/** Most of the sheet stays paper, even where a photo is dark. People stay as light or dark as they are. */
function leaveOpen(light: Float32Array, fine: Float32Array): Float32Array {
  const tones = light.filter((_, pixel) => pixel % 31 === 0 && fine[pixel] < 0.1).sort()
  const at = (share: number) => Math.max(0.02, tones[Math.floor(tones.length * share)] ?? OPEN)
  const lift = Math.min(1, Math.max(MOST_LIFT, Math.log(OPEN) / Math.log(Math.min(0.98, at(0.5)))))
  const lowest = Math.min(OPEN - 0.1, at(0.04) ** lift)
  return light.map((value, pixel) => {
    const ground = rise(0.2, 0.05, fine[pixel])
    if (!ground) return value
    const lifted = Math.max(0, value) ** lift
    const tone = lifted < OPEN ? DEEP + ((lifted - lowest) * (OPEN - DEEP)) / (OPEN - lowest) : lifted
    return value + (tone - value) * ground
  })
}
