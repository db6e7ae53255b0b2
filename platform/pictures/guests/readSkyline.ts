/*
 * Reads the photo once into a row of column heights, evens them out, and returns a function that
 * only interpolates between them.
 */
import type { Guest } from './Guest'

const COLUMNS = 72

/** Where the sky ends in a photo or sketch, from left to right: 0 at the top, 1 at the bottom. */
export function readSkyline({ photo, figure }: Guest): (x: number) => number {
  const { raster, seen } = photo
  const { data, width, height } = raster
  const lightAt = (pixel: number) => data[pixel * 3] + data[pixel * 3 + 1] + data[pixel * 3 + 2]
  const heights = Array.from({ length: COLUMNS }, (_, index) => {
    const x = Math.round(((index + 0.5) / COLUMNS) * (width - 1))
    // Each column has its own sky to compare with, so a slow change from left to right is no edge.
    const sky = lightAt(Math.round(height * 0.03) * width + x)
    for (let y = Math.round(height * 0.04); y < height; y++) {
      const pixel = y * width + x
      if (figure ? seen.figure[pixel] > 0.5 : Math.abs(lightAt(pixel) - sky) > 130) return y / height
    }
    return 1
  })
  const smooth = heights.map((_, index) => {
    // A median drops an outlier one column wide instead of spreading it.
    const near = heights.slice(Math.max(0, index - 2), index + 3).toSorted((a, b) => a - b)
    return near[near.length >> 1]
  })
  return x => {
    // Columns were read at their middles: x = 0.5 gives 35.5, halfway between 35 and 36. The upper
    // limit keeps left + 1 within the array.
    const place = Math.min(COLUMNS - 1.001, Math.max(0, x * COLUMNS - 0.5))
    const left = Math.floor(place)
    return smooth[left] + (smooth[left + 1] - smooth[left]) * (place - left)
  }
}
