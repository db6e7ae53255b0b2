import { rise } from '../../sight/plane/rise'
import type { Face, Photo } from '../../sight/Seen'
import { findHat } from '../heads/findHat'
import { measureFace } from '../heads/measureFace'
import { measureSkull } from '../heads/measureSkull'
import type { Pet } from '../pets/findPetHead'
import { measurePetHead } from '../pets/measurePetHead'
import type { Ring } from '../surfaces/lathe'
import { castShadows, type Light } from '../surfaces/lightSurfaces'
import type { Painted } from '../surfaces/Painted'
import { cross, dot, normalise, type Pose, type Way } from '../surfaces/Pose'
import { paintSurfaces } from '../surfaces/paintSurfaces'
import type { Built } from '../surfaces/Surface'
import { findLine } from './findLine'
import type { Headwear } from './Headwear'
import { measureForehead } from './measureForehead'
import { poseHead } from './poseHead'
import { pressHair } from './pressHair'

/** From the eyes to the chin, in millimetres. */
const FACE = 112
/** How wide a head is under a hat, and how much deeper than that. */
const WIDE = { least: 77, most: 87 }
const DEEPER = 1.16
/** Where a hat touches the forehead, before the eyes. */
const NEAR = 4
/** How much further back a wide hat sits on somebody who is seen from the side, in degrees. */
const ASLANT = 13
/** A brim is seen from below by so many degrees at the most. */
const MOST_SEEN = 15
/** Seen from less far below, or above, a brim would be a line; so far a head is bowed until one sees its hat from above. */
const [OPEN, BOWED] = [9, 15]
/** Hats lean of themselves on heads that lean no further than this, in degrees, and less and less from there on. */
const LEANS = [14, 4] as const
/** What has no brim is as wide as the head that one sees, and a little more. */
const SNUG = { least: 73, most: 86, more: 0.97 }

export function measureSnugRing(photo: Photo, face: Face): Ring {
  const [aside, , towards] = poseHead(face).near
  // Of a head that looks aside one sees how deep it is.
  const shown = Math.hypot(towards, aside * DEEPER) / Math.hypot(towards, aside)
  const half = (measureSkull(photo, face).seen * FACE * SNUG.more) / shown
  const wide = Math.min(SNUG.most, Math.max(SNUG.least, half))
  return { wide, deep: wide * DEEPER }
}

export function measureRing(photo: Photo, face: Face): Ring {
  const { half } = measureSkull(photo, face)
  const wide = Math.min(WIDE.most, Math.max(WIDE.least, half * FACE))
  return { wide, deep: wide * DEEPER }
}

/** The pose of a hat: it sits lower at the back, and its middle is that of the head. */
function poseHat(
  face: Face,
  ring: Ring,
  up: number,
  { tilt: wished, seen = MOST_SEEN, curved = 0, lean: usualLean = 0, hasBrim }: Headwear,
): Pose {
  const head = poseHead(face)
  // Who looks up shows more of a brim from below: the hat sits straighter then.
  const bowed = (Math.asin(head.near[1]) * 180) / Math.PI
  const usual = Math.min(wished, seen + bowed)
  const shown = hasBrim && usual - bowed < OPEN ? (bowed < BOWED ? bowed + OPEN : bowed - OPEN) : usual
  // From the side a brim would hide the eyes.
  const tilt =
    Math.max(-6, shown, curved && curved + bowed) +
    (wished > seen ? ASLANT * rise(0.62, 0.85, Math.abs(head.near[0])) : 0)
  const [sin, cos] = [Math.sin((tilt * Math.PI) / 180), Math.cos((tilt * Math.PI) / 180)]
  // On a head that leans it would come out level, or slide off.
  const leaning = (Math.asin(head.right[1]) * 180) / Math.PI
  const lean = usualLean * rise(...LEANS, Math.abs(leaning))
  const [aside, upright] = [Math.sin((lean * Math.PI) / 180), Math.cos((lean * Math.PI) / 180)]
  const turn = ([x, y, z]: number[]): Way => {
    const [over, high] = [x * upright - y * aside, x * aside + y * upright]
    return [over, high * cos - z * sin, high * sin + z * cos]
  }
  const middle = [0, up - ring.deep * sin, NEAR - ring.deep * cos]
  return {
    right: turn(head.right),
    up: turn(head.up),
    near: turn(head.near),
    scale: head.scale,
    x: head.x + dot(head.right, middle) * head.scale,
    y: head.y - dot(head.up, middle) * head.scale,
  }
}

/** Light falls on a hat as it does on the cheeks below it. */
export function readLight({ raster }: Photo, { points, light }: Face): Light {
  const lightness = ([x, y]: number[]) => {
    let sum = 0
    const reach = Math.max(
      1,
      Math.round(Math.hypot(points[16][0] - points[0][0], points[16][1] - points[0][1]) / 30),
    )
    for (const [across, down] of [
      [0, 0],
      [-1, 0],
      [1, 0],
      [0, -1],
      [0, 1],
    ]) {
      const [column, row] = [
        Math.min(raster.width - 1, Math.max(0, Math.round(x + across * reach))),
        Math.min(raster.height - 1, Math.max(0, Math.round(y + down * reach))),
      ]
      sum += raster.data[(row * raster.width + column) * 3 + 1]
    }
    return sum
  }
  const between = (one: number, two: number) =>
    [0, 1].map(axis => (points[one][axis] + points[two][axis]) / 2)
  const [left, right] = [lightness(between(2, 31)), lightness(between(14, 35))]
  const side = Math.max(-1, Math.min(1, ((right - left) / (right + left + 1)) * 2.4))
  return { from: [side * 0.62 + 0.06, 0.5, 0.72], strength: 0.62 + 0.48 * light, tint: [1, 0.98, 0.95] }
}

