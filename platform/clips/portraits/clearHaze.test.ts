/*
 * Checks clearHaze on striped pictures, four dark columns and four light ones in turn, with
 * everything counted as figure.
 */
import { expect, test } from 'vitest'
import type { Photo } from '../../sight/Seen'
import { clearHaze } from './clearHaze'

test('haze goes in its own colour, and what was clear stays as it is', () => {
  const [width, height] = [96, 96]
  const paint = (dark: number[], light: number[]) => {
    const data = Uint8Array.from(
      { length: width * height * 3 },
      (_, at) => (Math.floor(at / 3) % 8 < 4 ? dark : light)[at % 3],
    )
    return {
      raster: { data, width, height },
      seen: { figure: new Float32Array(width * height).fill(1) },
    } as Photo
  }
  const clear = paint([8, 9, 10], [200, 180, 170])
  expect(clearHaze(clear)).toBe(clear.raster)

  // Dark red 150 loses 150 - 14 = 136 and is stretched to 14 * 255 / 119 = 30, while light red 240
  // ends near 222.
  const { data } = clearHaze(paint([150, 90, 60], [240, 200, 180]))
  const [red, green, blue] = data
  expect(Math.max(red, green, blue)).toBeLessThan(90)
  expect(red - blue).toBeLessThan(80)
  expect(data[4 * 3]).toBeGreaterThan(180)
})
