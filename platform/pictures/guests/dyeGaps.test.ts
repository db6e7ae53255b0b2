/*
 * Paints a wall-coloured gap into hair and checks that dyeGaps dyes it and leaves a cheek alone.
 */
import { expect, test } from 'vitest'
import { channelsOf } from '../kit/colours'
import { dyeGaps } from './dyeGaps'
import { createTestPhoto } from './testPhoto'

test('a wall that still shows between locks gets the colour of hair, a face stays as it is', () => {
  const photo = createTestPhoto({ hair: '#5c3512', ground: '#2f9fc4' })
  const { data } = photo.raster
  const [gap, cheek] = [212, 150].map(x => (180 * 300 + x) * 3)
  // The same array is passed as `before`, so the gap counts as unchanged and only its hue gives it
  // away.
  for (let y = 170; y < 190; y++)
    for (let x = 210; x < 215; x++) data.set(channelsOf('#2a8fb0'), (y * 300 + x) * 3)
  const { raster } = dyeGaps(photo, photo.raster)
  expect(raster.data[gap]).toBeGreaterThan(raster.data[gap + 2] + 40)
  expect(raster.data.subarray(cheek, cheek + 3)).toEqual(data.subarray(cheek, cheek + 3))
})
