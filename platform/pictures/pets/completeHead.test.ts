/*
 * Checks that a face filling its photo comes back as a whole head, with ears above the crown only
 * if they are upright.
 */
import { expect, test } from 'vitest'
import type { Ears, Photo } from '../../sight/Seen'
import { completeHead } from './completeHead'

const [WIDTH, HEIGHT] = [400, 300]
const plane = () => new Float32Array(WIDTH * HEIGHT).fill(1)
const close: Photo = {
  raster: { data: new Uint8Array(WIDTH * HEIGHT * 3).fill(140), width: WIDTH, height: HEIGHT },
  seen: { width: WIDTH, height: HEIGHT, figure: plane(), fine: plane(), faces: [] },
}

/** How far down the head begins, at the middle and beside it. */
function measureTops(ears: Ears): number[] {
  const { seen } = completeHead(close, { x: 80, y: 30, width: 240, height: 240, ears })
  const { width, figure, head } = seen
  if (!head) throw new Error('It has no head')
  // The outer two columns lie 0.84 of half a head's width from the middle, close to the tips of
  // upright ears.
  return [0.5, 0.08, 0.92].map(share => {
    const column = Math.round(head.x + head.width * share)
    return Array.from({ length: width }, (_, y) => figure[y * width + column]).findIndex(value => value > 0.5)
  })
}

test.each([
  ['upright', true],
  ['none', false],
] as const)('a face that fills its photo becomes a whole head with %s ears', (ears, standOut) => {
  const [crown, left, right] = measureTops(ears)
  // Fails both for a head that touches the upper edge, at 0, and for a column without any figure,
  // where findIndex gives -1.
  expect(Math.min(crown, left, right)).toBeGreaterThan(0)
  expect([left < crown, right < crown]).toEqual([standOut, standOut])
})
