import { cropPhoto } from '../../sight/cropPhoto'
import type { Face, Photo, Point } from '../../sight/Seen'
import { turnPhoto } from '../guests/turnPhoto'
import { findHair } from '../heads/findHair'
import { FALLING, guessHair } from '../heads/guessHair'
import { measureFace } from '../heads/measureFace'
import { mirrorHair } from './mirrorHair'

/** So far a head may lean on shoulders that are straight, in degrees, and how much it loses of all beyond. */
const [KEPT, LOST] = [6, 0.75]
/** The same with long hair, which would no longer hang down. */
const HANGING = 0.25
/** Nobody sees less than this. */
const LEAST = 3
/** What belongs to a head around the eyes, and up to where a photo that ends there cuts it off, in lengths to the chin. */
const [REACH, CUT] = [3.3, 1.5]
/** Between crown and jaw, below the eyes, and what stays beside a face in any case. */
const [HEAD, EAR] = [[-1, 0, 0.6], 0.15]

/** Somebody who holds their head almost upright: new clothes hang straight, and a neck meets them in the middle. */
export async function holdUpright(photo: Photo, face: Face): Promise<Photo> {
  const { eyes, length } = measureFace(face)
  const lean = measureLean(face)
  const alone = { ...photo, seen: { ...photo.seen, faces: [face] } }
  if (Math.abs(lean) <= KEPT) return alone
  const isLong = FALLING.includes(guessHair(findHair(photo, face), face))
  const degrees = (lean - Math.sign(lean) * KEPT) * (isLong ? HANGING : LOST)
  if (Math.abs(degrees) < LEAST) return alone
  const around = (left: number, right: number, below: number, [x, y] = eyes) => ({
    x: x - left,
    y: y - REACH * length,
    width: left + right,
    height: REACH * length + below,
  })
  const side = REACH * length
  const room = around(side, side, side)
  const near = await cropPhoto(alone, room, Math.round(room.width), Math.round(room.height))
  const turned = turnPhoto(mirrorHair(near, -room.x, photo.seen.width - room.x), degrees)
  const [{ points }] = turned.seen.faces
  const { eyes: middle } = measureFace(turned.seen.faces[0])
  // Where the photo cuts somebody off, the turned one ends as well.
  const [cos, sin] = [Math.cos((degrees * Math.PI) / 180), Math.sin((degrees * Math.PI) / 180)]
  const { width, height } = photo.seen
  const reach = (x: number, y: number, [fromX, fromY] = eyes) =>
    Math.min(
      x > 0 ? (width - fromX) / x : x < 0 ? -fromX / x : side,
      y > 0 ? (height - fromY) / y : y < 0 ? -fromY / y : side,
    )
  const heights = HEAD.map((down): Point => [eyes[0] - sin * down * length, eyes[1] + cos * down * length])
  const [left, right] = [-1, 1].map(way => {
    const room = Math.min(...heights.map(from => reach(way * cos, way * sin, from)))
    const cheek = Math.max(...points.map(([x]) => (x - middle[0]) * way)) + EAR * length
    return room < CUT * length ? Math.max(cheek, room) : side
  })
  const below = Math.min(side, reach(-sin, cos))
  const kept = around(left, right, below, middle)
  return cropPhoto(turned, kept, Math.round(kept.width), Math.round(kept.height))
}

/** How far a head leans, in degrees. Of one that looks aside, its eyes alone don't tell. */
function measureLean(face: Face): number {
  const { eyes, chin, lean } = measureFace(face)
  const axis = (Math.atan2(eyes[0] - chin[0], chin[1] - eyes[1]) * 180) / Math.PI
  return (lean + axis) / 2
}
