import sharp from 'sharp'
import { blurPlane } from '../../sight/plane/blurPlane'
import { rise } from '../../sight/plane/rise'
import type { Photo } from '../../sight/Seen'
import type { Sheet } from '../kit/Pen'

/** How far white card shows around what was cut out, in pixels. */
const RIM = 4

/** Glues somebody who was cut out onto white card, and cuts that out a little larger. */
export async function layOnCard(photo: Photo): Promise<Sheet> {
  const { raster, seen } = glueOnCard(photo)
  const { data, width } = raster
  // Nothing is above a hat.
  const top = Math.max(0, Math.floor(seen.figure.findIndex(Boolean) / width))
  const height = raster.height - top
  const card = new Uint8Array(width * height * 4)
  for (let to = 0, pixel = top * width; to < card.length; pixel++, to += 4) {
    card.set(data.subarray(pixel * 3, pixel * 3 + 3), to)
    card[to + 3] = seen.figure[pixel] * 255
  }
  const file = sharp(card, { raw: { width, height, channels: 4 } }).png({ compressionLevel: 1 })
  return { file: await file.toBuffer(), width, height }
}

/** The same, still as a photo of somebody. */
export function glueOnCard({ raster, seen }: Photo): Photo {
  const { width } = raster
  const mask = seen.figure.map(value => rise(0.3, 0.7, value))
  const near = blurPlane(blurPlane(mask, width, RIM), width, RIM)
  const data = raster.data.map((value, at) => 255 + (value - 255) * mask[Math.floor(at / 3)])
  return {
    raster: { ...raster, data },
    seen: { ...seen, figure: near.map(value => rise(0.03, 0.08, value)) },
  }
}
