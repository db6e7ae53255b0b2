import sharp from 'sharp'
import { type Raster, readRaster } from './kit/Raster'

/** A photo whose face goes into a box (x, y, width, height) of a group picture. */
export type FaceSwap<Photo> = { photo: Photo; box: number[] }

// Where people hold their heads in a photo of themselves, in parts of its sides.
const HEAD = { size: 0.56, middle: 0.43 }
// Hair reaches beyond the face.
const REACH = 1.5

/** The group picture with the heads of other people. */
export async function swapFaces(
  group: Buffer,
  swaps: FaceSwap<Buffer>[],
  width: number,
  height: number,
): Promise<Raster> {
  const heads = await Promise.all(
    swaps.map(async ({ photo, box: [x = 0, y = 0, across = 1, down = 1] }) => {
      const size = { width: Math.round(across * REACH), height: Math.round(down * REACH) }
      return {
        input: await cutHead(photo, size.width, size.height),
        left: Math.round(x + (across - size.width) / 2),
        top: Math.round(y + (down - size.height) / 2),
      }
    }),
  )
  const together = await sharp(group).composite(heads).toBuffer()
  return readRaster(sharp(together).resize(width, height, { fit: 'cover' }))
}

async function cutHead(photo: Buffer, width: number, height: number): Promise<Buffer> {
  const { data, info } = await sharp(photo).rotate().toBuffer({ resolveWithObject: true })
  const side = Math.max(1, Math.floor(Math.min(info.width, info.height) * HEAD.size))
  const top = Math.max(0, Math.floor(info.height * HEAD.middle - side / 2))
  const head = { left: Math.floor((info.width - side) / 2), top, width: side, height: side }
  const edge = Buffer.from(
    `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}"><radialGradient id="a"><stop offset=".84"/><stop offset="1" stop-opacity="0"/></radialGradient><rect width="100%" height="100%" fill="url(#a)"/></svg>`,
  )
  return sharp(data)
    .extract(head)
    .resize(width, height, { fit: 'cover' })
    .ensureAlpha()
    .composite([{ input: edge, blend: 'dest-in' }])
    .png()
    .toBuffer()
}
