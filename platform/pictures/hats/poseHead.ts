import type { Face } from '../../sight/Seen'

export type Way = [number, number, number]

/** How a head is turned: what in the photo is to the right, up and towards the viewer, seen from the head itself. */
export type Pose = {
  right: Way
  up: Way
  near: Way
  /** Between the eyes, in pixels. */
  x: number
  y: number
  /** Pixels in a millimetre. */
  scale: number
}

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

/** Finds out how a head is turned from where its eyes, nose, mouth and chin lie. */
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

export const dot = (one: number[], other: number[]) =>
  one[0] * other[0] + one[1] * other[1] + one[2] * other[2]

export const cross = (one: number[], other: number[]): Way => [
  one[1] * other[2] - one[2] * other[1],
  one[2] * other[0] - one[0] * other[2],
  one[0] * other[1] - one[1] * other[0],
]

export function normalise(way: number[]): Way {
  const length = Math.hypot(...way) || 1
  return [way[0] / length, way[1] / length, way[2] / length]
}
