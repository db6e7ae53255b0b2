/*
 * Paints two halves of grey fur with a dark strap across them, runs dropCollar on it and compares
 * one strap pixel from each half with the expected lightness.
 */
import { expect, test } from 'vitest'
import { dropCollar } from './dropCollar'

const SIDE = 200
const HEAD = { x: 50, y: 20, width: 100, height: 100 }

/** A throat from one side to the other, of two kinds of fur, with a strap around it. */
function wearCollar(fur: [number, number]) {
  const data = new Uint8Array(SIDE * SIDE * 3)
  for (let pixel = 0; pixel < SIDE * SIDE; pixel++) {
    const [x, y] = [pixel % SIDE, Math.floor(pixel / SIDE)]
    data.fill(y >= 124 && y < 130 ? 30 : fur[x < 100 ? 0 : 1], pixel * 3, pixel * 3 + 3)
  }
  const figure = new Float32Array(SIDE * SIDE).fill(1)
  const photo = {
    raster: { data, width: SIDE, height: SIDE },
    seen: { width: SIDE, height: SIDE, figure, fine: figure, faces: [] },
  }
  const { raster } = dropCollar(photo, HEAD, 120)
  // Row 127 lies inside the strap, and the columns fall on either side of the seam at 100.
  return [60, 140].map(x => raster.data[(127 * SIDE + x) * 3])
}

// With 40 on one half, over 45% of the samples are darker than 0.72 of the usual 200, so the strap
// keeps its 30.
test.each([
  ['light fur goes on where a strap was', [200, 200], [200, 200]],
  ['an animal that is half black keeps its pattern', [200, 40], [30, 30]],
] as const)('%s', (_, fur, expected) => {
  expect(wearCollar([...fur])).toEqual([...expected])
})
