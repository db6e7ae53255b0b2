/*
 * Builds a head whose figure begins at row 16 while dark hair goes on above it, and checks whether
 * that gap is filled in place.
 */
import { expect, test } from 'vitest'
import { regainTop } from './regainTop'
import type { Face } from './Seen'

const SIDE = 300

// The numbers are the row where the lock begins and the figure expected near the edge.
test.each([
  ['goes on to the edge of the photo, if the photo cuts it off', 0, 1],
  ['ends below it, if there is a wall above', 14, 0],
])('hair that the net lets end early %s', (_, top, expected) => {
  const figure = new Float32Array(SIDE * SIDE)
  const data = new Uint8Array(figure.length * 3)
  for (let pixel = 0; pixel < figure.length; pixel++) {
    const [x, y] = [pixel % SIDE, Math.floor(pixel / SIDE)]
    const isHead = x > 90 && x < 210
    const isLock = x > 120 && x < 180 && y >= top
    figure[pixel] = isHead && y > 15 ? 1 : 0
    data.set((isHead && y > 15) || isLock ? [20, 16, 14] : [150, 170, 160], pixel * 3)
  }
  // All points may coincide, as only the column of one is read.
  const points = Array.from({ length: 68 }, (): [number, number] => [150, 90])
  regainTop({ data, width: SIDE, height: SIDE }, figure, [
    { box: { x: 95, y: 40, width: 110, height: 130 }, points } as Face,
  ])
  // Row 2 lies well inside the gap, in the middle of the lock.
  expect(figure[SIDE * 2 + 150]).toBeCloseTo(expected)
})
