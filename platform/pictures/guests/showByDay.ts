import { isGrey } from '../../sight/isGrey'
import type { Photo } from '../../sight/Seen'
import type { Raster } from '../kit/Raster'
import { findTone } from '../repair/clearStains'
import type { Eyes } from './Eyes'
import { lightNaturally } from './lightNaturally'

/** Somebody in the colours and the light of a fair day. In black and white they would look cut out of a newspaper. */
export async function showByDay(photo: Photo, colour: Eyes['colour']): Promise<Photo> {
  return lightNaturally(isOld(photo.raster) ? { ...photo, raster: await colour(photo) } : photo)
}

/** Without colours, or with the stains of an old photo, which are none. */
export const isOld = (raster: Raster) => isGrey(raster) || Boolean(findTone(raster))
