import type { Raster } from '../pictures/kit/Raster'
import type { Seen } from '../sight/Seen'
import { sway } from './motion'

/** Below this part of a picture of the sea there is water. */
const SHORE = 0.56
/** By how much two places of the same water differ at most. */
const SAME = 60

/** Water draws its reflections to and fro, the more the nearer it is. People stand still in it. */
export function ripple({ data, width, height }: Raster, { figure }: Seen, time: number) {
  for (let y = Math.ceil(height * SHORE); y < height; y++) {
    const near = (y / height - SHORE) / (1 - SHORE)
    const reach = Math.round(sway(time, 1, y / (6 + near * 16)) * (1 + near * 3.4))
    if (!reach) continue
    const start = y * width * 3
    const row = data.slice(start, start + width * 3)
    for (let x = 0; x < width; x++) {
      const from = Math.min(width - 1, Math.max(0, x + reach))
      if (figure[y * width + x] > 0.3 || figure[y * width + from] > 0.3) continue
      // A bank stays where it is.
      if (Math.abs(row[from * 3] - row[x * 3]) + Math.abs(row[from * 3 + 2] - row[x * 3 + 2]) > SAME) continue
      for (let channel = 0; channel < 3; channel++) data[start + x * 3 + channel] = row[from * 3 + channel]
    }
  }
}
