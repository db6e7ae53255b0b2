import type { Photo } from '../../sight/Seen'
import type { Treatment } from '../../sight/treatments/Treatment'
import { calmTeeth } from '../heads/calmTeeth'

/** A photo as somebody draws it: what is drawn around people and in front of them then stays as clean as it is. */
export function redrawPhoto(photo: Photo, treat: Treatment): Photo {
  const { raster, seen } = calmTeeth(photo)
  return { raster: treat(raster, seen), seen }
}
