import type { Raster } from '../../pictures/kit/Raster'
import type { Face } from '../../sight/Seen'
import { closeEye } from './closeEye'
import { findOpening, type Opening } from './findOpening'

/** The eyes that one sees, left and right in the photo. */
type Eyes = (Opening | undefined)[]

/** The same photo with lowered lids: `choose` says how far each eye is closed, 0 to 1. */
export function lowerLids(photo: Raster, face: Face, choose: (eyes: Eyes) => number[]): Raster {
  const { points, hasGlasses } = face
  const result = { ...photo, data: Uint8Array.from(photo.data) }
  const eyes = [points.slice(36, 42), points.slice(42, 48)].map(marks => findOpening(photo, marks, face))
  const shares = choose(eyes)
  for (const [index, eye] of eyes.entries())
    if (eye && shares[index] > 0)
      closeEye(photo, result, eye, { share: shares[index], side: index ? 1 : -1, hasGlasses })
  return result
}
