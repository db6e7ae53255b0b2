/*
 * Checks on a made-up raster that a striped face is kept and an evenly lit one is dropped.
 */
import { expect, test } from 'vitest'
import type { Face, Photo } from '../../sight/Seen'
import { pickClear } from './pickClear'

test('whoever is out of focus behind others gets no sticker', () => {
  const [width, height] = [200, 100]
  const data = new Uint8Array(width * height * 3)
  // Fine stripes on the left, the same light without any on the right.
  for (let pixel = 0; pixel < width * height; pixel++)
    data.fill(pixel % width < 100 ? ((pixel >> 1) % 2) * 200 : 100, pixel * 3, pixel * 3 + 3)
  // Steps across a face of 96 pixels lie 2 apart, so neighbours read 0 and 200 in turn.
  const [clear, blurred] = [0, 100].map(x => ({ box: { x, y: 0, width: 96, height: 96 } }) as Face)
  const photo = { raster: { data, width, height }, seen: { faces: [blurred, clear] } } as unknown as Photo
  expect(pickClear(photo)).toEqual([clear])
})
