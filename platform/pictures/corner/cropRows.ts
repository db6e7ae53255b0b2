import { cropPhoto } from '../../sight/cropPhoto'
import type { Size } from '../../sight/plane/resizePlane'
import type { Photo } from '../../sight/Seen'
import { measureFace } from '../heads/measureFace'

/** How much shows below each chin, in lengths from the eyes to the chin, and above the eyes, in parts of the height. */
const [BELOW, FOREHEAD] = [0.25, 0.28]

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
  // Rather some hair than a chin stays outside, as long as there is a forehead.
  const chins = heads.map(({ chin, length }) => chin[1] + length * BELOW - tall)
  const lowest = Math.min(height - tall, ...eyes.map(eye => eye - tall * FOREHEAD))
  const top = Math.round(Math.max(0, Math.min(lowest, Math.max(wanted, ...chins))))
  return { photo: await cropPhoto(photo, { x: 0, y: top, width, height: tall }, width, tall), top }
}
