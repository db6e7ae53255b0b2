/*
 * Checks that mirroring flips x and that a lean then turns the point.
 */
import { expect, test } from 'vitest'
import { holdBefore } from './layIcons'

test('a cup stays before the mouth, however a sticker is held', () => {
  const hold = (isMirrored: boolean, lean: number) => {
    const { x, y } = holdBefore([10, 0], { isMirrored, lean }, 0)
    // Adding 0 turns -0 into 0, which toEqual tells apart.
    return [x, y].map(value => Math.round(value) + 0)
  }
  expect(hold(false, 0)).toEqual([10, 0])
  expect(hold(true, 0)).toEqual([-10, 0])
  // Clockwise, as pictures are turned.
  expect(hold(false, 90)).toEqual([0, 10])
})
