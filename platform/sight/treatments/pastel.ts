/*
 * Draws a photo as chalk on toned paper. Whole planes are prepared first: colours flattened
 * coarsely and finely, two slanted grains as strokes, the tooth of the paper and cleaned contours.
 * One loop over the pixels then works out how much chalk covers the paper and mixes paper, chalk
 * and line from that. The plane of fine places acts there as care, which calms the strokes and
 * keeps the chalk up to the rim.
 */
import { blurPlane } from '../plane/blurPlane'
import { type ColourPlanes, joinColours, readLight, strengthen } from '../plane/colourPlanes'
import { createGrain } from '../plane/createGrain'
import { drawContours } from '../plane/drawContours'
import { dropSpecks } from '../plane/dropSpecks'
import { findFlow } from '../plane/findFlow'
import { flattenColours } from '../plane/flattenColours'
import { mixShapes } from '../plane/paintShapes'
import { rise } from '../plane/rise'
import { slantGrain } from '../plane/slantGrain'
import type { Treatment } from './Treatment'

const PAPER = [0.8, 0.735, 0.665]
/** The direction in which a broad chalk is drawn over the sheet. */
const HAND = -Math.PI / 3.4
/** How much of the surfaces is rubbed into planes of one tone each. */
const PLANES = 0.55
/**
 * Given for a picture whose longer side is 1024 pixels, and scaled by unit before use.
 */
const LEAST_LINE = 80

/** Chalk on toned paper: rubbed in on faces, in broad strokes elsewhere, with the paper showing through at the edges. */
export const pastel: Treatment = (photo, seen) => {
  const { width, height } = photo
  const { figure, fine } = seen
  // Lengths scale with the picture: at 2048 pixels unit is 2, and strokes of length 50 are drawn
  // 100 long.
  const unit = Math.max(width, height) / 1024
  const raw = mixShapes(photo, seen, PLANES)
  const flatten = (radius: number) =>
    flattenColours(raw, width, Math.max(1, Math.round(radius * unit)), 0.002, 2)
  const [calm, careful] = [strengthen(flatten(7), 1.25), strengthen(flatten(2), 1.15)]
  const draw = (length: number, thickness: number, seed: number) =>
    slantGrain(width, height, { angle: HAND, length: length * unit, thickness: thickness * unit, seed })
  const [strokes, bands] = [draw(50, 1.8, 4), draw(130, 13, 5)]
  const tooth = createGrain(width, height, 0, 6)
  const soft = blurPlane(tooth, width, 1)
  const light = readLight(calm)
  const pen = { width: 2 * unit, ink: 16, least: 0.13, sharpness: 3, length: Math.round(10 * unit) }
  const contours = drawContours(light, width, findFlow(light, width, 3), pen)
  const lines = dropSpecks(contours, width, { from: 0.1, least: LEAST_LINE * unit, keep: fine })
  const around = blurPlane(figure, width, Math.round(width / 9))
  const sheet = PAPER.map(() => new Float32Array(light.length)) as ColourPlanes
  for (let pixel = 0; pixel < light.length; pixel++) {
    const x = pixel % width
    const y = (pixel - x) / width
    const [stroke, band] = [strokes[pixel] - 0.5, bands[pixel] - 0.5]
    const care = rise(0.35, 0.6, fine[pixel])
    const rim = Math.min(x, y, width - 1 - x, height - 1 - y) / width
    // The chalk gives out near the rim, and the bands keep that border from running straight: a
    // band of 0.3 moves it by 0.027 of the width.
    const edge = rise(0, 0.08, rim + band * 0.09 + stroke * 0.03)
    const ground = 0.5 + 0.45 * rise(0.05, 0.5, around[pixel])
    // Far surroundings get a pressure of 0.5, places near people up to 0.95 and people themselves
    // 1.02, before the rim takes its share.
    const pressure = (ground + (1.02 - ground) * figure[pixel]) * Math.max(edge, care)
    // Chalk stays on what stands out of the paper first.
    const grain = (soft[pixel] - 0.5) * 1.1 + (tooth[pixel] - 0.5) * 0.3
    const free = 1 - care * 0.8
    // Grain can push the sum below 0 or above 1; without the limits the mix below would overshoot
    // paper or chalk.
    const cover = Math.min(1, Math.max(0, pressure + (grain * 0.5 + band * 0.2 + stroke * 0.24) * free))
    const shade = 1 + (stroke * 0.16 + band * 0.14) * free
    const line = lines[pixel] * 0.42 * Math.max(edge, care)
    for (let channel = 0; channel < 3; channel++) {
      const flat = calm[channel][pixel]
      const own = flat + (careful[channel][pixel] - flat) * rise(0.4, 0.8, fine[pixel])
      // Chalk is never quite black.
      const chalk = (0.07 + own * 0.94) * shade
      const paper = PAPER[channel] * (1 + (tooth[pixel] - 0.5) * 0.05)
      sheet[channel][pixel] = (paper + (chalk - paper) * cover) * (1 - line)
    }
  }
  return joinColours(sheet, width)
}
