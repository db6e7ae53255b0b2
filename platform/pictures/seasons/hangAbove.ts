import sharp from 'sharp'
import type { Photo } from '../../sight/Seen'
import { Pen } from '../kit/Pen'
import { clamp, type Raster } from '../kit/Raster'
import { growTwigs } from './growTwigs'
import { hangWashing } from './hangWashing'
import { lightOfSnow } from './layWall'
import { readSeason } from './readSeason'

/** Branches where there can be a tree, or washing on a line, near the upper edge and behind people. */
export async function hangAbove(
  raster: Raster,
  { seen }: Photo,
  wish: string,
  hasTree: boolean,
): Promise<Raster> {
  const { width, height } = raster
  const season = readSeason(wish)
  const side = measureAbove(seen, -1) < measureAbove(seen, 1) ? -1 : 1
  const twigs = hasTree ? growTwigs(season, width, height, side) : undefined
  const above = /washing/.test(wish) ? hangWashing(width, height) : twigs
  const light = readShade(raster)
  const sun = season === 'summer' ? drawSun(width, height, side) : undefined
  const result = Uint8Array.from(raster.data)
  for (const drawing of [sun, above]) {
    if (!drawing) continue
    const data = await sharp(drawing).ensureAlpha().raw().toBuffer()
    for (let pixel = 0; pixel < width * height; pixel++) {
      const share = (data[pixel * 4 + 3] / 255) * (1 - seen.figure[pixel])
      if (!share) continue
      for (const channel of [0, 1, 2]) {
        const at = pixel * 3 + channel
        result[at] = clamp(result[at] + (data[pixel * 4 + channel] * light[channel] - result[at]) * share)
      }
    }
  }
  return { ...raster, data: result }
}

/** It stands beyond the corner from where light falls into the lens. */
function drawSun(width: number, height: number, side: number): Buffer {
  const pen = new Pen(1, width, height)
  const x = side < 0 ? 0 : width
  pen.glow(x, 0, height * 1.1, '#fff0c4', 0.62)
  pen.glow(x, 0, height * 0.4, '#fffbe8', 0.9)
  return pen.svg('all', width, height)
}

/** How light things are before a place, as red, green and blue. */
function readShade(raster: Raster): number[] {
  const means = [0, 1, 2].map(
    channel => raster.data.reduce((sum, value, at) => sum + (at % 3 === channel ? value : 0), 0) * 3,
  )
  const mean = (means[0] + means[1] + means[2]) / 3
  return means.map(own => (0.2 + 0.8 * lightOfSnow(raster)) * (0.7 + (0.3 * own) / mean))
}

/** How much of the upper corner on a side people fill. */
function measureAbove({ figure, width, height }: Photo['seen'], side: number): number {
  let sum = 0
  for (let y = 0; y < height * 0.4; y += 4)
    for (let x = 0; x < width * 0.4; x += 4) sum += figure[y * width + (side < 0 ? x : width - 1 - x)]
  return sum
}
