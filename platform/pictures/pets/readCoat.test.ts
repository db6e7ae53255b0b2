/*
 * Paints a flat head in two colours crossed by black rows, and checks that readCoat keeps the tan
 * strong and turns the bluish white into a warm one.
 */
import { expect, test } from 'vitest'
import { channelsOf, lightnessOf, strengthOf } from '../kit/colours'
import { readCoat } from './readCoat'

const SIDE = 200
const HEAD = { x: 50, y: 50, width: 100, height: 100 }
const [BLACK, TAN, SHADED_WHITE] = [
  [32, 30, 34],
  [190, 128, 70],
  [176, 186, 200],
]

/** A head with one colour above its middle and another below; every third row of both is black. */
function readHead(above: number[], below: number[]) {
  const data = new Uint8Array(SIDE * SIDE * 3)
  for (let pixel = 0; pixel < SIDE * SIDE; pixel++) {
    const y = Math.floor(pixel / SIDE)
    // The head's middle is row 100 and its width 100, so the crown is read from rows 60 to 93 and
    // the muzzle from rows 114 to 133: the change at 106 lies between them.
    data.set(y % 3 ? (y < 106 ? above : below) : BLACK, pixel * 3)
  }
  const figure = new Float32Array(SIDE * SIDE).fill(1)
  const seen = { width: SIDE, height: SIDE, figure, fine: figure, faces: [], head: HEAD }
  return readCoat({ raster: { data, width: SIDE, height: SIDE }, seen }, '#808080')
}

test('tan beside black stays tan, and white fur in the shade of a blue sky is cream', () => {
  const { crown, muzzle } = readHead(TAN, SHADED_WHITE)
  expect(strengthOf(crown)).toBeGreaterThan(100)
  const [red, , blue] = channelsOf(muzzle)
  expect(red).toBeGreaterThan(blue)
  expect(lightnessOf(muzzle)).toBeGreaterThan(200)
})
