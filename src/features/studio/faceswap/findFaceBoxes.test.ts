import { expect, test } from 'vitest'
import { findFaceBoxes } from './findFaceBoxes'

const [WIDTH, HEIGHT] = [100, 50]

/** A mask with a grey rectangle for each face: x, y, width, height and its grey. */
function drawMask(...faces: number[][]) {
  const data = new Uint8ClampedArray(WIDTH * HEIGHT * 4)
  for (const [x, y, across, down, grey] of faces) {
    for (let row = y; row < y + down; row++)
      for (let column = x; column < x + across; column++) data[(row * WIDTH + column) * 4] = grey
  }
  return { data, width: WIDTH, height: HEIGHT }
}

test('faces come from left to right, whatever their greys, without specks and what only looks like one', () => {
  const mask = drawMask([60, 10, 20, 25, 100], [10, 5, 10, 10, 118], [30, 5, 1, 1, 134], [40, 0, 10, 10, 125])
  expect(findFaceBoxes(mask)).toEqual([
    [0.1, 0.1, 0.1, 0.2],
    [0.6, 0.2, 0.2, 0.5],
  ])
})
