import { toColour } from '../../sight/colourGroups'
import { fillShape, traceFace } from '../../sight/fillShape'
import { rise } from '../../sight/plane/rise'
import type { Face, Photo } from '../../sight/Seen'
import { findHat } from '../guests/findHat'
import { partPeople } from '../guests/partPeople'
import type { Ring } from './lathe'
import { dot, type Pose } from './poseHead'

/** How steeply hair comes out beside a hat, and how far beside it hair is looked for, in halves of its width. */
const [FALL, ASIDE] = [0.5, 2.1]
/** Where hair ends beside a hat and raised arms begin, in halves of its width. */
const ARMS = { from: 1.78, to: 1.92 }
/** How far below a new hat an old one shows, in millimetres. */
const OLD_HAT = 130

/** Under a hat nothing shows of the hair above its brim. What is left of an old hat below it becomes hair, or goes. */
export function pressHair(photo: Photo, face: Face, pose: Pose, ring: Ring): Photo {
  const { raster, seen } = photo
  const figure = Float32Array.from(seen.figure)
  const data = Uint8Array.from(raster.data)
  const own = seen.faces.length > 1 ? partPeople(seen, seen.faces)[seen.faces.indexOf(face)] : undefined
  const { lineAt, toLevel } = findLine(pose, ring)
  const old = findHat(photo, face)
  const skin = old && fillShape(traceFace(face.points), raster, pose.scale * 3)
  const reach = ring.wide * ASIDE * pose.scale
  const [from, to] = [Math.max(0, Math.round(pose.x - reach)), Math.min(seen.width, pose.x + reach)]
  for (let y = 0; y < Math.min(seen.height, pose.y + reach); y++)
    for (let x = from; x < to; x++) {
      const pixel = y * seen.width + x
      if (!figure[pixel]) continue
      const [level, height] = toLevel(x, y)
      const above = height - lineAt(level)
      const share = own?.[pixel] ?? 1
      // Further out are arms.
      const near = rise(ARMS.to, ARMS.from, Math.abs(level) / ring.wide)
      figure[pixel] *= 1 - rise(-2, 4, above) * share * near
      if (!old || above < -OLD_HAT || skin?.[pixel]) continue
      const colour = toColour(raster.data, pixel * 3)
      if (!old.isHat(colour)) continue
      if (Math.abs(level) > ring.wide * 0.94) figure[pixel] *= 1 - share
      else data.fill(old.hair[0] * (0.6 + colour[0] / 400), pixel * 3, pixel * 3 + 3)
    }
  return { ...photo, raster: { ...raster, data }, seen: { ...seen, figure } }
}

/** Where the front of a hat ends on the head, in millimetres along the hat's own level. */
function findLine(pose: Pose, ring: Ring) {
  const slant = Math.hypot(pose.right[0], pose.up[0])
  const [cos, sin] = [pose.right[0] / slant, pose.up[0] / slant]
  const turn = (x: number, y: number) => [x * cos + y * sin, y * cos - x * sin]
  // The half that one sees: of somebody who looks aside, a temple.
  const facing = Math.atan2(pose.near[0] * ring.wide, pose.near[2] * ring.deep)
  const arc = Array.from({ length: 33 }, (_, index) => {
    const angle = facing + (index / 32 - 0.5) * Math.PI
    const place = [Math.sin(angle) * ring.wide, 0, Math.cos(angle) * ring.deep]
    return turn(dot(pose.right, place), dot(pose.up, place))
  }).toSorted((one, other) => one[0] - other[0])
  const [first, last] = [arc[0], arc[arc.length - 1]]
  return {
    toLevel: (x: number, y: number) => turn((x - pose.x) / pose.scale, (pose.y - y) / pose.scale),
    lineAt: (x: number) => {
      // Beside the head hair comes out from under the brim in a curve.
      if (x <= first[0]) return first[1] - (first[0] - x) * FALL
      if (x >= last[0]) return last[1] - (x - last[0]) * FALL
      const index = arc.findIndex(place => place[0] > x)
      const [one, two] = [arc[index - 1], arc[index]]
      return one[1] + ((two[1] - one[1]) * (x - one[0])) / (two[0] - one[0] || 1)
    },
  }
}
