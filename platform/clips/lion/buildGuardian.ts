import { noiseOf } from '../../pictures/kit/Raster'
import { ball, both, tube } from '../../pictures/surfaces/forms'
import type { Built, Spot, Stuff, Surface } from '../../pictures/surfaces/Surface'
import { lightOf } from '../../pictures/surfaces/weaves'
import { rise } from '../../sight/plane/rise'

const [grains, pits, stains] = [noiseOf(0), noiseOf(3), noiseOf(30)]

/** Moss sits where rain stays. */
const moss = {
  colour: lightOf('#66803c'),
  share: (spot: Spot) => rise(0.35, 0.95, stains(spot[0] * 4 + 90, spot[1] * 4 + 40)) * 0.8,
}

export const STONE: Stuff = {
  colour: lightOf('#a9aaa0'),
  weave: (along, around, woven) => {
    const pit = pits(along * 6, around * 6)
    woven.height = Math.min(0, pit + 0.5) * 0.7 + grains(along * 7, around * 7) * 0.12
    woven.shade = 0.95 + stains(along * 5, around * 5) * 0.14 + Math.min(0, pit) * 0.1
  },
  dye: moss,
}

/** Half the width and height of the opening for a face. */
export const OPENING = { wide: 70, tall: 89 }
const CHEST: { middle: [number, number, number]; size: [number, number, number] } = {
  middle: [0, -214, -24],
  size: [142, 112, 62],
}
/** From the face outwards: how far away curls or plates lie, how many, how large, and how near to the viewer. */
const CURLS = [
  { out: 12, count: 21, size: 17, near: 16 },
  { out: 35, count: 23, size: 20, near: 2 },
  { out: 57, count: 26, size: 21, near: -18 },
]
const PLATES = [
  { out: 16, count: 15, size: 23, near: 12 },
  { out: 50, count: 16, size: 32, near: -14 },
]

export type Guardian = 'lion' | 'turtle' | 'gargoyle'

/** The bust of somebody who guards a gate, in units of the film, with a place for a face in its middle. */
export function buildGuardian(kind: Guardian): Built {
  const isTurtle = kind === 'turtle'
  const around = (isTurtle ? PLATES : CURLS).flatMap(({ out, count, size, near }, ring) =>
    Array.from({ length: count }, (_, index) => {
      const angle = ((index + ring / 2) / count) * Math.PI * 2
      const [wide, tall] = [OPENING.wide + out, OPENING.tall + out * 0.92]
      return (isTurtle ? plate : curl)([Math.sin(angle) * wide, Math.cos(angle) * tall, near], size, angle)
    }),
  )
  const rim = tube(
    u => [Math.sin(u * Math.PI * 2) * (OPENING.wide + 1), Math.cos(u * Math.PI * 2) * (OPENING.tall + 1), 12],
    () => 5,
    STONE,
    140,
  )
  return {
    surfaces: [
      ball([0, 0, -34], [124, 136, 30], STONE),
      ball(CHEST.middle, CHEST.size, STONE),
      ...around,
      rim,
      ...(kind === 'lion' ? buildEars() : kind === 'gargoyle' ? buildHorns() : []),
      ...buildBeads(),
    ],
    reach: 230,
  }
}

const buildEars = () =>
  both(side => [
    ball([side * 100, 124, -20], [25, 35, 12], STONE),
    ball([side * 101, 125, -11], [14, 23, 5], { ...STONE, colour: lightOf('#8a8b80') }),
  ])

const buildHorns = () =>
  both(side => [
    tube(
      u => [side * (54 + Math.sin(u * 2.1) * 56), 106 + u * 56, 26 - u * 14],
      u => 17 * (1 - u) ** 0.7 + 1.5 + Math.cos(u * 70) * 0.9,
      STONE,
      160,
    ),
  ])

/** A part of a shell, with the rings of its years. */
function plate([x, y, z]: [number, number, number], size: number, way: number): Surface {
  return {
    stuff: STONE,
    cuts: [40, 72],
    at: (u, v, spot) => {
      const angle = v * Math.PI * 2
      const corner = Math.cos(Math.PI / 6) / Math.cos((angle % (Math.PI / 3)) - Math.PI / 6)
      const reach = u * size * (0.5 + 0.5 * corner) * 1.08
      spot[0] = x + Math.sin(angle + way) * reach
      spot[1] = y + Math.cos(angle + way) * reach
      spot[2] = z + size * 0.42 * (1 - u ** 3) + Math.cos(u * 26) * 1.1 * (1 - u ** 6)
      spot[3] = spot[0]
      spot[4] = spot[1]
    },
  }
}

/** Hair of stone is rolled up like a snail. */
export function curl([x, y, z]: [number, number, number], size: number, way: number): Surface {
  const hand = Math.sin(way) < 0 ? -1 : 1
  return {
    stuff: STONE,
    cuts: [26, 54],
    at: (u, v, spot) => {
      const [out, angle] = [u * 1.5, v * Math.PI * 2]
      const reach = Math.sin(out) * size
      const groove = Math.cos(angle * hand + way + u * 15) * (1 - u ** 4) * size * 0.085
      spot[0] = x + Math.sin(angle) * reach
      spot[1] = y + Math.cos(angle) * reach
      spot[2] = z + Math.cos(out) * size * 0.72 + groove
      spot[3] = spot[0]
      spot[4] = spot[1]
    },
  }
}

const BEADS = 13

/** A necklace that lies on the chest, with a flower in its middle. */
function buildBeads(): Surface[] {
  const { middle, size } = CHEST
  const rest = (x: number, y: number): [number, number, number] => {
    const round = 1 - ((x - middle[0]) / size[0]) ** 2 - ((y - middle[1]) / size[1]) ** 2
    return [x, y, middle[2] + size[2] * Math.sqrt(Math.max(0, round))]
  }
  const beads = Array.from({ length: BEADS }, (_, index) => {
    const aside = index / (BEADS - 1) - 0.5
    return ball(rest(aside * 186, -186 + aside ** 2 * 170), [8.5, 8.5, 8], STONE)
  })
  return [...beads, curl(rest(0, -192), 22, 1)]
}
