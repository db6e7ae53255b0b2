import type { Photo } from '../../sight/Seen'
import { comic } from '../../sight/treatments/comic'
import { calmTeeth } from './calmTeeth'

/** A photo as somebody draws it for a comic: what is drawn around people then stays as clean as it is. */
export function inkPhoto(photo: Photo): Photo {
  const { raster, seen } = calmTeeth(photo)
  return { raster: comic(raster, seen), seen }
}
