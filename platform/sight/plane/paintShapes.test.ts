/*
 * Paints small flaws into a made-up portrait and checks that flat shapes swallow them.
 */
import { expect, test } from 'vitest'
import { createTestPhoto } from '../../pictures/guests/testPhoto'
import { paintShapes } from './paintShapes'

test('a coat loses its specks, and a forehead the blue of a lamp', () => {
  const { raster, seen } = createTestPhoto({ clothes: '#b03030' })
  const paint = (left: number, top: number, side: number, colour: number[]) => {
    for (let y = top; y < top + side; y++)
      for (let x = left; x < left + side; x++) raster.data.set(colour, (y * raster.width + x) * 3)
  }
  // Three pixels of near white on the red coat; the first check reads its middle and compares it
  // with untouched cloth in the same row.
  paint(150, 300, 3, [250, 250, 250])
  paint(140, 92, 18, [120, 150, 230])
  const { colours } = paintShapes(raster, seen)
  const colourAt = (x: number, y: number) => colours.map(plane => plane[y * raster.width + x])
  expect(colourAt(151, 301)).toEqual(colourAt(120, 301))
  // This is the middle of the blue square: 140 + 9 and 92 + 9.
  const [red, , blue] = colourAt(149, 101)
  expect(red).toBeGreaterThan(blue)
})
