/*
 * Turns a photo into flat areas of colour with few steps of light. A strongly and a gently
 * flattened copy are mixed by `fine`, strengthened and evened on skin; the light of that result is
 * blurred and cut into levels, and its colours are then scaled towards these levels.
 */
import type { Raster } from '../../pictures/kit/Raster'
import type { Seen } from '../Seen'
import { type ColourPlanes, readLight, splitColours, strengthen } from './colourPlanes'
import { softenPlane } from './drawContours'
import { evenSkin } from './evenSkin'
import { flattenColours } from './flattenColours'
import { measureContrast, measureFaces } from './measureFaces'
import { rise } from './rise'

const TONES = 5
const DARKEST = 0.45

/** A photo in flat colours: each area has one of few tones, and ends in a long curve. */
export function cutTones(photo: Raster, { fine }: Seen): { colours: ColourPlanes; tones: Float32Array } {
  const { width, height } = photo
  const size = measureFaces(fine, width)
  const unit = (Math.max(width, height) / 1024) * (size ? Math.min(1.4, Math.max(0.4, size)) : 1)
  const raw = splitColours(photo)
  const contrast = measureContrast(readLight(raw), fine)
  // Steps per unit of light: 5 at a contrast of 1, but 2.5 at a contrast of 4.
  const count = TONES / Math.sqrt(contrast)
  const flatten = (radius: number) =>
    flattenColours(raw, width, Math.max(1, Math.round(radius * unit)), 0.0024 * contrast * contrast, 2)
  const [calm, careful] = [flatten(6), flatten(2.4)]
  // Eyes and lips would be lost in areas as large as those of a coat.
  const mixed = calm.map((plane, channel) =>
    plane.map((value, pixel) => value + (careful[channel][pixel] - value) * rise(0.65, 0.85, fine[pixel])),
  ) as ColourPlanes
  const areas = strengthen(evenSkin(mixed, width, fine), 1.2)
  const [far, near] = [2.4, 0.9].map(sigma => softenPlane(readLight(areas), width, sigma * unit))
  const light = far.map((value, pixel) => value + (near[pixel] - value) * rise(0.65, 0.85, fine[pixel]))
  const tones = light.map(value => {
    const place = Math.max(0, value) * count
    const level = Math.floor(place)
    // With a count of 5, light 0.44 is place 2.2 and becomes 2 / 5 = 0.4, while 0.56 becomes 0.6.
    // Between them lies a short ramp instead of a jagged step.
    return Math.max(DARKEST, level + rise(0.46, 0.54, place - level)) / count
  })
  const own = readLight(areas)
  // One factor for all three channels keeps the hue. The floor of 0.05 stops near-black pixels
  // from being blown up.
  const colours = areas.map(area =>
    area.map((value, pixel) => value * (1 + (tones[pixel] / Math.max(0.05, own[pixel]) - 1) * 0.85)),
  ) as ColourPlanes
  return { colours, tones }
}
