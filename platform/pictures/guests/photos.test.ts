import { expect, test } from 'vitest'
import { channelsOf } from '../kit/colours'
import type { Raster } from '../kit/Raster'
import { changeClothes } from './changeClothes'
import { evenLight } from './evenLight'
import { repairPhoto } from './repairPhoto'
import { createTestPhoto } from './testPhoto'

const colourAt = ({ data, width }: Raster, x: number, y: number) =>
  Array.from(data.subarray((y * width + x) * 3, (y * width + x) * 3 + 3))
const CHEEK = [150, 165] as const
const CHEST = [150, 330] as const

test.each([
  ['dark skin in good light stays as it is', { skin: '#54301f' }, false],
  ['a face in the dark becomes lighter', { skin: '#54301f', light: 0.35 }, true],
])('%s', (_, look, isLifted) => {
  const photo = createTestPhoto(look)
  const [red] = colourAt(evenLight(photo).raster, ...CHEEK)
  expect(red > channelsOf(look.skin)[0] + 10).toBe(isLifted)
})

test('new clothes leave the face alone', () => {
  const { raster } = changeClothes(createTestPhoto(), '#d9382f')
  const [red, , blue] = colourAt(raster, ...CHEST)
  expect(red - blue).toBeGreaterThan(80)
  expect(colourAt(raster, ...CHEEK)).toEqual(channelsOf('#c68458'))
})

test('a torn corner is filled with what was next to it, a scratch goes', async () => {
  const { raster } = createTestPhoto()
  const damaged = { ...raster, data: Uint8Array.from(raster.data) }
  for (let y = 0; y < 70; y++)
    for (let x = 230 + y; x < 300; x++) damaged.data.fill(20, (y * 300 + x) * 3, (y * 300 + x) * 3 + 3)
  for (let y = 100; y < 380; y++) damaged.data.fill(250, (y * 300 + 30) * 3, (y * 300 + 30) * 3 + 3)
  const mended = await repairPhoto(damaged)
  const wall = colourAt(mended, 60, 40)
  for (const [x, y] of [
    [285, 12],
    [30, 200],
  ] as const)
    expect(Math.abs(colourAt(mended, x, y)[1] - wall[1])).toBeLessThan(16)
})
