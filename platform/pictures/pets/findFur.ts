import { toColour, toHex } from '../../sight/colourGroups'
import type { Box, Photo } from '../../sight/Seen'
import type { Colour } from '../kit/colours'

/** How much of a head lies next to its neck, and which part of the colours there, from dark to light, is neither shade nor glare. */
const CHIN = 0.3
const MIDST = [0.45, 0.75]

/** The colour around the chin: the neck has it, too. */
export function findFur({ raster, seen }: Photo, head: Box): Colour {
  const colours: ReturnType<typeof toColour>[] = []
  const bottom = Math.min(raster.height, head.y + head.height)
  for (let y = Math.round(head.y + head.height * (1 - CHIN)); y < bottom; y += 3)
    for (let x = Math.max(0, Math.round(head.x)); x < Math.min(raster.width, head.x + head.width); x += 3) {
      const pixel = y * raster.width + x
      if (seen.figure[pixel] > 0.9) colours.push(toColour(raster.data, pixel * 3))
    }
  const [from, to] = MIDST.map(share => Math.floor(colours.length * share))
  const usual = colours.toSorted(([a], [b]) => a - b).slice(from, to + 1)
  const mean = (part: 0 | 1 | 2) =>
    usual.reduce((sum, colour) => sum + colour[part], 0) / Math.max(1, usual.length)
  return toHex([mean(0), mean(1), mean(2)])
}
