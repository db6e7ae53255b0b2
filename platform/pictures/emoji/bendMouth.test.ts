/*
 * Builds a symmetrical face of 68 marks and checks that bendMouth lifts both corners of its mouth
 * and leaves places further off where they are.
 */
import { expect, test } from 'vitest'
import type { Face, Point } from '../../sight/Seen'
import { bendMouth } from './bendMouth'

const MARKS: Record<number, Point> = {
  ...{ 0: [30, 100], 4: [45, 180], 8: [100, 200], 12: [155, 180], 16: [170, 100], 30: [100, 130] },
  ...{ 48: [75, 160], 54: [125, 160], 62: [100, 159], 66: [100, 161] },
}
const points = Array.from({ length: 68 }, (_, mark): Point => {
  if (mark >= 36 && mark < 48) return [mark < 42 ? 70 : 130, 100]
  return MARKS[mark] ?? [100, 100]
})
const face = { box: { x: 30, y: 50, width: 140, height: 150 }, points } as Face

test('a mouth bends with its cheeks, while the eyes, the neck and whatever is beside a face stay', () => {
  // Each corner is to rise by 7 hundredths of the face's length. As y grows downwards, up is [0,
  // -1] and a lift is negative.
  const move = bendMouth(face, [7, 7], [0, -1])
  expect(move(75, 160)[1]).toBeLessThan(-5)
  expect(move(125, 160)[1]).toBeLessThan(-5)
  for (const [x, y] of [
    [70, 100],
    [100, 230],
    [30, 160],
    [175, 160],
  ])
    expect(move(x, y).map(Math.abs), `${x}, ${y}`).toEqual([0, 0])
})
