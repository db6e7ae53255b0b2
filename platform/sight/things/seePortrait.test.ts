/*
 * Draws an animal's outline from boxes and checks what mend adds, removes and keeps when a single
 * look with full counts disagrees with it.
 */
import { expect, test } from 'vitest'
import { mend } from './seePortrait'

const SIDE = 40

test('an outline gets back a lost ear and gives away flowers, but keeps a back that nobody sees', () => {
  const draw = (...boxes: [x: number, y: number, width: number, height: number][]) =>
    new Float32Array(SIDE * SIDE).map((_, pixel) => {
      const [x, y] = [pixel % SIDE, Math.floor(pixel / SIDE)]
      return boxes.some(box => x >= box[0] && y >= box[1] && x < box[0] + box[2] && y < box[1] + box[3])
        ? 1
        : 0
    })
  const [head, chest, back] = [draw([10, 10, 12, 10]), draw([10, 20, 12, 18]), draw([22, 24, 14, 14])]
  // Of 552 pixels, 4% is about 22: below the chin the unseen back with 196 stays and the scrap
  // with 4 goes. The 16 above row 18 go whatever their size.
  const known = draw([10, 10, 12, 28], [22, 24, 14, 14], [22, 12, 4, 4], [8, 30, 2, 2])
  const mask = draw([10, 4, 4, 6], [10, 10, 12, 28])
  const look = { part: { x: 0, y: 0, width: SIDE, height: SIDE }, mask, counts: draw([0, 0, SIDE, SIDE]) }
  const mended = mend(known, [look], SIDE, { ears: 15, chin: 18 })
  const expected = head.map((value, at) => Math.max(value, chest[at], back[at], draw([10, 4, 4, 6])[at]))
  expect(mended).toEqual(expected)
})
