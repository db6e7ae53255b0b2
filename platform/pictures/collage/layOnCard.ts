import sharp from 'sharp'
import { blurPlane } from '../../sight/plane/blurPlane'
import { rise } from '../../sight/plane/rise'
import type { Photo } from '../../sight/Seen'
import type { Sheet } from '../kit/Pen'

/** How far white card shows around what was cut out, in pixels. */
const RIM = 4

/** Glues somebody who was cut out onto white card, and cuts that out a little larger. */
export async function layOnCard({ raster, seen }: Photo): Promise<Sheet> {
  const { data, width } = raster
  const mask = seen.figure.map(value => rise(0.3, 0.7, value))
  const near = blurPlane(blurPlane(mask, width, RIM), width, RIM)
  // Nothing is above a hat.
  const top = Math.max(0, Math.floor(near.findIndex(value => value > 0.02) / width))
  const height = raster.height - top
  const card = new Uint8Array(width * height * 4)
  for (let to = 0, pixel = top * width; pixel < near.length; pixel++, to += 4) {
    for (let channel = 0; channel < 3; channel++)
      card[to + channel] = 255 + (data[pixel * 3 + channel] - 255) * mask[pixel]
    card[to + 3] = rise(0.03, 0.08, near[pixel]) * 255
  }
  const file = sharp(card, { raw: { width, height, channels: 4 } }).png({ compressionLevel: 1 })
  return { file: await file.toBuffer(), width, height }
}
