import { cropPhoto } from '../../sight/cropPhoto'
import { matteEdges } from '../../sight/matteEdges'
import { rise } from '../../sight/plane/rise'
import type { Face, Photo } from '../../sight/Seen'
import { dropBlurred } from '../guests/dropBlurred'
import { keepOne } from '../guests/partPeople'
import { keepPiece } from '../heads/cutHead'
import { hasRaisedArms } from '../heads/hasRaisedArms'
import { measureFace, measureTurn } from '../heads/measureFace'

/** A circle in a photo. */
export type Round = { x: number; y: number; radius: number }
/** Somebody as far as a round picture shows them: their shape in a square of the photo that is `REACH` times as wide, and where their head ends at the latest. */
export type Standing = { cut: Photo; shape: Float32Array; round: Round; face: Face; top: number }

/** In lengths from the eyes to the chin: how large the circle is, and its middle below the eyes and behind them. */
const [RADIUS, LOWER, BEHIND] = [1.3, 0.46, 0.4]
/** Words hide what is lower than this in a circle, in parts of its radius. */
const CHIN = 0.5
/** So far below the end of a photo a circle may reach there. */
const HIDDEN = 0.28
/** A photo may end so much closer to the middle. */
const CLOSEST = 0.84
/** The same where all of the head must lie in the circle. */
const INSIDE = { radius: 1.42, lower: 0.16 }
/** How far hair and hats stand out of the circle at the top. */
const OUT = 0.5
export const REACH = 1.55
/** So much of somebody lies along a side of the photo before that cuts them off, in the same lengths. */
const LEAST_CUT = 0.15

/** Wherever a photo cuts somebody off, a circle ends them: only the top of the head stands out of it. */
export async function standInRound(given: Photo, face: Face, side: number): Promise<Standing> {
  const others = given.seen.faces.filter(other => other !== face)
  const own = dropBlurred({ ...given, seen: { ...given.seen, faces: [face, ...others] } })
  const photo = keepOne(matteEdges(own))
  const { round, isInside } = findRound(photo, face)
  const reach = round.radius * REACH
  const box = { x: round.x - reach, y: round.y - reach, width: reach * 2, height: reach * 2 }
  const cut = await cropPhoto(photo, box, side, side)
  const { seen } = cut
  const [middle, radius] = [side / 2, side / 2 / REACH]
  const shape = seen.figure.map((value, pixel) => {
    if (!value) return 0
    const [x, y] = [(pixel % side) - middle, Math.floor(pixel / side) - middle]
    const far = Math.hypot(x, y) + 0.01
    const out = isInside ? 0 : OUT * rise(0.1, 0.62, -y / far)
    return value * rise(radius * (1 + out) + 1, radius * (1 + out) - 1, far)
  })
  keepPiece(shape, side, seen.faces[0]?.points[30] ?? [middle, middle])
  return { cut, shape, round, face, top: isInside ? round.y - round.radius : 0 }
}

/** Around a head, and no further than a photo shows somebody who goes on beyond it. */
function findRound(photo: Photo, face: Face) {
  const { width, height, figure } = photo.seen
  const { eyes, chin, length } = measureFace(face)
  const isCut = (pixels: number[]) => pixels.filter(pixel => figure[pixel] > 0.5).length > length * LEAST_CUT
  const place = (lower: number, size: number) => {
    const [x, y] = [eyes[0] - measureTurn(face) * BEHIND * length, eyes[1] + lower * length]
    const radius = size * length
    const across = range(x - radius, x + radius, width)
    const down = range(y - radius, y + radius, height)
    const ends = {
      left: x < radius && isCut(down.map(row => row * width)),
      right: x > width - radius && isCut(down.map(row => row * width + width - 1)),
      top: y < radius * (1 + OUT) && isCut(across),
      bottom: y > height - radius && isCut(across.map(column => (height - 1) * width + column)),
    }
    return { x, y, radius, ends }
  }
  const usual = place(LOWER, RADIUS)
  // Arms beside a head would end in the air.
  const isInside = usual.ends.left || usual.ends.right || usual.ends.top || hasRaisedArms(photo, face)
  const { x, y, radius, ends } = isInside ? place(INSIDE.lower, INSIDE.radius) : usual
  const [left, right] = [ends.left ? 0 : -Infinity, ends.right ? width : Infinity]
  const [top, bottom] = [ends.top ? 0 : -Infinity, ends.bottom ? height : Infinity]
  const size = Math.max(radius * CLOSEST, Math.min(radius, x - left, right - x, (bottom - top) / 2))
  const hold = (middle: number, from: number, to: number) =>
    Math.max(from + size, Math.min(to - size, middle))
  return {
    round: {
      x: hold(x, left, right),
      y: hold(Math.max(y, chin[1] - size * CHIN), top, bottom + size * HIDDEN),
      radius: size,
    },
    isInside,
  }
}

function range(from: number, to: number, room: number): number[] {
  const first = Math.max(0, Math.round(from))
  return Array.from(
    { length: Math.max(0, Math.min(room, Math.round(to)) - first) },
    (_, index) => first + index,
  )
}
