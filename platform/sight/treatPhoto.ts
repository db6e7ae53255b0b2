import { toSharp } from '../pictures/kit/Raster'
import { openPhoto } from './openPhoto'
import { treatments } from './treatments/treatments'

/** The whole photo as a picture in one manner. */
export async function treatPhoto(
  file: Uint8Array,
  manner: keyof typeof treatments,
  palette?: string[],
): Promise<Uint8Array> {
  const { raster, seen } = await openPhoto(file)
  return toSharp(treatments[manner](raster, seen, palette))
    .jpeg({ quality: 90 })
    .toBuffer()
}
