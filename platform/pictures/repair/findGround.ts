import sharp from 'sharp'
import { resizePlane, type Size } from '../../sight/plane/resizePlane'

/** Marks narrower than this window, in pixels of a photo of half the size, are not seen in its median. */
const WINDOW = 13

/** What lies behind all that is small. */
export async function findGround(plane: Float32Array, { width, height }: Size): Promise<Float32Array> {
  const grey = { raw: { width, height, channels: 1 } } as const
  const half = { width: width >> 1, height: height >> 1 }
  const small = await sharp(Uint8Array.from(plane), grey)
    .resize({ ...half, fit: 'fill' })
    .median(WINDOW)
    .extractChannel(0)
    .raw()
    .toBuffer()
  return resizePlane(Float32Array.from(small), half, { width, height })
}
