import { ball, both, cushion, type Outline, tube } from '../../pictures/surfaces/forms'
import type { Built, Spot, Surface } from '../../pictures/surfaces/Surface'
import { rise } from '../../sight/plane/rise'
import { curl, OPENING } from './buildGuardian'
import type { Traits } from './readTraits'
import { DEEP, POLISHED, WORN } from './stones'

/** From the eyes to the chin, and how high the eyes lie, in units of the film. */
const [FACE, EYES] = [104, 34]
/** An eye of stone is larger than one of flesh: it is seen from afar. */
const LARGER = 1.3

/** Somebody's eyes and brows, on a forehead and cheeks that fill the opening of a mane. */
export function buildFace(traits: Traits, isAsleep = false): Built {
  const [aside, long, open, slant] = [traits.aside, traits.long / 2, traits.open / 2, traits.slant].map(
    part => part * FACE,
  )
  const [wide, tall] = [long * LARGER, Math.max(open * 1.5, 4.4) * LARGER]
  return {
    surfaces: [
      carveHead(aside),
      ...both(side => [
        ...(isAsleep ? closeEye(side * aside, wide) : openEye(side * aside, wide, tall)),
        ...(isAsleep ? [] : [lid(side, side * aside, [wide, tall], slant)]),
        brow(side, aside, wide, traits.brows),
      ]),
      ...(traits.hasBeard ? buildBeard() : []),
      ...(traits.hasGlasses ? buildGlasses(aside, wide) : []),
    ],
    reach: 100,
  }
}

/** The curls around a face stand out. */
const shade = {
  colour: DEEP.colour,
  share: ([x, y]: Spot) =>
    0.75 * rise(0.74, 1.02, Math.hypot((x - 3) / OPENING.wide, (y + 4) / OPENING.tall)),
}

/** A dome with hollows for the eyes, and cheeks. */
function carveHead(aside: number): Surface {
  const hill = (x: number, y: number, wide: number, tall: number) =>
    Math.exp(-((x / wide) ** 2) - (y / tall) ** 2)
  return {
    stuff: { ...WORN, dye: shade },
    cuts: [70, 120],
    at: (u, v, spot) => {
      const angle = -v * Math.PI * 2
      const [x, y] = [Math.sin(angle) * u * (OPENING.wide + 3), Math.cos(angle) * u * (OPENING.tall + 3)]
      const beside = Math.abs(x)
      spot[0] = x
      spot[1] = y
      spot[2] =
        -16 +
        24 * Math.sqrt(Math.max(0, 1 - u ** 2 * 0.96)) -
        9 * hill(beside - aside, y - EYES, 17, 13) +
        7 * hill(beside - 41, y + 4, 17, 17) +
        4 * hill(beside - aside, y - EYES - 26, 26, 9) +
        9 * hill(x, y - 20, 10, 24)
      spot[3] = x
      spot[4] = y
    },
  }
}

/** With a pupil that was drilled, and a spark of light in it. */
const openEye = (x: number, wide: number, tall: number) => [
  ball([x, EYES, 4], [wide * 0.98, wide * 0.8, 9], WORN),
  ball([x, EYES + 0.6, 11.2], [tall * 0.72, tall * 0.78, 2.6], DEEP),
  ball([x - 1.8, EYES + 2.6, 13.6], [1.5, 1.5, 1], WORN),
]

/** One round lid, and the line where it ends. */
const closeEye = (x: number, wide: number) => [
  ball([x, EYES, 4], [wide + 4, wide * 0.72 + 2, 10], WORN),
  tube(
    u => [x + (u * 2 - 1) * wide, EYES - 2 - Math.sin(u * Math.PI) * 4, 7 + Math.sin(u * Math.PI) * 6],
    () => 1.3,
    DEEP,
  ),
]

/** Both lids, around as much of an eye as is open. */
function lid(side: number, x: number, [wide, tall]: [number, number], slant: number): Surface {
  const lean = (across: number) => (across * side * slant) / (wide * 2)
  const hole: Outline = angle => {
    const across = Math.sin(angle) * wide
    return [
      x + across,
      EYES + Math.sign(Math.cos(angle)) * Math.abs(Math.cos(angle)) ** 1.5 * tall + lean(across),
    ]
  }
  const outline: Outline = angle => {
    const across = Math.sin(angle) * (wide + 5)
    return [x + across, EYES + Math.cos(angle) * (wide * 0.72 + 3) + lean(across)]
  }
  return cushion(hole, outline, 6, WORN, { z: 7 })
}

/** Brows of stone are thick, and never sleep. */
function brow(side: number, aside: number, wide: number, [from, top, to]: Traits['brows']): Surface {
  const [start, end] = [aside - wide * 1.05, aside + wide * 1.3]
  return tube(
    u => {
      const high = from * (1 - u) * (1 - 2 * u) + top * 4 * u * (1 - u) + to * u * (2 * u - 1)
      return [side * (start + (end - start) * u), EYES + 3 + high * FACE, 14 - 12 * u ** 2]
    },
    u => 6.8 * Math.sin((0.12 + u * 0.84) * Math.PI) ** 0.6,
    POLISHED,
  )
}

/** From one cheek to the other, as curly as the mane. */
const buildBeard = () =>
  Array.from({ length: 13 }, (_, index) => {
    const angle = Math.PI + (index / 12 - 0.5) * 2.7
    return curl([Math.sin(angle) * OPENING.wide * 0.8, Math.cos(angle) * OPENING.tall * 0.84, 6], 11, angle)
  })

/** Two rings, a bridge and the beginnings of their bows. */
function buildGlasses(aside: number, wide: number): Surface[] {
  const ring = Math.min(aside - 4, wide * 1.5)
  return [
    tube(
      u => [(u * 2 - 1) * (aside - ring), EYES + 4 + Math.sin(u * Math.PI) * 2, 30],
      () => 2.4,
      POLISHED,
    ),
    ...both(side => [
      tube(
        u => [
          side * aside + Math.sin(u * Math.PI * 2) * ring,
          EYES - 2 + Math.cos(u * Math.PI * 2) * ring * 0.84,
          27,
        ],
        () => 2.7,
        POLISHED,
        120,
      ),
      tube(
        u => [side * (aside + ring + u * 22), EYES + 4, 27 - u * 22],
        () => 2.4,
        POLISHED,
      ),
    ]),
  ]
}
