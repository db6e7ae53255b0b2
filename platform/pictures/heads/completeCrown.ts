import { cropPhoto } from '../../sight/cropPhoto'
import type { Photo } from '../../sight/Seen'
import { measureFace } from './measureFace'
import { roundCrown } from './roundCrown'

/** How far above the eyes hair reaches, in lengths from there to the chin. */
const TALL = 2

/** Hair or a hat that begins so close to the upper edge is cut off by it, in parts of the height. */
const EDGE = 0.013

/** Whoever's hair is cut off by the upper edge of a photo gets a round crown above it. */
export async function completeCrown(photo: Photo): Promise<Photo> {
  const { width, height, figure, faces } = photo.seen
  const { eyes, length } = measureFace(faces[0])
  const room = Math.ceil(eyes[1] < TALL * length ? TALL * length - eyes[1] : 0)
  const edge = Math.round(height * EDGE)
  if (!room || figure[edge * width + Math.round(eyes[0])] < 0.5) return photo
  const size = { width, height: height + room }
  const tall = await cropPhoto(photo, { x: 0, y: -room, ...size }, size.width, size.height)
  return roundCrown({ ...tall, seen: { ...tall.seen, isCut: photo.seen.isCut } })
}
