/*
 * Turns a photo into graphite on paper, working from its light alone. Grain smeared along two
 * direction fields becomes two layers of hatching; turnToHand bends the first field towards a
 * fixed slant where shapes are unclear. In the pixel loop the tone decides how much of both layers
 * shows, fine places swap part of it for smooth shading, and contours are laid in. The resulting
 * ink then darkens the three channels of the paper.
 */
import { blurPlane } from '../plane/blurPlane'
import { type ColourPlanes, joinColours, readLight, splitColours } from '../plane/colourPlanes'
import { createGrain } from '../plane/createGrain'
import { drawContours } from '../plane/drawContours'
import { type Flow, findFlow, smearPlane } from '../plane/findFlow'
import { flattenColours } from '../plane/flattenColours'
import { rise } from '../plane/rise'
import type { Treatment } from './Treatment'

const PAPER = [0.965, 0.95, 0.915]
/**
 * The share of the paper's red, green and blue that full ink takes away: 0.86 leaves 14 percent of
 * the red.
 */
const GRAPHITE = [0.86, 0.85, 0.82]
/** The direction of a right hand's hatching. */
const HAND = -Math.PI / 3.6

/** Graphite: two layers of hatching, careful shading on faces, and outlines; the ground is only hinted at. */
export const pencil: Treatment = (photo, { figure, fine }) => {
  const { width, height } = photo
  const light = readLight(splitColours(photo))
  const hatching = turnToHand(findFlow(light, width, 6), figure)
  const crossing = {
    across: hatching.across.map((value, pixel) => value * 0.5 - hatching.down[pixel] * 0.87),
    down: hatching.down.map((value, pixel) => value * 0.87 + hatching.across[pixel] * 0.5),
  }
  const first = smearPlane(createGrain(width, height, 0, 4), hatching, width, 13)
  const second = smearPlane(createGrain(width, height, 0, 5), crossing, width, 11)
  const [tooth, edges] = [createGrain(width, height, 0, 6), createGrain(width, height, 30, 8)]
  const flow = findFlow(light, width, 2)
  const thin = drawContours(light, width, flow, { width: 1, ink: 26, least: 0.1, sharpness: 3.2, length: 7 })
  const bold = drawContours(light, width, flow, {
    width: 2.4,
    ink: 15,
    least: 0.12,
    sharpness: 3,
    length: 12,
  })
  // The flattening takes three colour planes, so light goes in three times and the first result is
  // enough.
  const [tones] = flattenColours([light, light, light], width, 4, 0.002)
  const around = blurPlane(figure, width, Math.round(width / 20))
  const ink = new Float32Array(light.length)
  for (let pixel = 0; pixel < ink.length; pixel++) {
    const x = pixel % width
    const y = (pixel - x) / width
    const rim = Math.min(x, y, width - 1 - x, height - 1 - y) / width
    const ground = rise(0.05, 0.5, around[pixel] + (edges[pixel] - 0.5) * 0.3) * 0.55
    const drawn = Math.max(figure[pixel], ground) * rise(0, 0.09, rim + (first[pixel] - 0.5) * 0.35)
    // The inner limit matters: a negative tone raised to 0.85 would be NaN. A tone of 1 still
    // gives 0.02, a tone of 0 gives 1.
    const dark = Math.min(1, Math.max(0, 1.02 - Math.max(0, tones[pixel]) ** 0.85))
    const strokes = rise(-0.28, 0.55, dark * 1.25 - 0.42 + (first[pixel] - 0.5) * 1.65)
    // With the grain at 0.5 the first layer sets in at a darkness of about 0.11, this one only at
    // 0.6, so crossed strokes are kept for the shadows.
    const across = rise(-0.1, 0.5, dark * 1.3 - 0.88 + (second[pixel] - 0.5) * 1.65)
    const hatched = strokes * 0.62 * Math.min(1, dark * 2) + across * 0.42
    // Faces are shaded as dark as they are: the paper between strokes would make all skin light.
    const shading = Math.min(1, Math.max(0, 1.1 - tones[pixel] * 1.12))
    const care = rise(0.35, 0.6, fine[pixel]) * (0.6 + 0.25 * rise(0.7, 1, fine[pixel]))
    const shade = hatched + (shading - hatched) * care
    const line = thin[pixel] * (0.55 + 0.4 * fine[pixel])
    const outline = bold[pixel] * 0.75 * (figure[pixel] * 0.7 + 0.3)
    ink[pixel] = Math.min(1, Math.max(shade, line, outline) * drawn * (0.82 + tooth[pixel] * 0.3))
  }
  const sheet = PAPER.map((paper, channel) =>
    ink.map((value, pixel) => paper * (1 + (tooth[pixel] - 0.5) * 0.02) * (1 - value * GRAPHITE[channel])),
  )
  return joinColours(sheet as ColourPlanes, width)
}

/** Strokes follow clear shapes and keep the hand's own direction elsewhere. */
function turnToHand(flow: Flow, figure: Float32Array): Pick<Flow, 'across' | 'down'> {
  const across = new Float32Array(figure.length)
  const down = new Float32Array(figure.length)
  for (let pixel = 0; pixel < figure.length; pixel++) {
    // Outside the figure the share stays at 0.2 or less, so the background keeps close to the
    // hand's slant.
    const share = rise(0.35, 0.8, flow.clarity[pixel]) * Math.min(1, figure[pixel] + 0.2)
    const difference = Math.atan2(flow.down[pixel], flow.across[pixel]) - HAND
    // A stroke has no front or back, so directions half a turn apart are the same. A difference of
    // 170 degrees counts as -10, and the stroke turns the short way.
    const angle = HAND + (difference - Math.PI * Math.round(difference / Math.PI)) * share
    across[pixel] = Math.cos(angle)
    down[pixel] = Math.sin(angle)
  }
  return { across, down }
}
