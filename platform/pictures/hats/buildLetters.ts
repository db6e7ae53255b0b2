/*
 * Covers a lathed felt base with rows of folded letters, widest at the bottom and ending in a
 * single one on top. Each letter gets a place and two directions from its row and index, and its
 * surface then lays a curled sheet along them. Unevenness comes from sines of those same numbers,
 * so the same ring gives the same hat every time.
 */
import { lathe, type Ring } from '../surfaces/lathe'
import { CUTS, type Surface } from '../surfaces/Surface'
import { felt, lightOf } from '../surfaces/weaves'
import type { Headwear } from './Headwear'

/** Rows of letters: how far from the head, how high, how far they lean out, and how many. */
const ROWS: [part: number, beyond: number, up: number, lean: number, count: number][] = [
  [1, 36, 0, 78, 19],
  [1, 22, 5, 66, 17],
  [1, 10, 12, 44, 15],
  [1, 3, 30, 26, 14],
  [0.95, 2, 48, 34, 13],
  [0.78, 0, 64, 48, 11],
  [0.52, 0, 76, 62, 8],
  [0.24, 0, 83, 74, 5],
  [0, 0, 90, 84, 1],
]
const LETTER = { wide: 48, tall: 33 }

/** Made of letters that nobody has answered, like feathers. */
export function buildLetterHat(ring: Ring): Headwear {
  const letters = ROWS.flatMap(([part, beyond, up, lean, count], row) =>
    Array.from({ length: count }, (_, index) => {
      const uneven = Math.sin(index * 12.9 + row * 7.7)
      // Odd rows are shifted by half a letter, so that they cover the gaps of their neighbours.
      const angle = ((index + (row % 2) / 2) / count) * Math.PI * 2 + uneven * 0.07
      const tip = ((lean + uneven * 9) * Math.PI) / 180
      const [sin, cos] = [Math.sin(angle), Math.cos(angle)]
      const roll = uneven * 0.24
      const place = [sin * (ring.wide * part + beyond), up + uneven * 1.5, cos * (ring.deep * part + beyond)]
      // Upwards along the letter, and across it.
      const rising = [-sin * Math.sin(tip), Math.cos(tip), -cos * Math.sin(tip)]
      const across = [cos, 0, -sin]
      // Rows have fewer than 20 letters, so no number occurs twice. As 20 is divisible by both 4
      // and 5, seal and paper depend on the index alone: in every row 1, 5, 9 and so on are
      // sealed.
      return foldLetter(place, rising, across, roll, row * 20 + index)
    }),
  )
  const base = lathe(ring, [
    [0, 0, 74],
    [0.6, 0, 62],
    [0.92, 0, 34],
    [0.99, 0, 0],
    [1, 30, -5],
  ])
  return {
    surfaces: [{ at: base.at, cuts: CUTS, stuff: felt('#cfc6b4') }, ...letters],
    reach: ring.deep + 90,
    tilt: 8,
    seen: 8,
  }
}

const PAPERS = ['#f7f1e3', '#fbf8f1', '#efe3cb', '#f4ece4', '#dfe6ea']
/** What arrived last has a red seal. */
const SEALED = 4

function foldLetter(
  place: number[],
  rising: number[],
  across: number[],
  roll: number,
  number: number,
): Surface {
  const [sin, cos] = [Math.sin(roll), Math.cos(roll)]
  const isSealed = number % SEALED === 1
  const paper = lightOf(PAPERS[number % PAPERS.length])
  return {
    stuff: {
      colour: paper,
      gloss: 0.04,
      polish: 10,
      // `along` counts from the lower edge. In the middle the flap is 19 long and ends at about
      // 14, which the seal around 15 covers. The seal is set last and replaces the shade by -1, a
      // value that the sum before it cannot reach.
      weave: (along, around, woven) => {
        // The flap comes down to a point in the middle.
        const flap = LETTER.tall * 0.58 * (1 - Math.abs(around) / (LETTER.wide / 2))
        const gap = LETTER.tall - along - flap
        woven.height = gap > 0 ? 0 : 0.5
        woven.shade = 1 - 0.3 * Math.exp(-((gap / 0.7) ** 2)) - (gap > 0 ? 0.05 * Math.exp(-gap / 4) : 0)
        if (isSealed && Math.hypot(around, LETTER.tall * 0.46 - along) < 4.6) woven.shade = -1
      },
    },
    cuts: [4, 4],
    at: (u, v, spot) => {
      const [x, y] = [(v - 0.5) * LETTER.wide, (u - 0.5) * LETTER.tall]
      const [a, b] = [x * cos - y * sin, x * sin + y * cos]
      const curl = -((x / LETTER.wide) ** 2) * 12
      for (let axis = 0; axis < 3; axis++) spot[axis] = place[axis] + across[axis] * a + rising[axis] * b
      // Despite its name this points towards the head. `curl` is -3 at the left and right edges,
      // so subtracting it bends them 3 inwards around the hat.
      const out = [
        rising[1] * across[2] - rising[2] * across[1],
        rising[2] * across[0] - rising[0] * across[2],
        rising[0] * across[1] - rising[1] * across[0],
      ]
      for (let axis = 0; axis < 3; axis++) spot[axis] -= out[axis] * curl
      // These are taken before the roll, so flap and seal turn with the paper.
      spot[3] = u * LETTER.tall
      spot[4] = x
    },
  }
}
