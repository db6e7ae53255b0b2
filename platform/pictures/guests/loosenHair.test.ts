/*
 * Counts the pixels that loosenHair covers clearly more than before, so that strands show up only
 * for hair with fine lines.
 */
import { expect, test } from 'vitest'
import { loosenHair } from './loosenHair'
import { createTestPhoto } from './testPhoto'

test.each([
  ['hair gets single strands along its outline', 30, true],
  ['a hood without lines keeps its edge', 0, false],
])('%s', (_, contrast, isLoose) => {
  const { raster, seen } = createTestPhoto({ hair: '#5c3512', ground: '#cfe0cd' })
  // Stripes two pixels wide in green, the channel in which findRoots looks for lines.
  for (let pixel = 0; pixel < seen.figure.length; pixel++)
    if (raster.data[pixel * 3] === 0x5c && pixel % 4 < 2) raster.data[pixel * 3 + 1] += contrast
  const { figure } = loosenHair({ raster, seen }).seen
  const strands = figure.filter((value, pixel) => value > seen.figure[pixel] + 0.1)
  expect(strands.length > 60).toBe(isLoose)
})
