import type { Face, Photo } from '../../sight/Seen'
import { findHat } from '../heads/findHat'
import { measureForehead } from './measureForehead'

/** Where the hair on top is unlike that beside the face, a forehead lower than this, in millimetres, tells that it is a cap. */
const LOW = 32

/** The cap or hat that somebody has on for certain. */
export function findCap(photo: Photo, face: Face): ReturnType<typeof findHat> {
  const hat = findHat(photo, face)
  return hat?.isDoubtful && measureForehead(photo, face) >= LOW ? undefined : hat
}

/** Whether anybody in a photo has one on. */
export const wearsHat = (photo: Photo) => photo.seen.faces.some(face => findCap(photo, face))
