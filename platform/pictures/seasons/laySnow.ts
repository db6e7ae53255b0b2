import { blurPlane } from '../../sight/plane/blurPlane'
import { rise } from '../../sight/plane/rise'
import { clamp, noiseOf, type Raster } from '../kit/Raster'

const SNOW = [238, 243, 252]
const SHADE = [176, 192, 222]
const lumps = noiseOf(9)
const crumbs = noiseOf(2)

type Cover = {
  /** How thick it lies, in pixels. */
  thick: number
  /** Snow slides off what is steeper. */
  steep: number
  /** How light it is, 0 to 1. */
  light: number
  /** How much of each pixel may be covered. */
  free?: (pixel: number) => number
}

/** Snow on top of whatever begins in the given rows, column by column; 0 is nothing. */
export function laySnow(
  { data, width, height }: Raster,
  tops: Float32Array,
  { thick, steep, light, free }: Cover,
) {
  const result = Uint8Array.from(data)
  const reach = Math.max(2, Math.round(thick * 0.5))
  const depths = tops.map((top, x) => {
    const [before, after] = [tops[Math.max(0, x - reach)], tops[Math.min(width - 1, x + reach)]]
    if (!top || !before || !after) return 0
    const slope = Math.max(Math.abs(after - top), Math.abs(top - before)) / reach
    return rise(steep, steep / 2, slope) * (0.8 + lumps((x * 9) / thick, 3) * 0.3)
  })
  const smooth = blurPlane(Float32Array.from(depths), width, Math.max(1, Math.round(thick / 5)))
  for (let x = 0; x < width; x++) {
    const depth = smooth[x] * thick
    if (depth < 0.6) continue
    const from = tops[x] - depth * 0.45
    for (let y = Math.max(0, Math.floor(from)); y < Math.min(height, from + depth * 3.2); y++) {
      const part = (y + 0.5 - from) / depth
      const solid = Math.min(1, y + 1 - from) * rise(1.1, 0.94, part + crumbs(x, y) * 0.05)
      // Below it a little has been blown against the wall.
      const dust = rise(3, 1, part) * rise(0.1, 1, crumbs(x, y) * 0.5 + lumps(x * 2, y * 2) * 0.4) * 0.7
      const share = Math.max(solid, dust) * (free?.(y * width + x) ?? 1)
      const shade = rise(0.45, 1.05, part) * 0.75
      for (const channel of [0, 1, 2]) {
        const at = (y * width + x) * 3 + channel
        const own = (SNOW[channel] + (SHADE[channel] - SNOW[channel]) * shade) * light
        result[at] = clamp(result[at] + (own - result[at]) * share)
      }
    }
  }
  return { data: result, width, height }
}
