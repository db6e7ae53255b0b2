import { cropPhoto } from '../../sight/cropPhoto'
import type { Size } from '../../sight/plane/resizePlane'
import type { Photo } from '../../sight/Seen'
import { measureFace } from '../heads/measureFace'

/** How much shows below each chin, in lengths from the eyes to the chin. */
const BELOW = 0.35

/** Of an upright photo a wide picture shows the floor rather than the ceiling, unless it should begin at `from`. */
export async function cropRows(
  photo: Photo,
  shown: Size,
  from?: number,
): Promise<{ photo: Photo; top: number }> {
  const { width, height, faces } = photo.seen
  const tall = Math.round((width * shown.height) / shown.width)
  if (tall >= height) return { photo, top: 0 }
  const heads = faces.map(measureFace)
  const eyes = heads.map(head => head.eyes[1])
  const wanted = from ?? (eyes.length ? Math.min(...eyes) - tall * 0.42 : (height - tall) * 0.6)
  // Rather some hair than a chin stays outside.
  const chins = heads.map(({ chin, length }) => chin[1] + length * BELOW - tall)
  const top = Math.round(Math.min(height - tall, Math.max(0, wanted, ...chins)))
  return { photo: await cropPhoto(photo, { x: 0, y: top, width, height: tall }, width, tall), top }
}
