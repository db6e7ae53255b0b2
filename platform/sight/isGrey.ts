import type { Raster } from '../pictures/kit/Raster'

const MOST_VARIETY = 0.013

/** Old photos have one tone, grey or brown: their colours differ only in how light they are. */
export function isGrey({ data }: Raster): boolean {
  const tints = [0, 1].map(channel => {
    const values: number[] = []
    for (let at = 0; at < data.length; at += 3 * 41) {
      const light = data[at] + data[at + 1] + data[at + 2] + 90
      values.push((data[at + channel] - data[at + channel + 1]) / light)
    }
    const mean = values.reduce((sum, value) => sum + value, 0) / values.length
    return Math.sqrt(values.reduce((sum, value) => sum + (value - mean) ** 2, 0) / values.length)
  })
  return Math.max(...tints) < MOST_VARIETY
}
