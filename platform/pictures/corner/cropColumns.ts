/*
 * Cuts a full-height strip in the proportions of the wanted picture, centred on the faces, else on
 * the weight of the figure, else on the middle, and kept inside the photo.
 */
import { cropPhoto } from '../../sight/cropPhoto'
import type { Size } from '../../sight/plane/resizePlane'
import type { Photo } from '../../sight/Seen'

/** Of a wide photo an upright picture shows whoever is in it, unless they need all of its width. */
export async function cropColumns(photo: Photo, shown: Size): Promise<Photo> {
  const { width, height, faces, figure } = photo.seen
  const wide = Math.round((height * shown.width) / shown.height)
  if (wide >= width) return photo
  // Without faces these become Infinity and -Infinity, so the test below does not stop the crop.
  const from = Math.min(...faces.map(({ box }) => box.x))
  const to = Math.max(...faces.map(({ box }) => box.x + box.width))
  if (to - from > wide * 0.9) return photo
  let [sum, product] = [0, 0]
  for (let pixel = 0; pixel < figure.length; pixel += 7) {
    sum += figure[pixel]
    product += figure[pixel] * (pixel % width)
  }
  const middle = faces.length ? (from + to) / 2 : sum ? product / sum : width / 2
  const x = Math.round(Math.min(width - wide, Math.max(0, middle - wide / 2)))
  return cropPhoto(photo, { x, y: 0, width: wide, height }, wide, height)
}
