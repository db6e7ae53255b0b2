import type { Face, Photo } from '../../sight/Seen'
import { measureFace, middleOfHead } from './measureFace'

/** From where to where a head has its full width, seen from the eyes, and half of that, in lengths from there to the chin. */
const [TOP, BOTTOM, HALF] = [-1, 0.2, 1]
/** So much of that may be missing. */
const MOST = 0.4

/** Whether somebody's head can be set on another body: not if the photo cuts through it. They look best in what they wear. */
export function comesOff({ seen: { width, height, figure } }: Photo, face: Face): boolean {
  const { eyes, length } = measureFace(face)
  const middle = middleOfHead(face)
  return [0, width - 1].every(edge => {
    if (Math.abs(edge - middle) > HALF * length) return true
    let count = 0
    for (let y = Math.round(eyes[1] + TOP * length); y < eyes[1] + BOTTOM * length; y++)
      if (y >= 0 && y < height && figure[y * width + edge] > 0.5) count++
    return count < MOST * length
  })
}
