import { noiseOf } from '../kit/Raster'
import { ball } from '../surfaces/forms'
import { lathe, type Ring, type Step } from '../surfaces/lathe'
import { CUTS, type Spot, type Surface } from '../surfaces/Surface'
import { felt, lightOf } from '../surfaces/weaves'
import type { Headwear } from './Headwear'

const dent = noiseOf(14)
/** Beaten by hand: no two places shine alike. */
const GOLD: Surface['stuff'] = {
  colour: lightOf('#c98f2e'),
  gloss: 1,
  polish: 18,
  weave: (along, around, woven) => {
    const beaten = dent(along * 3.2, around * 3.2)
    woven.height = beaten * 0.5
    woven.shade = 0.94 + beaten * 0.1
  },
}
const PEARL: Surface['stuff'] = { colour: lightOf('#f3ece0'), gloss: 0.7, polish: 40 }
const JEWELS = ['#a8182c', '#1f4fa8', '#1b7a52'].map((colour): Surface['stuff'] => ({
  colour: lightOf(colour),
  gloss: 1.1,
  polish: 60,
}))
const POINTS = 8
const ROUND = (Math.PI * 2) / POINTS
/** How high the points reach, and how deep it is between them, in parts of that. */
const [TALL, LOW] = [66, 0.46]

/** The cap within it, under which hair lies. */
const VELVET = felt('#7d1530')
const CAP: Step[] = [
  [0, 0, TALL * 0.92],
  [0.45, 0, TALL * 0.88],
  [0.8, 0, TALL * 0.66],
  [0.97, 0, TALL * 0.36],
  [0.98, 0, 0],
]

/** It presses hair together, and is no wider than the head below it. */
const SNUG = 0.88

/** Gold that opens upwards around a cap of velvet, with a pearl on every point. */
export function buildCrown(head: Ring): Headwear {
  const ring = { wide: head.wide * SNUG, deep: head.deep * SNUG }
  const open: Step[] = [
    [1.1, 0, TALL],
    [1.05, 0, TALL * 0.62],
    [1.02, 0, TALL * 0.3],
    [1.01, 0, 0],
  ]
  const cut = (spot: Spot, _beyond: number, angle: number) => {
    const aside = Math.abs(angle / ROUND - Math.round(angle / ROUND)) * 2
    spot[1] *= LOW + (1 - LOW) * (1 - aside) ** 1.15
  }
  const rim: Step[] = [
    [1.02, 0, -3],
    [1.02, 4, 0],
    [1.03, 5, 9],
    [1.04, 3, 18],
    [1.04, 0, 19],
  ]
  const surfaces: Surface[] = [
    { at: lathe(ring, CAP).at, cuts: CUTS, stuff: VELVET },
    { at: lathe(ring, open, cut).at, cuts: CUTS, stuff: GOLD },
    { at: lathe(ring, rim).at, cuts: [14, 160], stuff: GOLD },
  ]
  for (let point = 0; point < POINTS; point++) {
    const angle = point * ROUND
    surfaces.push(placeBall(ring, angle, { part: 1.11, up: TALL + 3, size: 5 }, PEARL))
    surfaces.push(placeBall(ring, angle, { part: 1.06, up: 9, size: 6.5 }, JEWELS[point % JEWELS.length]))
  }
  return { surfaces, reach: ring.deep * 1.5, tilt: 14, seen: 13, above: 14 }
}

type Ball = { part: number; up: number; size: number }

/** A ball at this angle, so far from the middle and so high. */
export function placeBall(
  { wide, deep }: Ring,
  angle: number,
  { part, up, size }: Ball,
  stuff: Surface['stuff'],
): Surface {
  const place: [number, number, number] = [Math.sin(angle) * wide * part, up, Math.cos(angle) * deep * part]
  return { ...ball(place, [size, size, size], stuff), cuts: [10, 16] }
}
