import { toColour } from '../../sight/colourGroups'
import type { Box, Seen } from '../../sight/Seen'
import type { Raster } from '../kit/Raster'

/** How much of a head an open mouth takes at least. */
const LEAST = 0.008
/** What lies further down is something else that is pink: so much of it. */
const STRAY = 0.06

/** Where the tongue of an animal ends that pants: it hangs down further than a head was thought to reach. */
export function findTongue({ data }: Raster, { width, height, figure }: Seen, head: Box): number | undefined {
  const rows: number[] = []
  const [left, right] = [head.x, head.x + head.width * 1.05].map(Math.round)
  const [top, bottom] = [head.y + head.width * 0.55, head.y + head.width * 1.5].map(Math.round)
  for (let y = Math.max(0, top); y < Math.min(height, bottom); y += 2)
    for (let x = Math.max(0, left); x < Math.min(width, right); x += 2) {
      const pixel = y * width + x
      if (figure[pixel] < 0.9) continue
      const [light, red, yellow] = toColour(data, pixel * 3)
      // Fur is as red, but more yellow.
      if (light < 90 || red < 44 || yellow > red * 0.5) continue
      rows.push(y)
    }
  if (rows.length * 4 < head.width ** 2 * LEAST) return undefined
  return rows[Math.floor(rows.length * (1 - STRAY))]
}
