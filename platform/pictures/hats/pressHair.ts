import { rise } from '../../sight/plane/rise'
import type { Face, Photo } from '../../sight/Seen'
import { partPeople } from '../guests/partPeople'
import { hasRaisedArms } from '../heads/hasRaisedArms'
import type { Ring } from '../surfaces/lathe'
import type { Pose } from '../surfaces/Pose'
import { findLevel, findLine } from './findLine'
import { findOldHat, takeOffHat } from './takeOffHat'
import { tuckHair } from './tuckHair'

/** How far beside a hat hair is looked for, in halves of its width. */
const ASIDE = 2.1
/** Where one sees how raised arms run, in halves of a hat's width, and how steeply they do at the most. */
const ARM = [1.75, 2.4]
const STEEP = 0.8
/** How much thicker arms may get towards the hands, in millimetres, and how soon a hat hides these. */
const [SLACK, HIDDEN] = [6, 2]

/** Under a hat nothing shows of the hair above its brim, nor of another hat. */
export function pressHair(given: Photo, face: Face, pose: Pose, ring: Ring): Photo {
  const { faces } = given.seen
  const own = faces.length > 1 ? partPeople(given.seen, faces)[faces.indexOf(face)] : undefined
  const old = findOldHat(given, face, pose)
  const bare = old ? takeOffHat(given, old, { pose, ring, own }) : given
  // A hat has pressed this hair before. Whoever stands close beside somebody would be pulled along.
  const photo = (old && !old.isBrim) || own ? bare : tuckHair(bare, pose, ring)
  const { seen } = photo
  const figure = Float32Array.from(seen.figure)
  const { lineAt, toLevel } = findLine(pose, ring)
  // Raised arms come from behind the hat; what stands out as far may be the brim of an old one.
  const isArm = !old || hasRaisedArms(photo, face) ? traceArms(photo, pose, ring) : () => false
  const reach = ring.wide * ASIDE * pose.scale
  const [from, to] = [Math.max(0, Math.round(pose.x - reach)), Math.min(seen.width, pose.x + reach)]
  for (let y = 0; y < Math.min(seen.height, pose.y + reach); y++)
    for (let x = from; x < to; x++) {
      const pixel = y * seen.width + x
      if (!figure[pixel]) continue
      const [level, height] = toLevel(x, y)
      if (isArm(level, height)) continue
      figure[pixel] *= 1 - rise(-2, 4, height - lineAt(level)) * (own?.[pixel] ?? 1)
    }
  return { ...photo, seen: { ...seen, figure } }
}

/** Arms go on behind a hat as straight as they come: what stands out above them there is hair. */
function traceArms({ seen }: Photo, pose: Pose, ring: Ring) {
  const turn = findLevel(pose)
  const tops = [-1, 1].map(() => ARM.map(() => -Infinity))
  for (let pixel = 0; pixel < seen.figure.length; pixel++) {
    if (seen.figure[pixel] < 0.5) continue
    const [x, y] = [pixel % seen.width, Math.floor(pixel / seen.width)]
    const [level, height] = turn((x - pose.x) / pose.scale, (pose.y - y) / pose.scale)
    const index = ARM.findIndex(place => Math.abs(Math.abs(level) / ring.wide - place) < 0.03)
    if (index < 0) continue
    const side = tops[level < 0 ? 0 : 1]
    side[index] = Math.max(side[index], height)
  }
  const lines = tops.map(([near, far]) => ({
    near,
    slope: Math.max(-STEEP, Math.min(STEEP, (near - far) / ((ARM[1] - ARM[0]) * ring.wide) || 0)),
  }))
  return (level: number, height: number) => {
    const { near, slope } = lines[level < 0 ? 0 : 1]
    const inwards = Math.max(0, ARM[0] * ring.wide - Math.abs(level))
    // On the head itself hands are behind the hat.
    const hidden = Math.max(0, ring.wide * 1.15 - Math.abs(level)) * HIDDEN
    return !inwards || height < near + slope * inwards + SLACK - hidden
  }
}
