import sharp from 'sharp'
import { blurPlane } from '../../sight/plane/blurPlane'
import { rise } from '../../sight/plane/rise'
import type { Photo } from '../../sight/Seen'
import type { Sheet } from '../kit/Pen'

/** How far white card shows around what was cut out, in pixels. */
const RIM = 4

/** Glues somebody who was cut out onto white card, and cuts that out a little larger. */
export async function layOnCard({ raster, seen }: Photo): Promise<Sheet> {
  const { data, width, height } = raster
  const mask = seen.figure.map(value => rise(0.3, 0.7, value))
  const near = blurPlane(blurPlane(mask, width, RIM), width, RIM)
  const card = new Uint8Array(width * height * 4)
  for (let pixel = 0; pixel < near.length; pixel++) {
    for (let channel = 0; channel < 3; channel++)
      card[pixel * 4 + channel] = 255 + (data[pixel * 3 + channel] - 255) * mask[pixel]
    card[pixel * 4 + 3] = rise(0.03, 0.08, near[pixel]) * 255
  }
  const file = sharp(card, { raw: { width, height, channels: 4 } }).png({ compressionLevel: 1 })
  return { file: await file.toBuffer(), width, height }
}
