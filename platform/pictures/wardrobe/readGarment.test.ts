/*
 * Paints square pictures from a colour function and checks the pattern readGarment finds; without
 * faces and with a figure of ones, every pixel counts as cloth.
 */
import { expect, test } from 'vitest'
import { readGarment } from './readGarment'

const SIDE = 240
const RED = [190, 40, 40]
const WHITE = [240, 236, 228]

function photograph(colourAt: (x: number, y: number) => number[]) {
  const pixels = Array.from({ length: SIDE ** 2 }, (_, pixel) =>
    colourAt(pixel % SIDE, Math.floor(pixel / SIDE)),
  )
  const seen = { width: SIDE, height: SIDE, faces: [], figure: new Float32Array(SIDE ** 2).fill(1) }
  const raster = { data: Uint8Array.from(pixels.flat()), width: SIDE, height: SIDE }
  return { raster, seen: { ...seen, fine: seen.figure } }
}

// Stripes change colour 19 times in 120 steps, about 16 per hundred; in checks a third of the
// lines is all white, leaving about 10.5, still above LEAST_CHANGES.
test.each([
  [
    'one colour in folds',
    (x: number) => RED.map(value => value * (0.84 + 0.16 * Math.sin(x / 6))),
    undefined,
  ],
  ['stripes', (x: number) => (x % 24 < 10 ? WHITE : RED), 'stripes'],
  ['checks', (x: number, y: number) => (x % 24 < 8 || y % 24 < 8 ? WHITE : RED), 'checks'],
])('a garment with %s is sewn as such', (_, colourAt, pattern) => {
  expect(readGarment(photograph(colourAt))?.pattern).toBe(pattern)
})
