import { joinColours, readLight, splitColours, strengthen } from '../plane/colourPlanes'
import { findFlow } from '../plane/findFlow'
import { layStrokes, lightBody } from '../plane/layStrokes'
import type { Treatment } from './Treatment'

/** Thick strokes behind people, finer ones on them, the finest at eyes and mouth. */
export const oil: Treatment = (photo, { fine, figure }) => {
  const colours = strengthen(splitColours(photo), 1.22)
  const flow = findFlow(readLight(colours), photo.width, 4)
  const care = fine.map((value, pixel) => Math.max(value, figure[pixel] * 0.42))
  return joinColours(lightBody(layStrokes(colours, photo.width, flow, care), 0.5), photo.width)
}
