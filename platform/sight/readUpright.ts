import sharp from 'sharp'
import { type Raster, readRaster } from '../pictures/kit/Raster'
import { clearBlocks } from './clearBlocks'

/**
 * A photo as it was taken: upright and on white. The squares of its JPEG go if it is small, with sides up to `small`:
 * in larger ones fine scratches would get gaps.
 */
export async function readUpright(file: Uint8Array, small = Number.POSITIVE_INFINITY): Promise<Raster> {
  const { format, orientation = 1 } = await sharp(file).metadata()
  const photo = await readRaster(sharp(file).rotate().flatten({ background: '#fff' }))
  // Turned photos may begin within a square.
  const hasBlocks = format === 'jpeg' && orientation === 1 && Math.max(photo.width, photo.height) <= small
  return hasBlocks ? clearBlocks(photo) : photo
}
