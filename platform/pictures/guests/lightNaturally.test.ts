/*
 * Checks that lightNaturally leaves well lit skin alone and takes coloured light off a face
 * without changing how light it is.
 */
import { expect, test } from 'vitest'
import { channelsOf, lightnessOf } from '../kit/colours'
import { lightNaturally } from './lightNaturally'
import { createTestPhoto } from './testPhoto'

test.each(['#54301f', '#c68458', '#f0cdb5'])('skin of %s in good light stays as it is', skin => {
  // Something black and something white: nothing veils it.
  const photo = createTestPhoto({ skin, clothes: '#101010' })
  // The same raster object has to come back, not an equal copy.
  expect(lightNaturally(photo).raster === photo.raster).toBe(true)
})

test('half a face in neon gets the colour of the other half, and no lighter', () => {
  const photo = createTestPhoto({ skin: '#c68458', clothes: '#101010' })
  const { data, width } = photo.raster
  const neon = '#7a86d8'
  // Only pixels in the skin's colour right of column 150 change.
  for (let at = 0; at < data.length; at += 3)
    if ((at / 3) % width > 150 && data[at] === 0xc6 && data[at + 1] === 0x84) data.set(channelsOf(neon), at)
  const lit = lightNaturally(photo)
  const [red, green, blue] = lit.raster.data.subarray((165 * width + 172) * 3, (165 * width + 172) * 3 + 3)
  expect(red).toBeGreaterThan(green)
  expect(green).toBeGreaterThan(blue)
  // By these weights the neon has 36.6 + 79.1 + 23.8, about 139.
  expect(Math.abs(red * 0.3 + green * 0.59 + blue * 0.11 - lightnessOf(neon))).toBeLessThan(20)
})
