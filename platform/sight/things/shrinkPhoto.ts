import { type Raster, readRaster, toSharp } from '../../pictures/kit/Raster'

/** What is only looked at as a whole needs few pixels, however long and narrow the photo is. */
export function shrinkPhoto(photo: Raster, longSide: number): Promise<Raster> {
  const scale = longSide / Math.max(photo.width, photo.height)
  const [width, height] = [photo.width, photo.height].map(side => Math.max(8, Math.round(side * scale)))
  return readRaster(toSharp(photo).resize({ width, height, fit: 'fill' }))
}