/** Lays a hat on somebody's head, in its own shadow. */
export async function fitHat(
  photo: Photo,
  face: Face,
  headwear: Headwear,
  ring: Ring,
): Promise<{ hat: Painted; photo: Photo }> {
  // Somebody's own hat must go below the new one.
  const above = findHat(photo, face) ? 0 : (headwear.above ?? 0)
  const pose = poseHat(face, ring, measureForehead(photo, face) + above, headwear)
  const light = readLight(photo, face)
  const arrives = castShadows(headwear, pose, light)
  const hat = await paintSurfaces(headwear, pose, light, { arrives })
  return {
    hat,
    photo: shadeHead(pressHair(photo, face, pose, ring), face, { pose, ring, arrives }),
  }
}

/** An animal's hat is seen a little from above, as animals mostly are, and sits between the ears. */
const PET = { above: 7, lean: 5, forehead: 0.66, sunk: 0.1 }

export async function fitPetHat(
  pet: Pet,
  built: Built,
  ring: Ring,
  size?: number,
): Promise<Painted | undefined> {
  const measured = measurePetHead(pet)
  if (!measured) return undefined
  const { head, forehead, brow, lean: leaning = -PET.lean, isProfile, isRound } = measured
  const wide = Math.min(
    Math.min(head.width, head.height) * PET.forehead,
    isProfile ? forehead : Math.max(head.width * 0.5, forehead),
  )
  // From the side a brim would hide the eye.
  const [above, lean] = [isProfile ? 1 : PET.above, leaning].map(degrees => (degrees * Math.PI) / 180)
  const right: Way = [Math.cos(lean), Math.sin(lean), 0]
  const near: Way = normalise([
    Math.sin(lean) * -Math.sin(above),
    Math.cos(lean) * Math.sin(above),
    Math.cos(above),
  ])
  const scale = wide / ring.wide / 2
  // Where no ears stand, the eyes are close below.
  const isLow = !isProfile && (isRound || brow[1] < head.y + (head.width * PET.sunk) / 2)
  const sunk = wide * (isLow ? -PET.sunk : PET.sunk)
  const [x, y] = [brow[0] - Math.sin(lean) * sunk, brow[1] + Math.cos(lean) * sunk]
  const pose = { right, near, up: cross(near, right), scale, x, y }
  const light: Light = { from: [-0.4, 0.6, 0.7], strength: 1, tint: [1, 0.98, 0.95] }
  return paintSurfaces(built, pose, light, { isWhole: true, size })
}

/** How dark the shadow of a hat is. */
const SHADE = 0.55
/** The same right below its edge, and how far that reaches, in millimetres. */
const [TIGHT, DEEP] = [0.68, 22]
/** Light that has come through skin is red: its shadows are never grey. */
const WARM = [0.6, 1, 1.15]
/** A head is about as round as this, in millimetres; its middle lies so far below and behind the hat's. */
const ROUND = { wide: 78, tall: 128, deep: 104, below: 62 }

/** The shadow that a hat throws on forehead, hair and shoulders. */
function shadeHead(
  photo: Photo,
  face: Face,
  { pose, ring, arrives }: { pose: Pose; ring: Ring; arrives: ReturnType<typeof castShadows> },
): Photo {
  const { raster, seen } = photo
  const data = Uint8Array.from(raster.data)
  const { eyes, length } = measureFace(face)
  const reach = length * 3
  const { right, up, near: towards } = pose
  const { toLevel, lineAt } = findLine(pose, ring)
  for (let y = Math.max(0, Math.round(pose.y - reach)); y < Math.min(seen.height, eyes[1] + reach); y++)
    for (let x = Math.max(0, Math.round(eyes[0] - reach)); x < Math.min(seen.width, eyes[0] + reach); x++) {
      const pixel = y * seen.width + x
      if (seen.figure[pixel] < 0.05) continue
      const [across, above] = [(x - pose.x) / pose.scale, (pose.y - y) / pose.scale]
      const round = 1 - (across / ROUND.wide) ** 2 - ((above + ROUND.below) / ROUND.tall) ** 2
      const depth = ROUND.deep * Math.sqrt(Math.max(0, round))
      const place = [0, 1, 2].map(axis => right[axis] * across + up[axis] * above + towards[axis] * depth)
      const free = arrives(place[0], place[1], place[2], 2.4, 3)
      // Right below its edge no light gets between a hat and a forehead.
      const [level, height] = toLevel(x, y)
      const over = height - lineAt(level)
      // Beside it and above it others stand in the light.
      const isUnder = rise(1.35, 1.1, Math.abs(across) / ring.wide) * rise(90, 50, over)
      const near = isUnder * TIGHT * Math.exp(Math.min(0, over) / DEEP)
      if (free === 1 && near < 0.01) continue
      // Light from everywhere else fills it the more the further down it falls.
      const dark = (1 - near) * (1 - SHADE * (1 - free) * (0.25 + 0.75 * rise(-95, 0, above)))
      const [red, , blue] = data.subarray(pixel * 3, pixel * 3 + 3)
      // Black and white photos stay so.
      const warm = Math.min(1, Math.max(0, (red - blue) / (red + 1)) * 4)
      for (let channel = 0; channel < 3; channel++)
        data[pixel * 3 + channel] *= dark ** (1 + (WARM[channel] - 1) * warm)
    }
  return { raster: { ...raster, data }, seen }
}
