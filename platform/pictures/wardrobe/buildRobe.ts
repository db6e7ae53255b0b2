/*
 * Turns a profile of shoulders around a neck and hangs a robe's parts on it, all returned as one
 * flat list of surfaces. Cape, pearls, braid, buttons and medals find their place through `on`, by
 * `u` and `v` on the body, so they follow when its profile or folds change. Ruff and hems are
 * reckoned from the neck ring and epaulettes in plain coordinates, so these have to be moved by
 * hand. The front is at `v` 0.5, y grows upwards and z towards the front.
 */
import { ball, both, tube } from '../surfaces/forms'
import { lathe, type Ring, type Step } from '../surfaces/lathe'
import type { Spot, Stuff, Surface } from '../surfaces/Surface'
import { lightOf, plush, shiny } from '../surfaces/weaves'
import type { Gala } from './gala'

/** Around a neck, on shoulders that are 470 wide. */
const NECK: Ring = { wide: 84, deep: 70 }
/**
 * The first number multiplies the neck's ring, the last is a height: 84 * 2.8 is about 235 to each
 * side, which gives the 470 of the shoulders.
 */
const SHOULDERS: Step[] = [
  [1, 0, 10],
  [1.08, 0, -2],
  [1.55, 0, -20],
  [2.2, 0, -48],
  [2.66, 0, -104],
  [2.8, 0, -210],
  [2.84, 0, -500],
]
const GOLD = shiny('#d9a02c', 0.9, 14)
const velvet = (colour: string): Stuff => ({ colour: lightOf(colour), fuzz: 0.5, gloss: 0.05, polish: 6 })

/** Cloth hangs in folds, the deeper the further down. */
const hang = (spot: Spot, _beyond: number, angle: number) => {
  // Nothing folds above -30, so the neckline stays smooth. At -105 `low` is 0.5 and folds are 3%
  // deep, from -180 down they have their full 6%.
  const low = Math.min(1, Math.max(0, -spot[1] - 30) / 150)
  // The inner sine shifts the folds so that they are not evenly spaced. Both factors of the angle
  // are whole numbers, or the cloth would not meet itself after a full turn.
  const fold = 1 + 0.06 * low * Math.sin(angle * 15 + 2 * Math.sin(angle * 3 + 0.7))
  spot[0] *= fold
  spot[2] *= fold
}
const body = lathe(NECK, SHOULDERS, hang)

/** A place on a surface that goes around the neck: `u` down from there, `v` around it, lifted off the cloth. */
function over(surface: Pick<Surface, 'at'>, u: number, v: number, lift: number): [number, number, number] {
  const spot = new Float64Array(8)
  surface.at(u, v, spot)
  // A spot on the axis has no direction outwards; 1 avoids dividing by zero there.
  const far = Math.hypot(spot[0], spot[2]) || 1
  // With a lift of 10, a spot at (30, -50, 40) is 50 from the axis and moves to (36, -45, 48).
  return [spot[0] * (1 + lift / far), spot[1] + lift * 0.5, spot[2] * (1 + lift / far)]
}
const on = (u: number, v: number, lift: number) => over(body, u, v, lift)

/** What an animal of rank wears from the neck down. */
export function buildRobe({ cloth, collar, hasCape, hasMedals }: Gala): Surface[] {
  return [
    { at: body.at, cuts: [50, 200], stuff: velvet(cloth) },
    ...(hasCape ? both(buildCape) : []),
    ...(collar === 'lace' ? buildRuff() : collar === 'braid' ? buildUniform(cloth) : buildErmine()),
    ...(hasMedals ? Array.from({ length: 8 }, (_, index) => buildMedal(index)).flat() : []),
  ]
}

/** The neck itself, in the colour of the fur. */
export function buildNeck(fur: string): Surface {
  // The neck ends at -14, below the upper edge of the robe at 10 and narrower than the cloth
  // there, so no gap shows between them.
  const neck = lathe(NECK, [
    [0.8, 0, 190],
    [0.82, 0, 110],
    [0.9, 0, 40],
    [1.02, 0, -14],
  ])
  return { at: neck.at, cuts: [20, 100], stuff: plush(fur) }
}

function buildCape(side: 1 | -1): Surface[] {
  // For side 1 the front edge runs from 0.6 at the top to 0.635 at the hem. With the 0.36 added
  // below it ends at 0.995, short of the seam at the back.
  const edge = (u: number) => 0.5 + side * (0.1 + u * 0.035)
  return [
    {
      stuff: velvet('#8a1f30'),
      cuts: [40, 60],
      at: (u, v, spot) => {
        const [x, y, z] = on(0.1 + u * 0.9, edge(u) + side * v * 0.36, 7)
        spot[0] = x
        spot[1] = y
        spot[2] = z
      },
    },
    tube(
      u => on(0.1 + u * 0.9, edge(u), 9),
      () => 4.5,
      GOLD,
    ),
  ]
}

