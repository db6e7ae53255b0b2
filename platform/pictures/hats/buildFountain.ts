/*
 * Builds a hat whose crown is a basin with a column, a smaller bowl and arcs of water. The shared
 * brimmed builder makes the outside, lathed outlines fill it, and each jet computes its own tube.
 * Heights are fixed numbers that have to agree across these parts: water lies below its rims, and
 * jets start at the knob and end just above the lower pool.
 */
import { rise } from '../../sight/plane/rise'
import { lathe, type Ring, type Step } from '../surfaces/lathe'
import type { Surface } from '../surfaces/Surface'
import { felt, lightOf } from '../surfaces/weaves'
import { buildBrimmed } from './buildBrimmed'
import type { Headwear } from './Headwear'

const PORCELAIN: Surface['stuff'] = { colour: lightOf('#f3efe8'), gloss: 0.5, polish: 60 }
const GOLD: Surface['stuff'] = { colour: lightOf('#c99a3f'), gloss: 0.9, polish: 18 }
const POOL: Surface['stuff'] = {
  colour: lightOf('#7fc4d6'),
  gloss: 0.8,
  polish: 50,
  // Only `along` counts, so the ripples close into rings, about 10 apart.
  weave: (along, _around, woven) => {
    woven.height = Math.sin(along * 0.62) * 0.5
    woven.shade = 1 + Math.sin(along * 0.62) * 0.05
  },
}
const WATER: Surface['stuff'] = { colour: lightOf('#d8f0f7'), gloss: 1.1, polish: 24, clear: 0.35 }
const JETS = 9
/** Where the water leaves the fountain, where it falls, and how high it jumps. */
const JET = { from: 138, to: 60, out: 0.72, jump: 13 }

/** The crown is a basin, in the middle of which a fountain plays. */
export function buildFountainHat(ring: Ring): Headwear {
  const wool = felt('#efe9dc')
  // This outline starts at 0.9 instead of 0, which leaves the top open; the pool inside lies at
  // 58, below the rim at 65.
  const brim = buildBrimmed(
    ring,
    {
      crown: [
        [0.9, 0, 64],
        [0.97, 0, 65],
        [1.04, 0, 62],
        [1.03, 0, 42],
        [1.005, 0, 20],
        [1, 1, 0],
      ],
      band: [1, 24],
      brim: ring.wide * 0.5,
      edge: 1.6,
      hang: 7,
    },
    wool,
    GOLD,
  )
  // Outlines whose first number is 0 get their width from the second alone, so column and bowl
  // keep their size on every head, while the lower pool grows with the ring.
  const round = (outline: Step[], stuff: Surface['stuff'], cuts: [number, number] = [40, 90]): Surface => ({
    at: lathe(ring, outline).at,
    cuts,
    stuff,
  })
  const jets = Array.from({ length: JETS }, (_, jet) => buildJet(ring, (jet / JETS) * Math.PI * 2 + 0.2))
  return {
    surfaces: [
      ...brim,
      round(
        [
          [0, 0, 58],
          [0.5, 0, 58],
          [0.96, 0, 58],
        ],
        POOL,
      ),
      round(
        [
          [0, 5, 126],
          [0, 4, 116],
          [0, 5, 98],
          [0, 8, 82],
          [0, 6, 70],
          [0, 14, 58],
        ],
        PORCELAIN,
      ),
      round(
        [
          [0, 5, 92],
          [0, 20, 95],
          [0, 31, 103],
          [0, 34, 109],
          [0, 31, 108],
        ],
        PORCELAIN,
      ),
      round(
        [
          [0, 0, 106],
          [0, 16, 106],
          [0, 32, 106],
        ],
        POOL,
      ),
      round(
        [
          [0, 0, 139],
          [0, 4, 136],
          [0, 6.5, 130],
          [0, 4, 124],
        ],
        GOLD,
      ),
      ...jets,
    ],
    reach: ring.deep + 130,
    tilt: 3,
    seen: 1,
  }
}

/** One arc of water: thin where it leaves, then drop by drop. */
function buildJet(ring: Ring, angle: number): Surface {
  const [sin, cos] = [Math.sin(angle), Math.cos(angle)]
  return {
    stuff: WATER,
    cuts: [90, 10],
    at: (u, v, spot) => {
      const out = 4 + u * ring.wide * JET.out
      // The arc first climbs a little above 138, passes 125 halfway and lands near 60.5, just over
      // the pool at 58. Halfway out it is still well above the bowl's rim at 109.
      const up =
        JET.from + (JET.to - JET.from) * u + 4 * JET.jump * u * (1 - u) + JET.jump * Math.sin(u * 3.1)
      // Beads start in the second half. Their swing of 0.45 stays below 1, so the tube gets
      // thinner between drops but never closes or turns inside out.
      const beads = 1 + Math.sin(u * 46 + angle * 9) * rise(0.5, 1, u) * 0.45
      const thick = (0.9 + u * 0.8) * beads
      const turn = v * Math.PI * 2
      spot[0] = sin * (out + Math.cos(turn) * thick) + cos * Math.sin(turn) * thick * 0.7
      spot[1] = up + Math.cos(turn) * thick * 0.6
      spot[2] = cos * (out + Math.cos(turn) * thick) - sin * Math.sin(turn) * thick * 0.7
      spot[3] = u * 100
      spot[4] = turn * thick
    },
  }
}
