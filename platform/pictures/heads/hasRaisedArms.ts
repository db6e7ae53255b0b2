import type { Face, Photo } from '../../sight/Seen'
import { measureFace } from './measureFace'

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
