import { rise } from '../../sight/plane/rise'
import type { Face, Point } from '../../sight/Seen'
import { measureFace, measureTurn } from '../heads/measureFace'
import { fade, type Move, STILL } from './Move'

/** In lengths from the eyes to the chin: how far cheeks move beside a mouth, above and below it, and its least half. */
const [BESIDE, ABOVE, BELOW, NARROW] = [0.34, 0.42, 0.32, 0.1]
/** Corners that go up go apart, too, and the middle of the mouth goes the other way. */
const [APART, BEHIND] = [0.25, 0.12]
/** No corner moves further than these parts of the cheek beside it, which would fold, and of its half of the mouth. */
const [FOLDED, STEEPEST] = [0.5, 0.37]
/** Who smiles already does so much less. How far the middle of a mouth lies below its corners then, in parts of its width, if it shows teeth or not, and how open it is if it does. */
const [LESS, HANGING, TOOTHY, CURVED, OPEN] = [0.55, 0, 0.05, 0.1, 0.2]

/** From aside a mouth that is pulled smirks: how far a face may look away for all of a smile, and for none. */
const ASIDE = [0.25, 0.45] as const

/** Bends a mouth as a whole, from one corner to the other. */
export function bendMouth(face: Face, corners: [number, number], up: Point): Move {
  const { points } = face
  const { length } = measureFace(face)
  const middle = points[66].map((value, axis) => (value + points[62][axis]) / 2)
  const toMouth = ([x, y]: Point): Point => {
    const [dx, dy] = [x - middle[0], y - middle[1]]
    return [-dx * up[1] + dy * up[0], dx * up[0] + dy * up[1]]
  }
  const part = measureSpare(face) * (1 - rise(...ASIDE, Math.abs(measureTurn(face))))
  const sides = [
    { corner: toMouth(points[48]), jaw: toMouth(points[4]), by: corners[0] },
    { corner: toMouth(points[54]), jaw: toMouth(points[12]), by: corners[1] },
  ].map(({ corner, jaw, by }) => {
    const half = Math.max(NARROW * length, Math.abs(corner[0]))
    // Seen from aside there is little cheek beside a mouth, and behind it a wall.
    const beside = Math.max(1, Math.min(BESIDE * length, (Math.abs(jaw[0]) - half) * 0.95))
    const most = Math.min(FOLDED * beside, STEEPEST * half)
    return { half, beside, high: corner[1], by: Math.max(-most, Math.min(most, (by / 100) * length * part)) }
  })
  const back = (-BEHIND * (sides[0].by + sides[1].by)) / 2
  return (x, y) => {
    const [across, high] = toMouth([x, y])
    const { half, beside, high: end, by } = sides[across < 0 ? 0 : 1]
    const far = Math.abs(across) / half
    const aside = fade(Math.max(0, (far - 1) * half) / beside)
    if (!aside) return STILL
    const bent = Math.min(1, far) ** 1.4
    const above = high - end * bent
    const near = aside * fade(above / length / (above > 0 ? ABOVE : BELOW))
    if (!near) return STILL
    const lifted = (back + (by - back) * bent) * near
    const apart = Math.sign(across) * Math.min(1, far) * Math.abs(by) * APART * (by > 0 ? 1 : -0.3) * near
    return [-apart * up[1] + lifted * up[0], apart * up[0] + lifted * up[1]]
  }
}

function measureSpare({ points }: Face): number {
  const across = Math.hypot(points[54][0] - points[48][0], points[54][1] - points[48][1])
  const open = Math.hypot(points[66][0] - points[62][0], points[66][1] - points[62][1])
  const curved = (points[62][1] + points[66][1] - points[48][1] - points[54][1]) / 2
  const smiling = open > across * OPEN ? TOOTHY : CURVED
  return 1 - LESS * rise(HANGING, smiling, curved / across)
}
