/*
 * Paints a stool on an uneven floor and gives `lookCloser` an outline that is wrong in both
 * directions, so that only the colours can mend it.
 */
import { expect, test } from 'vitest'
import { lookCloser } from './lookCloser'

test('a stool keeps its thin legs and loses the floor between them', async () => {
  const [width, height] = [400, 300]
  const isSeat = (x: number, y: number) => x > 120 && x < 280 && y > 80 && y < 150
  // Five pixels wide: at 130 from 128 to 132.
  const isLeg = (x: number, y: number) =>
    y >= 150 && y < 240 && [130, 200, 270].some(at => Math.abs(x - at) < 3)
  const photo = { data: new Uint8Array(width * height * 3), width, height }
  const [coarse, guess] = [new Float32Array(width * height), new Float32Array(width * height)]
  for (let pixel = 0; pixel < coarse.length; pixel++) {
    const [x, y] = [pixel % width, Math.floor(pixel / width)]
    const isStool = isSeat(x, y) || isLeg(x, y)
    photo.data.set(isStool ? [190, 60, 40] : [150 + ((x * 7 + y * 13) % 9), 140, 125], pixel * 3)
    // The coarse outline has taken half of the floor along, and lost the ends of the legs.
    coarse[pixel] = isSeat(x, y) || (x > 120 && x < 280 && y >= 150 && y < 190) ? 1 : 0
    // Legs and floor get the same 0.4, so the guess can't tell them apart.
    guess[pixel] = isSeat(x, y) ? 0.9 : 0.4
  }
  const { figure } = await lookCloser(photo, photo, coarse, guess, 'airy')
  const at = (x: number, y: number) => figure[y * width + x]
  // The legs at row 230 lie below the coarse outline, which ends at 189.
  expect([at(200, 110), at(130, 230), at(200, 230), at(270, 230)]).toEqual([1, 1, 1, 1])
  // The first two points lie between the legs, where the coarse outline said 1.
  expect([at(165, 175), at(235, 175), at(60, 110)]).toEqual([0, 0, 0])
})
