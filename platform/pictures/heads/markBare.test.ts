/*
 * Paints a fringe and one dark lens onto a test face, then checks the fineness `markBare` leaves
 * at four points.
 */
import { expect, test } from 'vitest'
import { createTestPhoto } from '../guests/testPhoto'
import { markBare } from './markBare'

test('a fringe gets no tones of skin, and nothing is drawn of an eye behind dark glass', () => {
  const photo = createTestPhoto({ hair: '#4a3020' })
  const { data, width } = photo.raster
  const paint = (left: number, top: number, across: number, down: number, colour: number[]) => {
    for (let y = top; y < top + down; y++)
      for (let x = left; x < left + across; x++) data.set(colour, (y * width + x) * 3)
  }
  // The same colour as `#4a3020` above, so the fringe is nearer to hair than to the cheeks.
  paint(110, 80, 80, 26, [74, 48, 32])
  paint(112, 106, 34, 46, [14, 14, 16])
  photo.seen.faces[0].hasGlasses = true
  const { fine } = markBare(photo, true).seen
  // Between the 0.44 that covered places keep at most and the 0.6 of bare skin.
  const isBare = (x: number, y: number) => fine[y * width + x] >= 0.5
  // The last point lies just below the lens, which ends at row 151.
  expect([isBare(150, 92), isBare(130, 132), isBare(170, 132), isBare(120, 160)]).toEqual([
    false,
    false,
    true,
    true,
  ])
})
