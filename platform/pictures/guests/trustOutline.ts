import sharp from 'sharp'
import { blurPlane } from '../../sight/plane/blurPlane'
import { rise } from '../../sight/plane/rise'
import { toShares } from '../../sight/plane/toShares'
import type { Photo } from '../../sight/Seen'

/** Drawn photos know where their figure stands: what was seen keeps its fine edge, and loses or gains what was wrong. */
export async function trustOutline({ raster, seen }: Photo, outline: string): Promise<Photo> {
  const { width, height } = seen
  const mask = await sharp(Buffer.from(outline, 'base64'))
    .extractChannel(0)
    .resize(width, height, { fit: 'fill', kernel: 'cubic' })
    .raw()
    .toBuffer()
  const soft = blurPlane(toShares(mask), width, Math.max(1, Math.round(width / 220)))
  const figure = seen.figure.map((value, pixel) =>
    Math.min(rise(0.02, 0.2, soft[pixel]), Math.max(value, rise(0.6, 0.95, soft[pixel]))),
  )
  return { raster, seen: { ...seen, figure } }
}
