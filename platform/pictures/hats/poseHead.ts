import type { Face } from '../../sight/Seen'
import { cross, dot, normalise, type Pose, type Way } from '../surfaces/Pose'

/** Usual places in a face, in millimetres from between the eyes: x to the right, y up, z to the viewer. */
const MARKS: [mark: number, ...Way][] = [
  [36, -45, 0, -6],
  [39, -16, -1, 0],
  [42, 16, -1, 0],
  [45, 45, 0, -6],
  [27, 0, 2, 12],
  [30, 0, -38, 32],
  [33, 0, -48, 18],
  [48, -26, -70, 6],
  [54, 26, -70, 6],
  [8, 0, -112, 2],
]

/** Finds out how a head is turned, seen from between its eyes, from where its eyes, nose, mouth and chin lie. */
export function poseHead({ points }: Face): Pose {
  const count = MARKS.length
  const middle = [0, 1, 2].map(axis => MARKS.reduce((sum, mark) => sum + mark[axis + 1], 0) / count)
  const centre = [0, 1].map(axis => MARKS.reduce((sum, [mark]) => sum + points[mark][axis], 0) / count)
  const spread = [0, 1, 2].map(row =>
    [0, 1, 2].map(column =>
      MARKS.reduce(
        (sum, mark) => sum + (mark[row + 1] - middle[row]) * (mark[column + 1] - middle[column]),
        0,
      ),
    ),
  )
  const rows = [0, 1].map(axis =>
    solve(
      spread,
      [0, 1, 2].map(column =>
        MARKS.reduce(
          (sum, mark) => sum + (points[mark[0]][axis] - centre[axis]) * (mark[column + 1] - middle[column]),
          0,
        ),
      ),
    ),
  )
  const [across, down] = rows
  const scale = (Math.hypot(...across) + Math.hypot(...down)) / 2
  const first = normalise(across)
  const second = normalise(down.map(value => -value))
  // Both give way equally until they are at right angles.
  const skew = dot(first, second) / 2
  const right = normalise(first.map((value, axis) => value - skew * second[axis]))
  const up = normalise(second.map((value, axis) => value - skew * first[axis]))
  const near = cross(right, up)
  return {
    right,
    up,
    near,
    scale,
    x: centre[0] - dot(across, middle),
    y: centre[1] - dot(down, middle),
  }
}

/** Three equations, by Cramer's rule. */
function solve([a, b, c]: number[][], sums: number[]): number[] {
  const whole = dot(a, cross(b, c))
  return [dot(sums, cross(b, c)) / whole, dot(a, cross(sums, c)) / whole, dot(a, cross(b, sums)) / whole]
}
