import { joinColours, splitColours, strengthen } from '../../sight/plane/colourPlanes'
import { flattenColours } from '../../sight/plane/flattenColours'
import { rise } from '../../sight/plane/rise'
import type { Face, Photo } from '../../sight/Seen'
import type { Sheet } from '../kit/Pen'
import { cutSheet, findBounds } from './cutSheet'
import { shrinkBody, TOY_PIXELS } from './shrinkBody'

/** How far paint on vinyl runs together, and how much of a photo stays in a face. */
const [REACH, TOLERANCE, OWN] = [7, 0.004, 0.55]
const COLOURFUL = 1.2

/** A collector's figure with a large head, down to the chest: smooth, but with its own face. */
export async function castFigure(given: Photo, own: Face): Promise<Sheet> {
  const { raster, seen } = shrinkBody(given, own, true)
  const colours = splitColours(raster)
  const smooth = flattenColours(colours, TOY_PIXELS, REACH, TOLERANCE, 2)
  const [{ points }] = seen.faces
  const [left, right] = [points[0][0], points[16][0]]
  const [x, y] = [(left + right) / 2, (points[27][1] + points[57][1]) / 2]
  const reach = Math.abs(right - left) / 2
  const painted = smooth.map((plane, channel) =>
    plane.map((value, pixel) => {
      const far = Math.hypot((pixel % TOY_PIXELS) - x, (Math.floor(pixel / TOY_PIXELS) - y) * 0.8) / reach
      return value + (colours[channel][pixel] - value) * OWN * rise(1.1, 0.6, far)
    }),
  ) as typeof smooth
  const cast = joinColours(strengthen(painted, COLOURFUL), TOY_PIXELS)
  return cutSheet(cast, seen.figure, seen.figure, findBounds(seen.figure, TOY_PIXELS, 2))
}
