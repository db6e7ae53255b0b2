/*
 * Runs dropWall on a drawn figure that wrongly includes a corner of the wall, once with a vivid
 * wall and once with a grey one.
 */
import { expect, test } from 'vitest'
import { dropWall } from './dropWall'

const SIDE = 120
const WALL = [214, 96, 190]

/** Somebody in a green coat with black hair before a painted wall, of which the net has taken a corner along. */
function createPhoto(wall: number[]) {
  const data = new Uint8Array(SIDE * SIDE * 3)
  const figure = new Float32Array(SIDE * SIDE)
  for (let y = 0; y < SIDE; y++)
    for (let x = 0; x < SIDE; x++) {
      const [isCoat, isHair] = [x > 30 && x < 80 && y > 50, x > 40 && x < 70 && y > 20 && y <= 50]
      // About 1360 of the figure's 5611 pixels, or 24%: above 30% dropWall would change nothing.
      const isCorner = x >= 80 && y > 85
      figure[y * SIDE + x] = isCoat || isHair || isCorner ? 1 : 0
      // The hair has nearly the wall's shares of red, green and blue; its darkness sets it apart.
      data.set(isCoat ? [60, 140, 80] : isHair ? [24, 12, 22] : wall, (y * SIDE + x) * 3)
    }
  return { photo: { data, width: SIDE, height: SIDE }, figure }
}

test('a corner of a painted wall is no part of somebody, black hair and a grey wall stay', () => {
  const at = (x: number, y: number) => y * SIDE + x
  const { photo, figure } = createPhoto(WALL)
  dropWall(photo, figure)
  expect([figure[at(105, 105)], figure[at(55, 35)], figure[at(55, 100)]]).toEqual([0, 1, 1])
  // Equal channels have no strength of colour, so dropWall returns early.
  const grey = createPhoto([150, 150, 150])
  dropWall(grey.photo, grey.figure)
  expect(grey.figure[at(105, 105)]).toBe(1)
})
