/*
 * Paints the wall's colour beside the face and, in one case, across the clothes, then checks
 * whether findGaps opens the first patch.
 */
import { expect, test } from 'vitest'
import { createTestPhoto } from '../pictures/guests/testPhoto'
import { channelsOf } from '../pictures/kit/colours'
import { findGaps } from './findGaps'

const WALL = '#2fa48a'

test.each([
  ['beside a face the wall shows between locks', 0, true],
  ['where clothes have stripes of its colour, nothing of them goes', 12, false],
])('%s', (_, stripe, isOpen) => {
  const { raster, seen } = createTestPhoto({ ground: WALL, hair: '#3c2418' })
  const paint = (left: number, top: number, width: number, height: number) => {
    for (let y = top; y < top + height; y++)
      for (let x = left; x < left + width; x++) raster.data.set(channelsOf(WALL), (y * raster.width + x) * 3)
  }
  paint(210, 120, 10, 30)
  // A height of 0 paints nothing; 12 rows are more than the 1% of clothes that may look like the
  // wall, so findGaps returns only zeros.
  paint(60, raster.height - 30, 180, stripe)
  expect(findGaps({ raster, seen })[135 * raster.width + 215] > 0.9).toBe(isOpen)
})
