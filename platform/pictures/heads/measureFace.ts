import { middleOf } from '../../sight/middleOf'
import type { Face, Point } from '../../sight/Seen'

/** Where eyes and chin are, and how far apart: most things around a head are measured in such lengths. */
type Measures = { eyes: Point; chin: Point; length: number; lean: number }

/** Marks that don't fit together are replaced by the usual places in the face's box. */
export function measureFace({ box, points }: Face): Measures {
  const [left, right] = [middleOf(points.slice(36, 42)), middleOf(points.slice(42, 48))]
  const eyes = middleOf([left, right])
  const chin = points[8]
  const lean = (Math.atan2(right[1] - left[1], right[0] - left[0]) * 180) / Math.PI
  const length = Math.hypot(chin[0] - eyes[0], chin[1] - eyes[1])
  const share = length / box.height
  if (share > 0.42 && share < 0.95 && Math.abs(lean) < 40) return { eyes, chin, length, lean }
  const middle = box.x + box.width / 2
  const [top, bottom] = [box.y + box.height * 0.34, box.y + box.height * 0.98]
  return { eyes: [middle, top], chin: [middle, bottom], length: bottom - top, lean: 0 }
}

/** A face that looks further aside shows its hair on one side. */
export const TURNED = 0.43

/** Where a face looks: 0 at us, -1 and 1 aside, to the left and right of the photo. */
export function measureTurn({ points }: Pick<Face, 'points'>): number {
  const [[leftX, leftY], [rightX, rightY], [x, y]] = [points[0], points[16], points[30]]
  const [across, down] = [rightX - leftX, rightY - leftY]
  const share = ((x - leftX) * across + (y - leftY) * down) / Math.max(1, across ** 2 + down ** 2)
  return Math.max(-1, Math.min(1, share * 2 - 1))
}

/** How far the middle of a whole head lies behind the eyes of somebody who looks aside, in lengths to the chin. */
const BEHIND = 0.5

/** Where the middle of a head is across the photo. */
export function middleOfHead(face: Face): number {
  const { eyes, length } = measureFace(face)
  return eyes[0] - measureTurn(face) * BEHIND * length
}

/** How far the neck lies behind the chin of somebody who looks aside, in lengths to the eyes. */
const NECK = 0.42

/** Where the neck is across the photo, below a head that is upright. */
export function neckOf(face: Face): number {
  const { chin, length } = measureFace(face)
  return chin[0] - measureTurn(face) * NECK * length
}
