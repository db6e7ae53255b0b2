/*
 * Colours a portrait made of greys and compares red with blue at three single pixels, so tints may
 * shift as long as their order holds.
 */
import { expect, test } from 'vitest'
import { createTestPhoto } from '../../pictures/guests/testPhoto'
import { colourPhoto } from './colourise'

test('skin is warm, long hair warmer still, and a dark dress has a colour of its own', async () => {
  const { raster, seen } = createTestPhoto({ skin: '#c0c0c0', hair: '#707070', clothes: '#262626' })
  const { data, width } = await colourPhoto({ raster, seen })
  /** By how much red goes beyond blue. */
  const warmthAt = (x: number, y: number) => data[(y * width + x) * 3] - data[(y * width + x) * 3 + 2]
  // The result is as large as the raster, so these are places in the test photo too.
  const [cheek, lock, dress] = [warmthAt(150, 168), warmthAt(90, 130), warmthAt(150, 385)]
  expect(cheek).toBeGreaterThan(20)
  expect(lock).toBeGreaterThan(cheek + 8)
  expect(dress).toBeLessThan(0)
})
