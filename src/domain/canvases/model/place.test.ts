/*
 * Checks fitCanvas once where the height limits the scale, (632 - 32) / 1024, and once where the
 * width does, (544 - 32) / 1024.
 */
import { expect, it } from 'vitest'
import { fitCanvas } from './place'

it.each([
  [
    { width: 832, height: 632 },
    { x: 116, y: 16, scale: 600 / 1024 },
  ],
  [
    { width: 544, height: 2032 },
    { x: 16, y: 760, scale: 0.5 },
  ],
])('a canvas lies in the middle of its view, as large as it can be', (view, place) => {
  expect(fitCanvas({ w: 1024, h: 1024 }, view)).toEqual(place)
})
