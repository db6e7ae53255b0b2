/*
 * Draws a flat-coloured standing figure on plain ground, then checks which rows findTop masks and
 * that a missing head gives no result.
 */
import { expect, test } from 'vitest'
import type { Photo } from '../../sight/Seen'
import { channelsOf } from '../kit/colours'
import { findTop } from './findTop'

const [WIDTH, HEIGHT] = [200, 400]
/** From top to bottom: where each part ends, half its width, and its colour. */
const PARTS: [number, number, string][] = [
  [50, 0, '#8a8f94'],
  [88, 15, '#c68458'],
  [96, 7, '#c68458'],
  [190, 32, '#e8500f'],
  [350, 24, '#2f5f9c'],
  [HEIGHT, 0, '#8a8f94'],
]

function standUp(height = HEIGHT): Photo {
  const data = new Uint8Array(WIDTH * height * 3)
  const figure = new Float32Array(WIDTH * height)
  for (let pixel = 0; pixel < figure.length; pixel++) {
    // A smaller height loses rows at the top: with 300 the first row is 100, already inside the
    // shirt.
    const row = Math.floor(pixel / WIDTH) + HEIGHT - height
    const [, half, colour] = PARTS.find(([end]) => row < end) ?? PARTS[0]
    // Half a width of 0 matches no column, so those rows are ground only.
    const isIn = Math.abs((pixel % WIDTH) - WIDTH / 2) < half
    figure[pixel] = isIn ? 1 : 0
    data.set(channelsOf(isIn ? colour : '#8a8f94'), pixel * 3)
  }
  const size = { width: WIDTH, height }
  return { raster: { data, ...size }, seen: { ...size, figure, fine: figure, faces: [] } }
}

test('finds the shirt of somebody whose face is not seen', () => {
  // With no result, the empty mask reads as false everywhere, and the comparison fails at 110 and
  // 180 instead of throwing.
  const { mask } = findTop(standUp()) ?? { mask: [] }
  const at = (row: number) => mask[row * WIDTH + WIDTH / 2] > 0.5
  expect([70, 110, 180, 200, 300].map(at)).toEqual([false, true, true, false, false])
})

test('leaves somebody alone whose head the photo cuts off', () => {
  // The figure now touches row 0, while measureBody needs two free rows above it.
  expect(findTop(standUp(300))).toBeUndefined()
})
