import { expect, test } from 'vitest'
import { channelsOf } from '../kit/colours'
import { sitStraight } from './sitStraight'
import { createTestPhoto } from './testPhoto'

test.each([
  ['dark', '#15171a', {}, [0, 110]],
  ['bright', '#d9dcde', {}, [200, 255]],
  ['dark, behind new clothes', '#15171a', { isDressed: true }, [200, 255]],
])('a wall that was %s gets a ground that hair can lie before', (_, wall, options, [least, most]) => {
  const { raster } = sitStraight(createTestPhoto({ ground: wall, hair: '#1c1512' }), '#ecd9bd', options)
  const [corner] = raster.data.subarray(60 * 3)
  expect(corner).toBeGreaterThanOrEqual(least)
  expect(corner).toBeLessThanOrEqual(most)
})

test('a single hair stays before a plain wall, although it lies outside the outline', () => {
  const light = (hair: string) => {
    const photo = createTestPhoto({ ground: '#7fc0c0', hair: '#2a1a14' })
    for (let x = 222; x < 234; x++)
      for (const y of [129, 130, 131]) photo.raster.data.set(channelsOf(hair), (y * 300 + x) * 3)
    return sitStraight(photo, '#ecd9bd').raster.data.reduce((sum, value) => sum + value, 0)
  }
  expect(light('#7fc0c0') - light('#2a1a14')).toBeGreaterThan(30_000)
})
