import { cropPhoto } from '../../sight/cropPhoto'
import type { Photo } from '../../sight/Seen'

/** The edges of old prints are worn, and marks there are seen in part: so much goes, in parts of the longer side. */
const WORN = 0.015

/** A photo in its own shape, without its outermost edges. */
export function trimEdges(photo: Photo): Promise<Photo> {
  const { width, height } = photo.raster
  const share = (WORN * Math.max(width, height)) / Math.min(width, height)
  const [x, y] = [Math.round(width * share), Math.round(height * share)]
  const box = { x, y, width: width - x * 2, height: height - y * 2 }
  return cropPhoto(photo, box, box.width, box.height)
}
