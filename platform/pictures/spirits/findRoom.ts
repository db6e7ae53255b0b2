import type { Size } from '../../sight/plane/resizePlane'
import type { Standing } from '../guests/standTogether'
import type { Outline } from './outlineSpirit'

/** Where a spirit's feet are, how long a metre is there, and at which side of the picture its wall begins. */
export type Spot = { x: number; y: number; metre: number; side: 1 | -1 }

/** How long a metre is at the most and at the least, in parts of the picture's width. */
export const METRE = { most: 0.47, least: 0.28, step: 0.02 }
/** Where feet may be, in parts of the height. */
const FEET = { high: 0.3, low: 0.74, step: 0.02 }
/** So much air stays between a spirit and the side of the picture, in metres. */
const AIR = 0.05
/** So much of an umbrella may go unseen, but nothing of a lantern, which is so large, and of feet, which are so high. */
const [HIDDEN, LANTERN, SHOES] = [0.02, 0.13, 0.1]

/** Where a spirit is largest of which somebody before it hides next to nothing: beside their face, or else above it. */
export function findRoom(size: Size, somebody: Pick<Standing, 'guest' | 'place'>, outline: Outline): Spot {
  const { width, height } = size
  const reach = Math.max(...outline.places.map(([x]) => x)) + AIR
  let best: Spot & { hidden: number } = { x: 0, y: 0, metre: 0, side: 1, hidden: 2 }
  for (let share = METRE.most; share >= METRE.least; share -= METRE.step)
    for (let feet = FEET.low; feet >= FEET.high; feet -= FEET.step)
      for (const side of [1, -1] as const) {
        const metre = width * share
        const x = side > 0 ? width - reach * metre : reach * metre
        const spot = { x, y: height * feet, metre, side }
        const hidden = measureHidden(spot, somebody, outline)
        if (hidden <= HIDDEN) return spot
        if (hidden < best.hidden) best = { ...spot, hidden }
      }
  return best
}

/** How much of a spirit somebody hides who stands before it; with a part of its lantern or its feet all is lost. */
function measureHidden(
  { x, y, metre, side }: Spot,
  { guest, place }: Pick<Standing, 'guest' | 'place'>,
  { places, lantern }: Outline,
): number {
  const { figure, width, height } = guest.photo.seen
  const isHidden = ([aside, up]: number[]) => {
    const [column, row] = [
      (x + aside * side * metre - place.x) / place.scale,
      (y - up * metre - place.y) / place.scale,
    ].map(Math.round)
    return column >= 0 && column < width && row >= 0 && row < height && figure[row * width + column] > 0.2
  }
  const around = [-1, 0, 1].flatMap(across =>
    [-1, 0, 1].map(down => [lantern[0] + across * LANTERN, lantern[1] + down * LANTERN]),
  )
  const feet = places.filter(([, up]) => up < SHOES)
  return places.filter(isHidden).length / places.length + ([...around, ...feet].some(isHidden) ? 1 : 0)
}
