import { blurPlane } from '../../sight/plane/blurPlane'
import { rise } from '../../sight/plane/rise'
import type { Box, Face, Photo } from '../../sight/Seen'
import { cutSheet, findBounds } from '../guests/cutSheet'
import type { Sheet } from '../kit/Pen'
import { keepPiece } from './cutHead'
import { findHair } from './findHair'
import { guessHair, SHORT } from './guessHair'
import { measureFace } from './measureFace'
import { shapeHead } from './shapeHead'

/** How wide gaps in hair are, in parts of the photo's width. */
const GAP = 0.012

/** The head of somebody who is alone in a trimmed photo, with hair on both sides also if they look aside. */
export async function cutWithHair({ raster, seen }: Photo, face: Face): Promise<{ sheet: Sheet; box: Box }> {
  const { width, height, figure, fine } = seen
  const hair = findHair({ raster, seen }, face)
  const shape = shapeHead(seen, face, hair, { x: 0, y: 0, width, height })
  if (!SHORT.includes(guessHair(hair, face)))
    for (let pixel = 0; pixel < shape.length; pixel++) {
      if (!figure[pixel] || shape[pixel] === figure[pixel]) continue
      const lock = rise(0.3, 0.62, hair.at(...hair.place(pixel % width, Math.floor(pixel / width))))
      shape[pixel] = Math.max(shape[pixel], figure[pixel] * lock)
    }
  const { eyes, chin } = measureFace(face)
  keepPiece(shape, width, [(eyes[0] + chin[0]) / 2, (eyes[1] + chin[1]) / 2])
  // White paper would shine through gaps between curls.
  const near = blurPlane(shape, width, Math.round(width * GAP))
  const whole = shape.map((value, pixel) => Math.max(value, rise(0.5, 0.7, near[pixel])))
  const box = findBounds(whole, width, 2)
  return { sheet: await cutSheet(raster, whole, fine, box), box }
}
