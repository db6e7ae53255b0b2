import { rise } from '../../sight/plane/rise'
import { lathe, type Ring } from '../surfaces/lathe'
import { CUTS, type Spot } from '../surfaces/Surface'
import { felt } from '../surfaces/weaves'
import type { Headwear } from './Headwear'

/** Soft felt that falls to one side, with a little stalk. */
export function buildBeret(ring: Ring, cloth: string): Headwear {
  const wool = felt(cloth)
  const fall = (spot: Spot, _beyond: number, angle: number) => {
    const out = Math.min(1, Math.hypot(spot[0] / ring.wide, spot[2] / ring.deep))
    const side = spot[0] / ring.wide
    const high = Math.max(0, spot[1]) / 56
    spot[0] += high * 17
    spot[1] += high * (side < 0 ? 9 * -side : -24 * side ** 2)
    // Wool lies in soft folds where it hangs over.
    spot[1] += high * out ** 2 * (3 * Math.sin(angle * 3 + 1) + 1.6 * Math.sin(angle * 7 + side * 3))
    spot[2] -= high * 8
  }
  const top = lathe(
    ring,
    [
      [0, 0, 60],
      [0.45, 0, 62],
      [0.86, 0, 58],
      [1.08, 0, 47],
      [1.17, 0, 30],
      [1.14, 0, 15],
      [1.05, 0, 4],
      [0.995, 0, -2],
      [0.985, 0, -10],
    ],
    fall,
  )
  const stalk = lathe({ wide: 2.6, deep: 2.6 }, [
    [0, 0, 72],
    [1, 0, 71],
    [1.1, 0, 66],
    [1.6, 0, 57],
  ])
  const moved = (u: number, v: number, spot: Spot) => {
    stalk.at(u, v, spot)
    spot[0] += 17
    spot[2] -= 8
  }
  const open = (along: number, isInside: boolean) =>
    isInside ? 0.2 : 1 - 0.55 * rise(top.length - 34, top.length - 6, along)
  return {
    surfaces: [
      { at: top.at, cuts: CUTS, stuff: { ...wool, open } },
      { at: moved, cuts: [10, 16], stuff: wool },
    ],
    reach: ring.deep * 1.6,
    tilt: 12,
    seen: 9,
  }
}
