/*
 * Paints a small scene in plain colours and checks that dropGlow, which changes the figure in
 * place, takes out a lamp but leaves light hair.
 */
import { expect, test } from 'vitest'
import { dropGlow } from './dropGlow'
import type { Face } from './Seen'

const SIDE = 240

test('a lamp behind somebody leaves with the others, their own light hair stays', () => {
  const figure = new Float32Array(SIDE * SIDE)
  const data = new Uint8Array(figure.length * 3)
  for (let pixel = 0; pixel < figure.length; pixel++) {
    const [x, y] = [pixel % SIDE, Math.floor(pixel / SIDE)]
    // Two discs of one colour: the larger is wrongly part of the figure, the smaller at the left
    // is not.
    const isLamp = Math.hypot(x - 50, y - 60) < 24 || Math.hypot(x - 15, y - 60) < 10
    figure[pixel] = (x > 70 && x < 170) || (isLamp && x > 30) ? 1 : 0
    data.set(x > 70 && x < 170 ? [205, 160, 95] : isLamp ? [190, 195, 190] : [30, 30, 25], pixel * 3)
  }
  const points = Array.from({ length: 68 }, (): [number, number] => [120, 130])
  const face = { box: { x: 80, y: 50, width: 80, height: 80 }, points } as Face
  dropGlow({ data, width: SIDE, height: SIDE }, figure, [face])
  // Row 60 crosses the lamp at 44 and the person at 78, just left of the face's box.
  const [lamp, hair] = [44, 78].map(x => figure[60 * SIDE + x])
  expect(lamp).toBeLessThan(0.1)
  expect(hair).toBeGreaterThan(0.9)
})
