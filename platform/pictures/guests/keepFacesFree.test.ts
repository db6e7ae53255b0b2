/*
 * Lays copies of one made-up figure over each other and checks who is drawn first, and when no
 * order helps.
 */
import { expect, test } from 'vitest'
import type { Guest } from './Guest'
import { keepFacesFree } from './keepFacesFree'

/** Somebody with a small head in the middle and broad shoulders below it, in a photo of 100 by 100. */
function stand(x: number, y: number, depth: number) {
  const figure = Float32Array.from({ length: 10_000 }, (_, pixel) =>
    pixel >= 5000 || (pixel >= 1000 && Math.abs((pixel % 100) - 50) < 15) ? 1 : 0,
  )
  const guest = { photo: { seen: { width: 100, height: 100, figure } } } as unknown as Guest
  return { guest, place: { x, y, scale: 1 }, face: { x: 38, y: 15, width: 24, height: 30 }, depth }
}

test('whoever would be covered comes to the front, whatever their place', () => {
  // The second face lies 60 to 90 down, behind the first one's shoulders from row 50 on: this
  // outweighs depth.
  expect(keepFacesFree([stand(0, 0, 0), stand(45, 45, 1)])).toEqual({ order: [0, 1] })
  // Neither face is covered here, so the greater depth goes first.
  expect(keepFacesFree([stand(0, 0, 0), stand(60, 0, 1)])).toEqual({ order: [1, 0] })
})

test('two who cover each other must move apart', () => {
  expect(keepFacesFree([stand(0, 0, 0), stand(10, 5, 1)]).clash?.toSorted()).toEqual([0, 1])
})
