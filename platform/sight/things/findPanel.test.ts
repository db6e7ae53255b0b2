/*
 * Paints flat two-tone pictures and checks when findPanel cuts one out: seams must run through
 * nearly the whole picture, and the surest animal picks the side.
 */
import { expect, test } from 'vitest'
import type { Raster } from '../../pictures/kit/Raster'
import { findPanel } from './findPanel'

const SIDE = 512
const DOG = { kind: 16, width: 120, height: 120 }
const DOGS = [
  { ...DOG, x: 60, y: 60, score: 0.4 },
  { ...DOG, x: 330, y: 340, score: 0.7 },
]

/** Its colour says which of the photos each place belongs to. */
function paint(colourOf: (x: number, y: number) => number): Raster {
  const data = new Uint8Array(SIDE * SIDE * 3)
  for (let pixel = 0; pixel < SIDE * SIDE; pixel++)
    data.fill(colourOf(pixel % SIDE, Math.floor(pixel / SIDE)), pixel * 3, pixel * 3 + 3)
  return { data, width: SIDE, height: SIDE }
}

test('of four photos in one, the one is taken that shows an animal best', async () => {
  const four = paint((x, y) => (x < 256 === y < 256 ? 60 : 200))
  const panel = await findPanel(four, [], DOGS)
  // The seam lies at 255.5 and the inset adds about 3; a precision of -1 allows 5 either way.
  expect(panel?.x).toBeCloseTo(259, -1)
  expect(panel?.y).toBeCloseTo(259, -1)
  expect(panel?.width).toBeCloseTo(250, -1)
})

test('a horizon or a fence that ends makes no second photo', async () => {
  // Its edges cover 311 and 256 of 512 pixels, both below the 0.7 a seam needs.
  const fence = paint((x, y) => (x < 256 && y > 200 ? 60 : 200))
  expect(await findPanel(fence, [], DOGS)).toBeUndefined()
})
