import { blurPlane } from '../plane/blurPlane'
import { type ColourPlanes, joinColours, readLight, splitColours } from '../plane/colourPlanes'
import { createGrain } from '../plane/createGrain'
import { drawContours, softenPlane } from '../plane/drawContours'
import { findFlow } from '../plane/findFlow'
import { flattenColours } from '../plane/flattenColours'
import { measureContrast } from '../plane/measureFaces'
import { paintSkin } from '../plane/paintSkin'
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
/** Light skin needs less ink than its tone says: much of a face is paper. Dark skin stays dark. */
const BARE = 0.27
/** How much of a colour is left in the ink. */
const TINT = 0.3

/** Ink on rice paper: a few washes that end in wet edges, brush lines around what is dark, and open paper for light. */
export const ink: Treatment = (photo, { fine }) => {
  const { width, height } = photo
  const unit = Math.max(width, height) / 1024
  const raw = splitColours(photo)
  const calm = flattenColours(raw, width, Math.round(4 * unit), 0.003, 2)
  const own = readLight(calm)
  const light = leaveOpen(own, fine)
  const [pool, bloom, tooth] = [30, 8, 1].map((size, seed) =>
    createGrain(width, height, Math.round(size * unit), seed + 1),
  )
  const flow = findFlow(light, width, 3)
  const brush = { width: 2.4 * unit, ink: 16, least: 0.16, sharpness: 2.6, length: Math.round(12 * unit) }
  const lines = drawContours(light, width, flow, brush)
  const features = drawContours(readLight(raw), width, flow, { ...brush, width: 1.1 * unit, length: 5 })
  const soft = softenPlane(light, width, 1.6 * unit)
  const skin = paintSkin(calm, width, fine, 2 * unit)
  const bare = readLight(skin.colours)
  // In haze features are faint.
  const clearer = 1 / measureContrast(light, fine)
  const around = blurPlane(readLight(raw), width, Math.round(18 * unit))
  const clear = softenPlane(readLight(raw), width, 0.8 * unit)
  // Nobody in white gets lost on white paper.
  const shape = fine.map(value => rise(0.04, 0.2, value))
  const border = blurPlane(shape, width, Math.max(1, Math.round(2 * unit)))
  const result = PAPER.map(() => new Float32Array(light.length)) as ColourPlanes
  for (let pixel = 0; pixel < light.length; pixel++) {
    const x = pixel % width
    const y = (pixel - x) / width
    const care = rise(0.3, 0.6, fine[pixel])
    const [far, near] = [pool[pixel] - 0.5, bloom[pixel] - 0.5]
    // Water carries ink a little over every edge.
    const free = (1 - care) * 7 * unit
    const fromX = Math.min(width - 1, Math.max(0, Math.round(x + near * free)))
    const fromY = Math.min(height - 1, Math.max(0, Math.round(y + far * free)))
    const from = fromY * width + fromX
    const drawn = soft[from] + (clear[from] - soft[from]) * care + far * 0.07 * (1 - care)
    const mark =
      1 + (Math.min(1.06, clear[pixel] / around[pixel]) ** clearer - 1) * rise(0.7, 0.95, fine[pixel])
    const tone =
      drawn +
      (Math.min(0.9, bare[pixel] * (1.05 + BARE * rise(0.42, 0.68, bare[pixel]))) * mark +
        far * 0.05 -
        drawn) *
        skin.share[pixel]
    let wash = 0
    for (const [level, amount] of WASHES) {
      const cover = rise(level + 0.05, level - 0.05, tone)
      wash += amount * cover * (0.9 + 0.9 * cover * (1 - cover) + far * 0.24 * (1 - care))
    }
    // Skin is as dark as it is, not as a wash.
    wash += (Math.min(1, 1.03 - tone) - wash) * Math.max(care, skin.share[pixel])
    const dry = 1 - rise(0.55, 1, tooth[pixel]) * 0.5
    const rim = rise(0.3, 0.12, Math.abs(border[from] - 0.5)) * rise(-0.35, 0.3, far) * 0.75
    const line = Math.max(Math.max(lines[from] * 0.8, rim) * dry, features[pixel] * care * 0.8)
    const cover = Math.min(0.96, Math.max(wash, line, wash * 0.6 + line * 0.7))
    for (let channel = 0; channel < 3; channel++) {
      const paper = PAPER[channel] * (1 + (tooth[pixel] - 0.5) * 0.025)
      const colour = INK[channel] + (calm[channel][from] - own[from]) * TINT * (2 - care)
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
