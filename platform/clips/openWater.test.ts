/*
 * Builds plain views whose shore lies at a chosen row, and checks by identity whether openWater
 * made a new raster or gave back the very one it got.
 */
import { expect, test } from 'vitest'
import type { Raster } from '../pictures/kit/Raster'
import { openWater } from './openWater'

/** Sky, a striped shore, and water from `shore` on. */
function createView(shore: number): Raster {
  const [width, height] = [96, 100]
  // With 100 rows each band that openWater measures is one row; stripes of 0 and 128 keep the
  // shore from passing for water.
  const lightAt = (x: number, y: number) => (y < 40 ? 220 : y < shore ? (x & 16) * 8 : 150)
  const data = Uint8Array.from({ length: width * height * 3 }, (_, at) => {
    const pixel = Math.floor(at / 3)
    return lightAt(pixel % width, Math.floor(pixel / width))
  })
  return { data, width, height }
}

test.each([
  ['a strip of water becomes a lake', 88, true],
  ['a wide lake stays', 60, false],
  ['a town without water stays', 100, false],
])('%s', (_, shore, isChanged) => {
  const view = createView(shore)
  expect(openWater(view) !== view).toBe(isChanged)
})
