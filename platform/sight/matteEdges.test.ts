/*
 * Runs matteEdges on painted photos whose hair and wall colours are known, then checks how much of
 * each pixel counts as somebody and which colour is left there.
 */
import { expect, test } from 'vitest'
import { createTestPhoto } from '../pictures/guests/testPhoto'
import { channelsOf } from '../pictures/kit/colours'
import { matteEdges } from './matteEdges'

test('between locks the wall goes, and a thin one that it shines through has the colour of hair', () => {
  const [hair, wall] = ['#5c3512', '#7fc0c0'].map(channelsOf)
  const { raster, seen } = createTestPhoto({ ground: '#7fc0c0', hair: '#5c3512' })
  // Half hair and half wall: the first channel becomes (92 + 127) / 2 = 109.5.
  const thin = hair.map((value, channel) => (value + wall[channel]) / 2)
  const [left, lock, right] = [214, 218, 222]
  for (let y = 100; y < 150; y++)
    for (let x = left; x < right; x++) raster.data.set(x === lock ? thin : wall, (y * 300 + x) * 3)
  const cut = matteEdges({ raster, seen })
  const at = 125 * 300 + lock
  // Two columns left of the lock, at 216, the pixel has the plain wall colour.
  expect(cut.seen.figure[at - 2]).toBeLessThan(0.15)
  expect(cut.seen.figure[at]).toBeGreaterThan(0.3)
  // The second channel was painted about 122 where hair has 53, so an unchanged colour would fail
  // here.
  for (const [channel, value] of hair.entries())
    expect(Math.abs(cut.raster.data[at * 3 + channel] - value)).toBeLessThan(30)
})

test('where hair is as dark as the wall, no pieces are missing at the crown', () => {
  const { raster, seen } = createTestPhoto({ ground: '#14110f', hair: '#15110e' })
  // Light falls on a band of the hair.
  for (let y = 68; y < 84; y++)
    for (let x = 78; x < 222; x++) raster.data.set([74, 52, 38], (y * 300 + x) * 3)
  const { figure } = matteEdges({ raster, seen }).seen
  // Counts pixels that were mostly somebody before and mostly wall after, in the rows above 200
  // only.
  const missing = seen.figure.filter(
    (value, pixel) => value > 0.5 && figure[pixel] < 0.5 && pixel < 200 * 300,
  )
  expect(missing.length).toBeLessThan(500)
})
