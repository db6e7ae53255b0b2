/*
 * Paints a dark rim beside a test face, runs keepFrames and checks one pixel of the figure, which
 * keepFrames changes in place.
 */
import { expect, test } from 'vitest'
import { createTestPhoto } from '../pictures/guests/testPhoto'
import { keepFrames } from './keepFrames'

test.each([
  ['stays whole before a calm wall', { hasGlasses: true, isCalm: true }, 1],
  ['is not guessed in front of leaves', { hasGlasses: true, isCalm: false }, 0],
  ['is no more than the edge of a shadow, if there are no glasses', { hasGlasses: false, isCalm: true }, 0],
])('a rim that stands out beside a face %s', (_, { hasGlasses, isCalm }, expected) => {
  const { raster, seen } = createTestPhoto()
  const [face] = seen.faces
  const points = face.points.slice()
  // keepFrame gives up where the turn is below 0.2, so point 30 moves sideways; the copied list
  // leaves the face's own points alone.
  points[30] = [points[30][0] + 20, points[30][1]]
  for (let y = 100; y < 170; y++)
    for (let x = 198; x < 240; x++) {
      const isRim = x < 208 && y > 122 && y < 150
      if (isRim || (!isCalm && x % 7 < 3))
        raster.data.fill(20, (y * seen.width + x) * 3, (y * seen.width + x) * 3 + 3)
    }
  keepFrames(raster, seen.figure, [{ ...face, points, hasGlasses }])
  // Column 205 in row 135 lies within the painted rim.
  expect(seen.figure[135 * seen.width + 205]).toBe(expected)
})
