import { listPieces } from '../../sight/pieces'
import { blurPlane } from '../../sight/plane/blurPlane'
import type { Photo } from '../../sight/Seen'
import { measureFace } from '../heads/measureFace'

/** How large the gap between a body and its arm is at most, and how far around it cloth is looked at, in lengths from the eyes to the chin. */
const [MOST, NEAR] = [0.9, 0.6]
/** Of the light on that cloth so much reaches the inside of an elbow. */
const SHADE = 0.8
const WHOLE = 0.97

/** Where a photo ends above an elbow that rests on a table, the gap below it would be a hole: there is more cloth, in the shade. */
export function closeCrooks(photo: Photo): Photo {
  const { raster, seen } = photo
  const { width, height, figure, faces } = seen
  if (!faces.length) return photo
  const { length } = measureFace(faces[0])
  const isAtSide = (pixel: number) => pixel % width === 0 || pixel % width === width - 1 || pixel < width
  const gaps = listPieces(width, figure.length, pixel => figure[pixel] < WHOLE)
    .filter(piece => piece.length < (MOST * length) ** 2)
    .filter(piece => piece.some(pixel => pixel >= (height - 1) * width) && !piece.some(isAtSide))
  if (!gaps.length) return photo
  const radius = Math.round(NEAR * length)
  const around = blurPlane(figure, width, radius)
  const data = Uint8Array.from(raster.data)
  const closed = Float32Array.from(figure)
  for (const channel of [0, 1, 2]) {
    const cloth = blurPlane(
      figure.map((value, pixel) => value * raster.data[pixel * 3 + channel]),
      width,
      radius,
    )
    for (const pixel of gaps.flat()) {
      const shade = (cloth[pixel] / Math.max(0.01, around[pixel])) * SHADE
      const at = pixel * 3 + channel
      data[at] = shade + (data[at] - shade) * figure[pixel]
      closed[pixel] = 1
    }
  }
  return { ...photo, raster: { ...raster, data }, seen: { ...seen, figure: closed } }
}
