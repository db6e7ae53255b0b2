import type { Photo } from '../../sight/Seen'
import { findHat } from '../heads/findHat'
import { measureForehead } from './fitHat'

/** Where the hair on top is unlike that beside the face, a forehead lower than this, in millimetres, tells that it is a cap. */
const LOW = 32

/** Whether somebody in a photo has a cap or a hat of their own on. */
export function wearsHat(photo: Photo): boolean {
  return photo.seen.faces.some(face => {
    const hat = findHat(photo, face)
    return hat !== undefined && (!hat.isDoubtful || measureForehead(photo, face) < LOW)
  })
}
