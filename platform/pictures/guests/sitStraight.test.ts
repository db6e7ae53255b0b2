/*
 * Runs sitStraight on made-up photos and reads the pixels it returns, once for the new ground and
 * once for a thin hair.
 */
import { expect, test } from 'vitest'
import { channelsOf } from '../kit/colours'
import { sitStraight } from './sitStraight'
import { createTestPhoto } from './testPhoto'

test.each(['#15171a', '#d9dcde'])(
  'before a wall in %s, the ground gets the colour that was asked for',
  wall => {
    const { raster } = sitStraight(createTestPhoto({ ground: wall, hair: '#5c3512' }), '#ecd9bd')
    // Pixel 60 lies in the top row, where the ground is lightened by 1.02: red 236 becomes 240,
    // well within 12.
    for (const [channel, value] of channelsOf('#ecd9bd').entries())
      expect(Math.abs(raster.data[60 * 3 + channel] - value)).toBeLessThan(12)
  },
)

test('a single hair stays before a plain wall, although it lies outside the outline', () => {
  const light = (hair: string) => {
    const photo = createTestPhoto({ ground: '#7fc0c0', hair: '#2a1a14' })
    for (let x = 222; x < 234; x++)
      for (const y of [129, 130, 131]) photo.raster.data.set(channelsOf(hair), (y * 300 + x) * 3)
    return sitStraight(photo, '#ecd9bd').raster.data.reduce((sum, value) => sum + value, 0)
  }
  // The two photos differ in 36 pixels only, so a lost hair would leave both sums nearly equal.
  expect(light('#7fc0c0') - light('#2a1a14')).toBeGreaterThan(30_000)
})
