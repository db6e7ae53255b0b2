/*
 * Paints a grey square animal with a small patch at its upper edge, passes it to dropScraps or
 * leaveLeaves, and reads the returned figure inside the patch and in the middle of the body.
 */
import { expect, test } from 'vitest'
import type { Photo } from '../../sight/Seen'
import { leaveLeaves } from '../guests/leaveLeaves'
import { dropScraps } from './dropScraps'

const SIDE = 300
const [GREY, BROWN, CRIMSON, GREEN] = [
  [90, 90, 92],
  [120, 62, 38],
  [160, 36, 48],
  [60, 120, 40],
]

/** A grey animal from 80 to 220 with a patch at its upper edge, before a ground. */
function paint(patch: number[], ground: number[]): Photo {
  const figure = new Float32Array(SIDE * SIDE)
  const data = new Uint8Array(SIDE * SIDE * 3)
  for (let pixel = 0; pixel < figure.length; pixel++) {
    const [x, y] = [pixel % SIDE, Math.floor(pixel / SIDE)]
    const isIn = x >= 80 && x < 220 && y >= 80 && y < 220
    // At most 240 of 19600 pixels, about 1.2%, can count as red: below the 2% above which
    // dropScraps returns the photo unchanged.
    const isPatch = isIn && y < 92 && x >= 140 && x < 160
    figure[pixel] = isIn ? 1 : 0
    data.set(isPatch ? patch : isIn ? GREY : ground, pixel * 3)
  }
  const seen = { width: SIDE, height: SIDE, figure, fine: figure, faces: [] }
  return { raster: { data, width: SIDE, height: SIDE }, seen }
}

// Brown is red enough, 58 against 50.4, but its green exceeds its blue by 24, over the limit of
// 7.2.
test.each([
  ['a scrap of a red bicycle goes', dropScraps, CRIMSON, GREY, false],
  ['brown fur stays', dropScraps, BROWN, GREY, true],
  ['a leaf before a bush goes', leaveLeaves, GREEN, GREEN, false],
  ['green before a wall stays', leaveLeaves, GREEN, GREY, true],
] as const)('on the edge of an animal %s', (_name, clean, patch, ground, stays) => {
  const { figure } = clean(paint([...patch], [...ground])).seen
  expect(figure[84 * SIDE + 150] > 0.5).toBe(stays)
  expect(figure[150 * SIDE + 150]).toBe(1)
})
