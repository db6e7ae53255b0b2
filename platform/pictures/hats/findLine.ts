import type { Ring } from '../surfaces/lathe'
import { dot, type Pose } from '../surfaces/Pose'

/** How steeply hair comes out beside a hat, and how far at the most, in millimetres: further out are arms. */
const [FALL, HAIR] = [0.5, 60]

/** Cosine and sine of the angle at which the photo shows a hat. */
export function findSlant({ right, up }: Pose): [number, number] {
  const slant = Math.hypot(right[0], up[0])
  return [right[0] / slant, up[0] / slant]
}

/** Turns places in the photo so that the hat is level. */
export function findLevel(pose: Pose): (x: number, y: number) => number[] {
  const [cos, sin] = findSlant(pose)
  return (x, y) => [x * cos + y * sin, y * cos - x * sin]
}

/** Where the front of a hat ends on the head, in millimetres along the hat's own level. */
export function findLine(pose: Pose, ring: Ring) {
  const turn = findLevel(pose)
  // The half that one sees: of somebody who looks aside, a temple.
  const facing = Math.atan2(pose.near[0] * ring.wide, pose.near[2] * ring.deep)
  const arc = Array.from({ length: 33 }, (_, index) => {
    const angle = facing + (index / 32 - 0.5) * Math.PI
    const place = [Math.sin(angle) * ring.wide, 0, Math.cos(angle) * ring.deep]
    return turn(dot(pose.right, place), dot(pose.up, place))
  }).toSorted((one, other) => one[0] - other[0])
  const [first, last] = [arc[0], arc[arc.length - 1]]
  return {
    /** Where the head ends to the left and right. */
    sides: [first[0], last[0]],
    toLevel: (x: number, y: number) => turn((x - pose.x) / pose.scale, (pose.y - y) / pose.scale),
    lineAt: (x: number) => {
      // Beside the head hair comes out from under the brim in a curve.
      if (x <= first[0]) return first[1] - Math.min(HAIR, first[0] - x) * FALL
      if (x >= last[0]) return last[1] - Math.min(HAIR, x - last[0]) * FALL
      const index = arc.findIndex(place => place[0] > x)
      const [one, two] = [arc[index - 1], arc[index]]
      return one[1] + ((two[1] - one[1]) * (x - one[0])) / (two[0] - one[0] || 1)
    },
  }
}
