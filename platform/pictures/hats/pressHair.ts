import { toColour } from '../../sight/colourGroups'
import { fillShape, traceFace } from '../../sight/fillShape'
import { blurPlane } from '../../sight/plane/blurPlane'
import { rise } from '../../sight/plane/rise'
import type { Face, Photo } from '../../sight/Seen'
import { findHat } from '../guests/findHat'
import { hasRaisedArms } from '../guests/hasRaisedArms'
import { measureFace, measureTurn } from '../guests/measureFace'
import { partPeople } from '../guests/partPeople'
import type { Ring } from '../surfaces/lathe'
import { dot, type Pose } from '../surfaces/Pose'

/** How light hair is in the shade of a hat. */
const HIDDEN_HAIR = 20
/** How steeply hair comes out beside a hat, and how far beside it hair is looked for, in halves of its width. */
const [FALL, ASIDE] = [0.5, 2.1]
/** How far below a new hat an old one shows, in millimetres. */
const OLD_HAT = 105
/** Marks and folds as small as this belong to the old hat around them. */
const FOLD = 8
/** Up to the brows a face is skin for certain. */
const BROWS = 0.04
/** How softly hair ends where an open hat holds it, in millimetres. */
const WITHIN = 10
/** How much narrower a head gets below a brim. */
const ROUND = 0.25
/** Where one sees how raised arms run, in halves of a hat's width, and how steeply they do at the most. */
const ARM = [1.75, 2.4]
const STEEP = 0.8
/** How much thicker arms may get towards the hands, in millimetres, and how soon a hat hides these. */
const [SLACK, HIDDEN] = [6, 2]

/** Under a hat nothing shows of the hair above its brim. What is left of an old hat below it becomes hair, or goes. */
export function pressHair(photo: Photo, face: Face, pose: Pose, ring: Ring, isOpen = false): Photo {
  const { raster, seen } = photo
  const figure = Float32Array.from(seen.figure)
  const data = Uint8Array.from(raster.data)
  const own = seen.faces.length > 1 ? partPeople(seen, seen.faces)[seen.faces.indexOf(face)] : undefined
  const { lineAt, toLevel, sides } = findLine(pose, ring)
  const old = findOldHat(photo, face, pose)
  // Raised arms come from behind the hat.
  const isArm = hasRaisedArms(photo, face) ? traceArms(photo, pose, ring) : () => false
  const reach = ring.wide * ASIDE * pose.scale
  const [from, to] = [Math.max(0, Math.round(pose.x - reach)), Math.min(seen.width, pose.x + reach)]
  for (let y = 0; y < Math.min(seen.height, pose.y + reach); y++)
    for (let x = from; x < to; x++) {
      const pixel = y * seen.width + x
      if (!figure[pixel]) continue
      const [level, height] = toLevel(x, y)
      const above = height - lineAt(level)
      const share = own?.[pixel] ?? 1
      const within = isOpen && !old ? rise(0, WITHIN, Math.min(level - sides[0], sides[1] - level)) : 0
      if (!isArm(level, height)) figure[pixel] *= 1 - rise(-2, 4, above) * share * (1 - within)
      if (!old || above < -OLD_HAT || !old.near[pixel]) continue
      // Heads are round below a brim, too.
      const beyond = old.isBrim ? Infinity : Math.max(sides[0] - level, level - sides[1]) - above * ROUND
      figure[pixel] *= 1 - rise(0.03, 0.15, old.near[pixel]) * share * rise(3, 12, beyond)
      const worn = rise(0.2, 0.4, old.near[pixel]) * share
      for (let channel = 0; channel < 3; channel++)
        data[pixel * 3 + channel] += (old.hair - data[pixel * 3 + channel]) * worn
    }
  return { ...photo, raster: { ...raster, data }, seen: { ...seen, figure } }
}

/** Where somebody's own hat is, and how light the hair under it. */
function findOldHat(photo: Photo, face: Face, { scale }: Pose) {
  const { raster, seen } = photo
  const hat = findHat(photo, face)
  if (!hat || hat.isDoubtful) return findBrim(photo, face)
  const skin = fillShape(traceFace(face.points, BROWS), raster)
  const isHat = seen.figure.map((value, pixel) =>
    value > 0.05 && !skin[pixel] && hat.isHat(toColour(raster.data, pixel * 3)) ? 1 : 0,
  )
  const around = blurPlane(isHat, seen.width, Math.max(1, Math.round(FOLD * scale)))
  return {
    near: around.map((value, pixel) => (skin[pixel] ? 0 : value)),
    hair: hat.hair[0] * 0.7,
    isBrim: false,
  }
}

/** Before the face of somebody who looks aside: in lengths from the eyes to the chin, how far a brim reaches, and its height. */
const BRIM = {
  turned: 0.25,
  aside: [0.3, 0.4, 0.5],
  eyes: [-0.3, -0.15, 0],
  mouth: [0.7, 0.8, 0.9],
  gap: 0.05,
  forehead: 0.35,
}

/** Of a wide hat in the colour of the hair, what stands out before a face that looks aside. Hair would hang down there. */
function findBrim({ seen }: Photo, face: Face) {
  const { width, height, figure } = seen
  const turn = measureTurn(face)
  const { eyes, chin, length } = measureFace(face)
  const side = Math.sign(turn)
  const edge = Math.max(...face.points.map(([x]) => x * side)) * side
  const share = (rows: number[]) => {
    const places = rows.flatMap(down =>
      BRIM.aside.map(aside => [edge + side * aside * length, eyes[1] + down * length]),
    )
    const isIn = ([x, y]: number[]) =>
      x >= 0 && y >= 0 && x < width && y < height && figure[Math.round(y) * width + Math.round(x)] > 0.5
    return places.filter(isIn).length / places.length
  }
  if (Math.abs(turn) < BRIM.turned || share(BRIM.eyes) < 0.8 || share(BRIM.mouth) > 0.2) return undefined
  const shape = fillShape(traceFace(face.points), seen)
  const near = new Float32Array(figure.length)
  let last = edge
  for (let y = Math.min(height - 1, Math.floor(chin[1])); y >= 0; y--) {
    const row = shape.subarray(y * width, (y + 1) * width)
    const end = side < 0 ? row.indexOf(1) : row.lastIndexOf(1)
    // Above the forehead there is no outline to follow.
    if (end >= 0 && y > eyes[1] - length * BRIM.forehead) last = end
    for (let x = 0; x < width; x++) near[y * width + x] = rise(0, BRIM.gap, ((x - last) * side) / length)
  }
  return { near, hair: HIDDEN_HAIR, isBrim: true }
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

/** Turns places in the photo so that the hat is level. */
function findLevel(pose: Pose): (x: number, y: number) => number[] {
  const slant = Math.hypot(pose.right[0], pose.up[0])
  const [cos, sin] = [pose.right[0] / slant, pose.up[0] / slant]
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
      if (x <= first[0]) return first[1] - (first[0] - x) * FALL
      if (x >= last[0]) return last[1] - (x - last[0]) * FALL
      const index = arc.findIndex(place => place[0] > x)
      const [one, two] = [arc[index - 1], arc[index]]
      return one[1] + ((two[1] - one[1]) * (x - one[0])) / (two[0] - one[0] || 1)
    },
  }
}
