import { expect, test } from 'vitest'
import { createTestGroup } from '../guests/testPhoto'
import { channelsOf } from '../kit/colours'
import { dressAll } from './dressAll'

/** A hand and a forearm in front of the first person's chest. */
const HAND = { x: 110, y: 330, width: 60, height: 34 }

test('everybody in a group gets new clothes, and their hands and faces stay', async () => {
  const group = createTestGroup()
  const { data, width } = group.raster
  for (let y = HAND.y; y < HAND.y + HAND.height; y++)
    for (let x = HAND.x; x < HAND.x + HAND.width; x++) data.set(channelsOf('#c68458'), (y * width + x) * 3)
  const { raster } = await dressAll(group, { outfit: 'knit', cloth: '#b8232f' })
  const isRed = (x: number, y: number) => {
    const [red, green, blue] = raster.data.subarray((y * width + x) * 3)
    return red > 80 && green < red * 0.6 && blue < red * 0.6
  }
  expect([70, 370, 670].map(x => isRed(x, 340))).toEqual([true, true, true])
  expect(isRed(140, 347)).toBe(false)
  for (const x of [150, 450, 750])
    expect(Array.from(raster.data.subarray((165 * width + x) * 3).slice(0, 3))).toEqual(channelsOf('#c68458'))
})
