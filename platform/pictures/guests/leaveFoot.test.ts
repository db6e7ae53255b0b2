/*
 * Paints a foreground into the pixels of a test photo and checks that leaveFoot cuts just above
 * it, or not at all without one. The figure's mask stays as it was.
 */
import { expect, test } from 'vitest'
import type { Photo } from '../../sight/Seen'
import { leaveFoot } from './leaveFoot'
import { createTestPhoto } from './testPhoto'

/** Below a row all is one soft shade, from left to right. */
function blurFrom(photo: Photo, top: number): Photo {
  const { width, data } = photo.raster
  // Light rises by about a third per pixel, far below the 7 of SOFT.
  for (let y = top; y < photo.seen.height; y++)
    for (let x = 0; x < width; x++) data.fill(60 + x / 3, (y * width + x) * 3, (y * width + x) * 3 + 3)
  return photo
}

test('a photo ends above what lies before somebody, out of focus, and nowhere else', () => {
  expect(leaveFoot(createTestPhoto({ ground: '#f4f4f4' })).seen.height).toBe(400)
  const { raster, seen } = leaveFoot(blurFrom(createTestPhoto({ ground: '#f4f4f4' }), 330))
  // Rows are sampled in steps, and measureStep looks 16 rows up, so the cut may miss 330 a little.
  expect(Math.abs(seen.height - 330)).toBeLessThan(20)
  expect(raster.data.length).toBe(seen.figure.length * 3)
})

test('before a field a photo ends above the leaves that also grow before somebody', () => {
  const field = createTestPhoto({ ground: '#7a8a2c' })
  const { data, width } = field.raster
  for (let at = 340 * width * 3; at < data.length; at += 3) data.set([122, 138, 44], at)
  expect(Math.abs(leaveFoot(field).seen.height - 340)).toBeLessThan(10)
  expect(leaveFoot(createTestPhoto({ ground: '#7a8a2c' })).seen.height).toBe(400)
})
