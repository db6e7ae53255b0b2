import type { Photo } from '../../sight/Seen'
import type { Eyes } from '../guests/Eyes'
import { toSharp } from '../kit/Raster'
import { repairPhoto } from './repairPhoto'

/** An old photo without its scratches, looked at once more: it shows more people then. */
export async function restorePhoto(photo: Photo, lookAt: Eyes['lookAt']): Promise<Photo> {
  const raster = await repairPhoto(photo)
  return raster === photo.raster ? photo : lookAt(await toSharp(raster).png().toBuffer())
}