/** Folds of linen, one beside the other, in two rows. */
function buildRuff(): Surface[] {
  const linen: Stuff = { ...plush('#fbf7ee'), fuzz: 0.1, gloss: 0.05 }
  const rows = [
    [88, 18, 0],
    [66, 34, 0.07],
  ]
  // The string sags in an arc: `u` is 0.6 in the middle and 0.325 at both ends.
  const pearls = Array.from({ length: 27 }, (_, index) => {
    const across = index / 26 - 0.5
    return ball(on(0.6 - 1.1 * across * across, 0.5 + across * 0.3, 6), [8, 8, 7], shiny('#f4ecdc', 0.8, 30))
  })
  const [x, y, z] = on(0.63, 0.5, 8)
  const jewel = [
    ball([x, y - 16, z], [17, 20, 8], GOLD),
    ball([x, y - 16, z + 6], [9, 11, 6], shiny('#1f7a5c', 1, 40)),
  ]
  const ruff = rows.map(
    ([wide, up, turn]): Surface => ({
      stuff: { ...linen, open: along => 0.45 + 0.55 * Math.min(1, along / 60) },
      cuts: [16, 700],
      at: (u, v, spot) => {
        const angle = (v - 0.5) * Math.PI * 2
        const [sin, cos] = [Math.sin(angle), Math.cos(angle)]
        const out = u * wide
        // Folds are flat at the neck, where the ruff is sewn on, and reach their full height of 13
        // a little before half its width.
        const fold = Math.sin(angle * 25 + turn) * 13 * Math.min(1, u * 2.2)
        spot[0] = sin * (NECK.wide + out)
        // The ruff tilts: the rim of the first row lies at about -45 in front and 65 behind.
        spot[1] = up + fold - cos * out * 0.62 - u * u * 8
        spot[2] = cos * (NECK.deep + out * 0.8)
        spot[3] = out
        spot[4] = angle * 90
      },
    }),
  )
  return [...ruff, ...pearls, ...jewel]
}

function buildUniform(cloth: string): Surface[] {
  const stand = lathe(NECK, [
    [1.04, 0, 34],
    [1.06, 0, 14],
    [1.1, 0, -8],
  ])
  const hem = (up: number, part: number) =>
    tube(
      u => {
        // 6.3 is slightly more than a full turn, so the ends of the tube overlap at the back and
        // leave no gap.
        const angle = (u - 0.5) * 6.3
        return [Math.sin(angle) * NECK.wide * part, up, Math.cos(angle) * NECK.deep * part]
      },
      () => 4,
      GOLD,
      120,
    )
  return [
    { at: stand.at, cuts: [8, 120], stuff: velvet(cloth) },
    hem(34, 1.05),
    hem(-7, 1.12),
    ...both(side => [
      tube(
        u => on(0.14 + u * 0.8, 0.5 + side * 0.026, 3),
        () => 4,
        GOLD,
      ),
      ...Array.from({ length: 5 }, (_, row) =>
        ball(on(0.34 + row * 0.1, 0.5 + side * 0.058, 5), [8.5, 8.5, 6], GOLD),
      ),
      ...buildEpaulette(side),
    ]),
  ]
}

function buildEpaulette(side: 1 | -1): Surface[] {
  const fringe = Array.from({ length: 17 }, (_, index) => {
    const across = index / 16
    // The square lets the fringe follow a round shoulder: its threads start at -30 near the neck,
    // at -38 halfway and at -62 outside.
    const [x, y, z] = [side * (150 + across * 68), -30 - across ** 2 * 32, 62 - across * 34]
    return tube(
      u => [x + side * u * 5, y - u * 46, z + 12 * Math.sin(u * 2)],
      () => 3.4,
      GOLD,
      12,
    )
  })
  return [ball([side * 174, -28, 30], [56, 15, 42], GOLD), ...fringe]
}

/** White fur with black tails, held by a chain. */
function buildErmine(): Surface[] {
  // The last two steps turn inwards below the widest one, which gives the fur a thick rounded
  // edge.
  const fur = lathe(NECK, [
    [1, 0, 26],
    [1.16, 0, 34],
    [1.7, 0, 12],
    [2.15, 0, -26],
    [2.36, 0, -66],
    [2.2, 0, -92],
    [2.05, 0, -92],
  ])
  const white = plush('#fbf6ea')
  const chain = Array.from({ length: 31 }, (_, index) => {
    const across = index / 30 - 0.5
    // The chain lies on the fur, not on the body, which the fur covers here.
    const place = over(fur, 0.56 - 1 * across * across, 0.5 + across * 0.5, 4)
    return ball(place, index % 2 ? [9, 7, 6] : [6, 9, 6], GOLD)
  })
  const [x, y, z] = over(fur, 0.58, 0.5, 6)
  return [
    {
      at: fur.at,
      cuts: [40, 160],
      stuff: {
        ...white,
        // The plush weave runs first, as the black of a tail has to replace the shade it may have
        // set.
        weave: (along, around, woven) => {
          white.weave?.(along, around, woven)
          const row = Math.floor(along / 34)
          // Every other row is shifted by half of 54. The doubled remainder keeps negative places
          // in range: -10 in an even row becomes 44, then 17 from the middle of its tail.
          const [x, y] = [((((around + (row % 2) * 27) % 54) + 54) % 54) - 27, (along % 34) - 16]
          if (y > -9 && y < 10 && Math.abs(x) < 4.4 - y * 0.26) woven.shade = 0.03
        },
      },
    },
    ...chain,
    ball([x, y - 16, z], [19, 22, 9], GOLD),
    ball([x, y - 16, z + 7], [10, 12, 6], shiny('#b5182f', 1, 40)),
  ]
}

const RIBBONS = ['#c9303a', '#2f6fc4', '#f4f1e8', '#2f8f5f', '#7a3fa0']

function buildMedal(index: number): Surface[] {
  // Two rows of four, all on one side of the front: the fifth medal starts the second row at `u`
  // 0.55.
  const [u, v] = [0.42 + Math.floor(index / 4) * 0.13, 0.575 + (index % 4) * 0.03]
  const [x, y, z] = on(u, v, 7)
  return [
    ball([x, y + 13, z], [8, 13, 3], shiny(RIBBONS[(index * 3) % 5], 0.1, 8)),
    ball([x, y - 9, z + 2], [11, 11, 4], GOLD),
    ball([x, y - 9, z + 6], [4.5, 4.5, 2], shiny(index % 2 ? '#c9303a' : '#fff6d8', 0.6, 20)),
  ]
}
