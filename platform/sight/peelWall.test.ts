/*
 * Draws a noisy person beside an even shadow on an even wall, marks both as figure, and expects
 * peelWall to take away the shadow alone.
 */
import { expect, test } from 'vitest'
import { createRandom } from '../pictures/kit/chance'
import { peelWall } from './peelWall'
import type { Face, Photo, Point } from './Seen'

const SIDE = 100

test('a shadow on the wall beside somebody goes, their hair stays', () => {
  const random = createRandom(1)
  const isIn = (x: number, y: number, [left, right, top, bottom]: number[]) =>
    x >= left && x < right && y >= top && y < bottom
  const [person, shadow] = [
    [30, 70, 20, 100],
    [12, 30, 25, 60],
  ]
  const data = new Uint8Array(SIDE * SIDE * 3)
  const figure = new Float32Array(SIDE * SIDE)
  for (let pixel = 0; pixel < figure.length; pixel++) {
    const [x, y] = [pixel % SIDE, Math.floor(pixel / SIDE)]
    const isPerson = isIn(x, y, person)
    figure[pixel] = isPerson || isIn(x, y, shadow) ? 1 : 0
    // Shadow and wall are 4 levels apart and flat in themselves, while the person's grey changes
    // from pixel to pixel.
    data.fill(isPerson ? 60 + random() * 140 : figure[pixel] ? 130 : 134, pixel * 3, pixel * 3 + 3)
  }
  const points = Array.from({ length: 68 }, (): Point => [50, 70])
  points[0] = [38, 45]
  points[16] = [62, 45]
  const face = { box: { x: 35, y: 30, width: 30, height: 40 }, points } as Face
  const photo: Photo = {
    raster: { data, width: SIDE, height: SIDE },
    seen: { width: SIDE, height: SIDE, figure, fine: figure, faces: [face] },
  }
  const peeled = peelWall(photo).seen.figure
  const at = (x: number, y: number) => peeled[y * SIDE + x]
  // The place at x = 34 is beside the face as well, as 38 - 40 * 0.06 = 35.6, and above the chin,
  // so its uneven light has to keep it.
  expect([at(20, 40), at(34, 40), at(50, 40)]).toEqual([0, 1, 1])
})
