/*
 * Paints a small photo of a light-bellied animal in a meadow with one ear missing from its known
 * outline, then checks that regainTips gives back the ear and leaves the meadow alone.
 */
import { expect, test } from 'vitest'
import { regainTips } from './regainTips'

const [WIDTH, HEIGHT] = [240, 160]
const [MEADOW, LIGHT, FUR, RIM] = [
  [130, 126, 84],
  [138, 122, 92],
  [150, 90, 40],
  [48, 30, 22],
]

test('an ear as light as the meadow behind it belongs to the animal for its dark rim', () => {
  const data = new Uint8Array(WIDTH * HEIGHT * 3)
  const figure = new Float32Array(WIDTH * HEIGHT)
  const isEar = (x: number, y: number, grown = 0) =>
    y <= 62 && y > 34 - grown && Math.abs(x - 120) < (y - 32) * 0.24 + grown
  const colourAt = (x: number, y: number) => {
    // The belly has the ear's colour, so the closed ear passes for the animal's own.
    if (Math.hypot((x - 120) / 90, (y - 105) / 45) < 1) return Math.hypot(x - 120, y - 110) < 25 ? LIGHT : FUR
    if (isEar(x, y)) return LIGHT
    return isEar(x, y, 3) ? RIM : MEADOW
  }
  for (let pixel = 0; pixel < figure.length; pixel++) {
    const [x, y] = [pixel % WIDTH, Math.floor(pixel / WIDTH)]
    data.set(colourAt(x, y), pixel * 3)
    if (Math.hypot((x - 120) / 90, (y - 105) / 45) < 1) figure[pixel] = 1
  }
  const whole = regainTips(figure, { data, width: WIDTH, height: HEIGHT })
  // The body starts at row 60, so row 50 was 0 here before.
  expect(whole[50 * WIDTH + 120]).toBe(1)
  expect(whole[50 * WIDTH + 60]).toBe(0)
})
