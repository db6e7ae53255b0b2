import type { Photo } from '../../sight/Seen'
import type { Eyes } from '../guests/Eyes'
import { toSharp } from '../kit/Raster'
import { repairPhoto } from './repairPhoto'

/** An old photo without its scratches, looked at once more: it shows more people then. */
export async function restorePhoto(photo: Photo, lookAt: Eyes['lookAt']): Promise<Photo> {
  const mended = await repairPhoto(photo)
  return mended === photo ? photo : lookAt(await toSharp(mended.raster).png().toBuffer())
}
