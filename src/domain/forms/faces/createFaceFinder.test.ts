/*
 * Paints annotations pixel by pixel and checks which boxes and cut-outs the finder makes of them.
 */
import { expect, test } from 'vitest'
import { createFaceFinder } from './createFaceFinder'

/**
 * 403 is no multiple of a cell's width, so the last cells reach beyond the picture.
 */
const [WIDTH, HEIGHT] = [403, 300]

/** An annotation with a grey rectangle for each face, [x, y, width, height, grey], which comes in two strips. */
function find(...faces: number[][]) {
  // Only the red value is set, the one that the finder reads. The rest stays 0, which is no face's
  // grey.
  const pixels = new Uint8ClampedArray(WIDTH * HEIGHT * 4)
  for (const [x, y, across, down, grey] of faces)
    for (let row = y; row < y + down; row++)
      for (let column = x; column < x + across; column++) pixels[(row * WIDTH + column) * 4] = grey
  const finder = createFaceFinder(WIDTH, HEIGHT)
  // The border at row 150 runs through the face at y 130 to 169, which must still come out whole.
  const half = HEIGHT / 2
  finder.read(0, pixels.subarray(0, half * WIDTH * 4))
  finder.read(half, pixels.subarray(half * WIDTH * 4))
  return finder.find()
}

const boxes = (...faces: number[][]) => find(...faces).map(({ box }) => box)

test('up to four faces come from left to right, whatever their greys', () => {
  expect(boxes([200, 50, 40, 60, 100], [20, 130, 30, 40, 118], [110, 20, 20, 25, 253])).toEqual([
    [20, 130, 30, 40],
    [110, 20, 20, 25],
    [200, 50, 40, 60],
  ])
})

// The areas grow from 400 to 2025, so the sides 45, 40, 35 and 30 win, largest first.
test('of more than four the largest count', () => {
  const faces = [20, 25, 30, 35, 40, 45].map((side, at) => [at * 60, 10, side, side, 100 + at * 17])
  expect(boxes(...faces).map(([x]) => x)).toEqual([300, 240, 180, 120])
})

// In turn: 5 * 15 = 75 is below the least area, one pixel is below the two a cell needs, and 109
// is 8 away from 117. The last box ends at 403, not at the cell's 405.
test('specks, tiny faces and other greys are none; a face at the edge ends there', () => {
  const speck = [50, 50, 1, 1, 151]
  expect(boxes([10, 10, 5, 15, 100], speck, [100, 100, 40, 40, 109], [380, 280, 23, 20, 134])).toEqual([
    [380, 280, 23, 20],
  ])
})

test('the cut-out shows nothing but its face', () => {
  const [around] = find([0, 0, 20, 20, 100], [5, 5, 10, 10, 117])
  const values = new Uint32Array(around.cutOut().buffer)
  // The box starts at 0, 0 and is 20 wide, so places in the picture and in the cut-out agree. The
  // other face inside it turns black.
  const valueAt = (x: number, y: number) => values[y * 20 + x].toString(16)
  expect([values.length, valueAt(0, 0), valueAt(7, 7)]).toEqual([400, 'ffffffff', 'ff000000'])
})
