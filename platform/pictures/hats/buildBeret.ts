import { rise } from '../../sight/plane/rise'
import { noiseOf } from '../kit/Raster'
import { lathe, type Ring } from '../surfaces/lathe'
import { CUTS, type Spot, type Woven } from '../surfaces/Surface'
import { felt } from '../surfaces/weaves'
import type { Headwear } from './Headwear'

const [fuzz, cloud] = [noiseOf(0), noiseOf(14)]

/** Boiled wool: a little uneven, and dull. */
function weaveWool(along: number, around: number, woven: Woven) {
  const hair = fuzz(along * 2.6, around * 2.6)
  woven.height = hair * 0.16 + cloud(along * 3, around * 3) * 0.5
  woven.shade = 0.9 + hair * 0.1 + cloud(along * 1.4, around * 1.4) * 0.09
}

/** Soft felt with a little stalk, pulled down to one side: to the right of the photo, or the left if `side` is -1. */
export function buildBeret(ring: Ring, cloth: string, side: 1 | -1 = 1): Headwear {
  const wool = { ...felt(cloth), weave: weaveWool }
  const fall = (spot: Spot, _beyond: number, angle: number) => {
    const out = Math.min(1.2, Math.hypot(spot[0] / ring.wide, spot[2] / ring.deep))
    const aside = (side * spot[0]) / ring.wide
    const high = rise(-4, 40, spot[1])
    spot[0] += side * high * 10
    // On one side it is drawn up tight, on the other it hangs over the band.
    spot[1] += high * (aside < 0 ? 5 * aside : -15 * aside ** 2)
    // Wool lies in soft folds where it hangs over.
    const fold = Math.sin(side * angle * 4 + 0.6) + 0.5 * Math.sin(side * angle * 9 + out * 4)
    spot[1] += high * out ** 3 * 2.6 * fold * rise(-0.6, 0.8, aside)
    spot[2] -= high * 6
  }
  const top = lathe(
    ring,
    [
      [0, 0, 50],
      [0.4, 0, 53],
      [0.76, 0, 51],
      [1.0, 0, 43],
      [1.14, 0, 29],
      [1.14, 0, 15],
      [1.05, 0, 4],
      [1.0, 0, -1],
      [0.985, 0, -8],
    ],
    fall,
  )
  const stalk = lathe({ wide: 2.6, deep: 2.6 }, [
    [0, 0, 59],
    [1, 0, 58],
    [1.1, 0, 55],
    [1.6, 0, 48],
  ])
  const moved = (u: number, v: number, spot: Spot) => {
    stalk.at(u, v, spot)
    spot[0] += side * 10
    spot[2] -= 6
  }
  const open = (along: number, isInside: boolean) =>
    isInside ? 0.2 : 1 - 0.55 * rise(top.length - 34, top.length - 6, along)
  return {
    surfaces: [
      { at: top.at, cuts: CUTS, stuff: { ...wool, open } },
      { at: moved, cuts: [10, 16], stuff: wool },
    ],
    reach: ring.deep * 1.6,
    tilt: 24,
    seen: 22,
    curved: 15,
    lean: side * 9,
    above: 10,
  }
}
