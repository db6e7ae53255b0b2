/*
 * Paints scenes in flat colours, marks places in them as half seen and checks what judgeHalf
 * writes back into the same figure.
 */
import { expect, test } from 'vitest'
import { judgeHalf } from './judgeHalf'

const [WIDTH, HEIGHT] = [240, 160]
const [WALL, SKIN, HAZE] = [
  [190, 150, 180],
  [150, 90, 60],
  [210, 185, 205],
]

test('what was seen by half is a wrist if it has the colour of skin, and haze beside somebody if not', () => {
  const figure = new Float32Array(WIDTH * HEIGHT)
  const data = new Uint8Array(figure.length * 3)
  for (let pixel = 0; pixel < figure.length; pixel++) {
    const x = pixel % WIDTH
    const isBody = x >= 80 && x < 160
    // Above row 60 a strip 40 wide on either side of the body is half seen: skin on the left, haze
    // on the right.
    const isBeside = Math.floor(pixel / WIDTH) < 60 && x >= 40 && x < 200
    figure[pixel] = isBody ? 1 : isBeside ? 0.5 : 0
    data.set(isBody || (isBeside && x < 80) ? SKIN : isBeside ? HAZE : WALL, pixel * 3)
  }
  judgeHalf({ data, width: WIDTH, height: HEIGHT }, figure)
  const [wrist, haze] = [60, 180].map(x => figure[30 * WIDTH + x])
  expect(wrist).toBeGreaterThan(0.95)
  expect(haze).toBeLessThan(0.05)
})

test('a laptop that has some of the colours of a shirt leaves no scraps beside it', () => {
  const figure = new Float32Array(WIDTH * HEIGHT)
  const data = new Uint8Array(figure.length * 3)
  for (let pixel = 0; pixel < figure.length; pixel++) {
    const x = pixel % WIDTH
    // Only 15 of its 60 columns get the colour of the body, about a quarter: less than the
    // LEAST_OWN of 0.45 that a piece needs to stay.
    const isLaptop = Math.floor(pixel / WIDTH) > 100 && x >= 160 && x < 220
    figure[pixel] = x < 160 ? 1 : isLaptop ? 0.5 : 0
    data.set(x < 160 || (isLaptop && x < 175) ? SKIN : isLaptop ? HAZE : WALL, pixel * 3)
  }
  judgeHalf({ data, width: WIDTH, height: HEIGHT }, figure)
  // Column 168 has that colour, so it goes only because its whole piece does.
  expect(figure[130 * WIDTH + 168]).toBeLessThan(0.3)
})
