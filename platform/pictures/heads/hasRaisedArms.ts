import type { Face, Photo } from '../../sight/Seen'
import { measureFace, middleOfHead } from './measureFace'

/** Where elbows are beside a head: in lengths from the eyes to the chin, aside and above the chin. */
const ELBOW = { aside: 2.2, heights: [1.9, 1.5, 1.1, 0.7, 0.3] }

export function hasRaisedArms({ seen: { width, height, figure } }: Photo, face: Face): boolean {
  const { eyes, chin, length } = measureFace(face)
  return [-1, 1].some(side =>
    ELBOW.heights.some(up => {
      const [x, y] = [eyes[0] + side * ELBOW.aside * length, chin[1] - up * length].map(Math.round)
      return x >= 0 && y >= 0 && x < width && y < height && figure[y * width + x] > 0.5
    }),
  )
}

/** No hair and no brim reaches so far aside; and from where to where arms would, seen from the eyes. */
const [BESIDE, FROM, TO] = [1.55, -1.8, 0.2]

/** Whether hands may lie in somebody's hair: then there are arms beside it. */
export function hasHandsUp({ seen: { width, height, figure } }: Photo, face: Face): boolean {
  const { eyes, length } = measureFace(face)
  const middle = middleOfHead(face)
  return [-1, 1].some(side => {
    const from = side < 0 ? Math.min(eyes[0], middle) : Math.max(eyes[0], middle)
    const x = Math.round(from + side * BESIDE * length)
    let count = 0
    for (let y = Math.round(eyes[1] + FROM * length); y < eyes[1] + TO * length; y++)
      if (x >= 0 && y >= 0 && x < width && y < height && figure[y * width + x] > 0.5) count++
    return count > length * ARM
  })
}

/** An arm is at least this thick. */
const ARM = 0.15
