/*
 * Draws a dark ring on a brown ground with a darker brown disc in its hole, hands `leaveGaps` the
 * filled outline, and counts what is left in two bands.
 */
import { expect, test } from 'vitest'
import type { Colour } from '../colourGroups'
import { leaveGaps } from './leaveGaps'

const SIDE = 100

test('a table shows through a ring in its shade, and nothing else of the ring goes', () => {
  const away = (pixel: number) => Math.hypot((pixel % SIDE) - 50, Math.floor(pixel / SIDE) - 50)
  const pixels = Array.from({ length: SIDE * SIDE }, (_, pixel) => pixel)
  const brown = (light: number): Colour => [light, light * 0.5, light * 0.3]
  const colours = pixels.map((pixel): Colour => {
    // Against the ground this is (90 + 8) / (150 + 8) = 0.62 of the light in the same hue, so it
    // passes as shade.
    if (away(pixel) < 18) return brown(90)
    return away(pixel) < 34 ? [24, 1, -2] : brown(150)
  })
  const disc = Float32Array.from(pixels, pixel => (away(pixel) < 34 ? 1 : 0))
  const ring = leaveGaps(disc, colours, SIDE)
  const countAt = (from: number, to: number) =>
    pixels.filter(pixel => away(pixel) >= from && away(pixel) < to && ring[pixel] > 0.5).length
  // Between 16 and 20 nothing is checked, as the blurred border falls there.
  expect(countAt(0, 16)).toBe(0)
  expect(countAt(20, 34)).toBe(pixels.filter(pixel => away(pixel) >= 20 && away(pixel) < 34).length)
})
