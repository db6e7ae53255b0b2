/*
 * Builds headwear as lists of surfaces, sized by the half width and half depth of the ring on
 * which it sits. Turned profiles give the bodies, tubes the brims, edges and cords, and balls the
 * round parts. Parts that touch share their measures by hand, so a change to one has to be
 * followed in the other.
 */
import type { Headwear } from '../hats/Headwear'
import { ball, tube } from '../surfaces/forms'
import { lathe, type Ring } from '../surfaces/lathe'
import type { Built, Stuff, Surface } from '../surfaces/Surface'
import { felt, lightOf, plush, shiny } from '../surfaces/weaves'

export function buildNightcap(ring: Ring): Built {
  const cloth: Stuff = {
    colour: lightOf('#5b7fd6'),
    fuzz: 0.3,
    // Stripes 17 wide take turns: 10 gives shade 1, 20 gives 2.3, and 40 is 6 again and gives 1.
    weave: (along, _around, woven) => {
      woven.height = 0
      woven.shade = along % 34 < 17 ? 1 : 2.3
    },
  }
  const sock = lathe(
    ring,
    [
      [0.05, 0, 128],
      [0.3, 0, 112],
      [0.66, 0, 78],
      [0.93, 0, 40],
      [1, 0, 0],
    ],
    spot => {
      // The tip hangs down on one side.
      const up = Math.max(0, spot[1] - 30) / 98
      // Up is 0 as far as height 30 and 1 at the tip, 128. The tip thus moves 128 aside and down
      // to 4, where the ball of the nightcap is placed.
      spot[0] += up ** 1.6 * 128
      spot[1] -= up ** 3 * 124
      spot[2] += up * 10
    },
  )
  // 6.3 is slightly more than a full turn, so the ends overlap and leave no gap.
  const brim = tube(
    u => [Math.sin(u * 6.3) * (ring.wide + 3), 4, Math.cos(u * 6.3) * (ring.deep + 3)],
    () => 13,
    plush('#fdf8ee'),
  )
  return {
    surfaces: [
      { at: sock.at, cuts: [60, 120], stuff: cloth },
      brim,
      ball([128, 2, 10], [19, 19, 19], plush('#fdf8ee')),
    ],
    reach: ring.deep + 70,
  }
}

const PETALS = 6

/** Flowers all around. */
export function buildWreath(ring: Ring): Headwear {
  const count = 11
  const flowers = Array.from({ length: count }, (_, index) => {
    const angle = (index / count) * Math.PI * 2
    // Eleven flowers end on the second colour, so the last differs from the first beside it.
    const colour = ['#ff7fa0', '#fff6ee', '#ffb648'][index % 3]
    const size = 1 + 0.18 * Math.sin(index * 5)
    const petals = Array.from({ length: PETALS }, (_, petal): Surface => {
      const around = (petal / PETALS) * Math.PI * 2 + index
      const [a, b] = [Math.cos(around) * 12 * size, Math.sin(around) * 12 * size]
      // Petals lie in the plane that touches the ring: at angle 0, a goes sideways, b goes up, and
      // the depth stays the same.
      return ball(
        [
          Math.sin(angle) * (ring.wide + 7) + Math.cos(angle) * a,
          9 + b,
          Math.cos(angle) * (ring.deep + 7) - Math.sin(angle) * a,
        ],
        [9.5 * size, 9.5 * size, 6],
        felt(colour),
      )
    })
    // The middle sits 6 further out than the petals, so it shows in front of them.
    const middle: [number, number, number] = [
      Math.sin(angle) * (ring.wide + 13),
      9,
      Math.cos(angle) * (ring.deep + 13),
    ]
    return [...petals, ball(middle, [6 * size, 6 * size, 5], felt(index % 3 === 2 ? '#8a4a2a' : '#ffc93c'))]
  }).flat()
  const twig = tube(
    u => [Math.sin(u * 6.3) * ring.wide, 6, Math.cos(u * 6.3) * ring.deep],
    () => 5,
    felt('#4f8a4a'),
  )
  return { surfaces: [twig, ...flowers], reach: ring.deep + 45, tilt: 4, seen: 4 }
}

/** A board with a tassel, for those who know better. */
export function buildScholarsCap(ring: Ring): Built {
  const cloth = felt('#2c2b5e')
  const cap = lathe(ring, [
    [0.9, 0, 42],
    [0.97, 0, 30],
    [1, 0, 0],
  ])
  const board: Surface = {
    stuff: cloth,
    cuts: [12, 12],
    // The square is turned by 45 degrees: a = b = 1 is the corner at the side, 1.72 widths out,
    // and a = 1, b = -1 the one at 1.6 depths. The edge repeats these two factors.
    at: (u, v, spot) => {
      const [a, b] = [(u - 0.5) * 2, (v - 0.5) * 2]
      spot[0] = (a + b) * ring.wide * 0.86
      spot[1] = 47
      spot[2] = (a - b) * -ring.deep * 0.8
      spot[3] = a * 90
      spot[4] = b * 90
    },
  }
  const edge = tube(
    u => {
      // The remainder lets u = 1 start again at the first corner. At 0.3 the place is 1.2, a fifth
      // of the way along the second side.
      const place = (u * 4 + 4) % 4
      const [side, part] = [Math.floor(place), place % 1]
      const corners = [
        [0, 1],
        [1, 0],
        [0, -1],
        [-1, 0],
        [0, 1],
      ]
      const [from, to] = [corners[side], corners[side + 1]]
      const [x, z] = [0, 1].map(axis => from[axis] + (to[axis] - from[axis]) * part)
      return [x * ring.wide * 1.72, 46, z * ring.deep * 1.6]
    },
    () => 3,
    cloth,
    160,
  )
  // The cord runs outwards level and falls from 0.75 on, to 50 - 0.25 * 230 = -7.5 at its end,
  // where it thickens into the tassel.
  const cord = tube(
    u => [u * ring.wide * 1.2, 50 - Math.max(0, u - 0.75) * 230, ring.deep * 0.85 * u],
    u => (u > 0.9 ? 5 : 2.2),
    shiny('#ffcf4a', 0.2, 10),
  )
  return {
    surfaces: [{ at: cap.at, cuts: [10, 100], stuff: cloth }, board, edge, cord],
    reach: ring.deep * 1.9,
  }
}
