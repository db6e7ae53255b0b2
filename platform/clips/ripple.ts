import type { Raster } from '../pictures/kit/Raster'
import { sway } from './motion'

/** Below this part of a picture of the sea there is water. */
const SHORE = 0.56
/** By how much two places of the same water differ at most. */
const SAME = 60

/** Water draws its reflections to and fro, the more the nearer it is. */
export function ripple(picture: Raster, time: number): Raster {
  const { width, height } = picture
  const data = Uint8Array.from(picture.data)
  for (let y = Math.ceil(height * SHORE); y < height; y++) {
    const near = (y / height - SHORE) / (1 - SHORE)
    const reach = Math.round(sway(time, 1, y / (6 + near * 16)) * (1 + near * 3.4))
    if (!reach) continue
    const start = y * width * 3
    const row = picture.data.subarray(start, start + width * 3)
    for (let x = 0; x < width; x++) {
      const from = Math.min(width - 1, Math.max(0, x + reach))
      // A bank stays where it is.
      if (Math.abs(row[from * 3] - row[x * 3]) + Math.abs(row[from * 3 + 2] - row[x * 3 + 2]) > SAME) continue
      for (let channel = 0; channel < 3; channel++) data[start + x * 3 + channel] = row[from * 3 + channel]
    }
  }
  return { ...picture, data }
}
