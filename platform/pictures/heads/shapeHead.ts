import { cutPlane } from '../../sight/cutRaster'
import { fillShape, traceFace } from '../../sight/fillShape'
import { resizePlane } from '../../sight/plane/resizePlane'
import { rise } from '../../sight/plane/rise'
import type { Box, Face, Point, Seen } from '../../sight/Seen'
import type { HairStyle } from '../people/hair'
import type { HairField } from './findHair'
import { guessHair } from './guessHair'
import { measureFace, measureTurn, TURNED } from './measureFace'

/** How far hair reaches below the eyes, in lengths from there to the chin. */
const LONGEST = 2.4
const CROWDED = 0.5
const REACH: Partial<Record<HairStyle, number>> & { bob: number } = {
  bald: 0.5,
  short: 0.55,
  pixie: 0.8,
  afro: 1,
  bob: 1.5,
  pigtails: 1.7,
  scarf: 1.2,
}

/** A head down to its jaw, with all hair that hangs from it; `box` is the part of the photo that is looked at. */
export function shapeHead(seen: Seen, face: Face, hair: HairField, box: Box): Float32Array {
  const { eyes, length } = measureFace(face)
  const jaw = face.points.slice(0, 17).map(([x, y]) => hair.place(x, y))
  const [left, right] = [jaw[0][0], jaw[16][0]]
  const [middle, half] = [(left + right) / 2, Math.max(0.4, (right - left) / 2)]
  // Ears and the back of the head lie behind a face that looks aside, and short hair does.
  const turn = measureTurn(face)
  const skull = middle - turn * 0.4
  const others = seen.faces.filter(other => other !== face)
  // In a crowd long hair ends where it may be somebody else's, as it does on dark clothes.
  const isLost = hair.isLikeCloth || others.length > 0
  const style = guessHair(hair, face)
  const longest = REACH[style] ?? (isLost ? REACH.bob : LONGEST)
  const isShort = longest < 1
  // All of this is soft: the fine edge is that of the figure.
  const step = Math.min(4, Math.max(1, Math.round(length / 60)))
  const small = { width: Math.ceil(box.width / step), height: Math.ceil(box.height / step) }
  const outline = traceFace(face.points).map(([x, y]): Point => [(x - box.x) / step, (y - box.y) / step])
  const shape = fillShape(outline, small, length / 45 / step)
  const [[, edge], [, floor]] = [0, seen.height].map(row => hair.place(eyes[0], row))
  const end = Math.min(longest, floor)
  const isCut = edge > -1.45 && seen.figure[Math.round(eyes[0])] > 0.5
  const coarse = shape.map((inside, pixel) => {
    const column = pixel % small.width
    const place: Point = [
      box.x + (column + 0.5) * step,
      box.y + ((pixel - column) / small.width + 0.5) * step,
    ]
    if (others.some(other => distanceTo(other, place) < distanceTo(face, place))) return 0
    const [x, y] = hair.place(...place)
    // Forehead, ears and whatever somebody wears on top.
    const down = (y + 0.3) / (y < -0.3 ? 1.5 : 0.78)
    const dome = rise(1.06, 0.98, Math.hypot((x - skull) / (half + 0.2 + Math.abs(turn) * 0.2), down))
    const away = Math.max(left - x, x - right)
    // Beside the cheeks of somebody with short hair others stand, or shade.
    const room = isShort
      ? 0.18 * rise(0.5, 0.05, y) + rise(-0.1, -0.7, y) * 0.9
      : others.length
        ? CROWDED
        : LONGEST
    const height = isShort ? rise(1.12, 1, Math.hypot((x - middle) / (half + 0.6), (y + 0.2) / 1.65)) : 1
    const isBefore =
      longest <= REACH.bob && Math.abs(turn) > TURNED && y > 0.2 && (turn > 0 ? x > right : x < left)
    const lock =
      (isBefore ? 0 : 1) *
      rise(0.3, 0.62, hair.at(x, y)) *
      rise(end, end * 0.68, y) *
      rise(room + 0.12, room, away) *
      height
    // With long hair there is nothing else, however light it is.
    const fair = isShort || isBefore || y < -0.6 ? 0 : rise(1.1, 0.6, y) * rise(0.5, 0.34, away)
    // A scarf goes around the chin.
    const wrap =
      style === 'scarf' ? rise(1.06, 0.96, Math.hypot((x - middle) / (half + 0.42), (y - 0.25) / 1.5)) : 0
    // A photo that ends above the brows leaves a flat head.
    const crown = isCut && y < 0 ? rise(1.02, 0.94, Math.hypot((x - middle) / (half + 0.34), y / edge)) : 1
    return Math.min(crown, Math.max(inside, dome, fair, lock, wrap))
  })
  const figure = cutPlane(seen.figure, seen, box)
  return resizePlane(coarse, small, box).map((value, pixel) => Math.min(value, figure[pixel]))
}

/** In widths of that face, from its middle. */
function distanceTo({ box }: Face, [x, y]: Point): number {
  return Math.hypot(x - box.x - box.width / 2, y - box.y - box.height / 2) / box.width
}
