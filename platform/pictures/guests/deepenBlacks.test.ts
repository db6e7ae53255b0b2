/*
 * Checks on a made-up photo how much deepenBlacks darkens hair and how little a cheek.
 */
import { expect, test } from 'vitest'
import { deepenBlacks } from './deepenBlacks'
import { createTestPhoto } from './testPhoto'

test.each([
  ['hair behind haze becomes dark, and a face stays as light', '#4a3a34', 20],
  ['black hair stays as it is', '#0b0a09', 0],
])('%s', (_, hair, least) => {
  const photo = createTestPhoto({ hair, skin: '#d2b8a4' })
  const { raster } = deepenBlacks(photo)
  // Both places lie in row 160 of a picture 300 wide; the last 1 picks green.
  const [lock, cheek] = [212, 150].map(x => (160 * 300 + x) * 3 + 1)
  const darker = [lock, cheek].map(at => photo.raster.data[at] - raster.data[at])
  expect(darker[0]).toBeGreaterThanOrEqual(least)
  expect(Math.abs(darker[1])).toBeLessThan(6)
})
