import type { Photo } from '../../sight/Seen'
import { measureFace, measureTurn, middleOfHead, TURNED } from '../heads/measureFace'

/** Wide brims and raised arms, in lengths from the eyes to the chin. */
const [OUT, ABOVE] = [1.27, [0.2, 0.5, 0.8, 1.1]]
/** How far a head may lean, in degrees. */
const LEAN = 16

/** Whoever wears a wide hat, raises an arm or looks far aside keeps their own clothes: nothing else would sit. `most` says how far, as `measureTurn` does. */
export function canDress(photo: Photo, most = TURNED): boolean {
  const [face] = photo.seen.faces
  if (Math.abs(measureFace(face).lean) > LEAN || Math.abs(measureTurn(face)) > most) return false
  return !standsOut(photo)
}

/** Whether a wide brim or a raised arm stands out beside somebody's head. */
export function standsOut({ seen: { width, figure, faces } }: Photo): boolean {
  const { eyes, length } = measureFace(faces[0])
  const middle = middleOfHead(faces[0])
  return ABOVE.some(up =>
    [-1, 1].some(side => {
      const [x, y] = [middle + side * OUT * length, eyes[1] - up * length].map(Math.round)
      return x >= 0 && x < width && y >= 0 && figure[y * width + x] > 0.5
    }),
  )
}
