/*
 * Builds furniture as plain lists of solids, measured in metres from a point on the floor, with y
 * upwards and z growing towards the viewer. Each builder turns named colours into materials with
 * `stuffOf` and sets its parts at fixed heights, so parts that rest on each other must be moved
 * together. `layOut` wraps the lists into a `Piece` with a place and a turn, and `furnishCorner`
 * shifts them into the photo. A `bulb` marks a piece as a lamp: `layOut` drops such pieces where a
 * room is lit already.
 */
import type { Random } from '../kit/chance'
import { type Colour, channelsOf } from '../kit/colours'
import { block, drum, leaf, ring, rod, type Solid, type Stuff } from './solids'

/** Something that stands on the floor around (0, 0), its front towards the viewer. */
export type Piece = {
  solids: Solid[]
  x: number
  /**
   * Larger is nearer to the viewer: `furnishCorner` subtracts the distance of the whole corner
   * from it.
   */
  z: number
  turn: number
  /** How high its bulb is. */
  bulb?: number
}

/** Colours are named as screens show them. */
export function stuffOf(colour: Colour, more: Omit<Stuff, 'colour'> = {}): Stuff {
  // Screen values become linear light, in which shares of light can be added up: 128 turns into
  // about 0.22, while 0 and 255 turn into 0 and 1.
  const [red, green, blue] = channelsOf(colour).map(value => (value / 255) ** 2.2)
  return { colour: [red, green, blue], ...more }
}

/**
 * One object shared by the armchair, side table, cabinet and desk, so a change here shows in all
 * of them.
 */
const OAK = stuffOf('#a8774a', { grain: 'wood', gloss: 0.12 })
const BRASS = stuffOf('#a98242', { gloss: 0.5 })
const DARK = stuffOf('#232124', { gloss: 0.3 })
const CUP = stuffOf('#efe9df', { gloss: 0.2 })

/** A wooden frame with two cushions, and a small one of another colour. */
export function buildArmchair(cloth: Colour, accent: Colour): Solid[] {
  const cover = stuffOf(cloth, { grain: 'cloth' })
  // One side is written down and mirrored by the sign of `side`. The back posts go 0.19 backwards
  // over a height of 0.62, a slope of about 0.3, which the back cushion's `lean` has to match.
  const frame = [-1, 1].flatMap(side => [
    rod([side * 0.335, 0.56, 0.31], [side * 0.35, 0.012, 0.35], 0.019, OAK, 0.013),
    rod([side * 0.335, 0.56, -0.25], [side * 0.35, 0.012, -0.42], 0.019, OAK, 0.013),
    block([side * 0.34, 0.572, 0.02], [0.034, 0.013, 0.36], OAK, { round: 0.012 }),
    rod([side * 0.335, 0.31, 0.33], [side * 0.335, 0.25, -0.34], 0.016, OAK),
    rod([side * 0.25, 0.26, -0.28], [side * 0.25, 0.88, -0.47], 0.015, OAK),
  ])
  return [
    ...frame,
    rod([-0.33, 0.3, 0.3], [0.33, 0.3, 0.3], 0.016, OAK),
    rod([-0.26, 0.87, -0.465], [0.26, 0.87, -0.465], 0.015, OAK),
    block([0, 0.375, 0.03], [0.3, 0.07, 0.34], cover, { round: 0.055, lean: 0.07, bulge: 0.028 }),
    block([0, 0.655, -0.295], [0.3, 0.27, 0.07], cover, { round: 0.055, lean: -0.3, bulge: 0.035 }),
    block([0.07, 0.555, -0.12], [0.19, 0.14, 0.035], cushionOf(accent), {
      ...{ round: 0.034, lean: -0.45, turn: 0.2, bulge: 0.045 },
    }),
  ]
}

/**
 * It may stand below `buildArmchair`, as it is read only once a chair is built, after the module
 * has loaded.
 */
const cushionOf = (colour: Colour) => stuffOf(colour, { grain: 'cloth' })

/** The lamp stands behind the seat and looks over its shoulder. */
export function buildLamp(shade: Colour, bulb: number): Solid[] {
  // The shade reaches from 0.1 below the bulb to 0.16 above it, so a bulb at 1.2 sits inside a
  // shade from 1.1 to 1.36. `furnishCorner` puts its light at the same height.
  return [
    drum([0, 0, 0], { low: 0.14, tall: 0.022, round: 0.008 }, BRASS),
    rod([0, 0.02, 0], [0, bulb, 0], 0.0105, BRASS),
    drum(
      [0, bulb - 0.1, 0],
      { low: 0.2, high: 0.145, tall: 0.26 },
      stuffOf(shade, { glow: 1, grain: 'cloth' }),
    ),
  ]
}

/** As high as the arm of a chair, with a book and a cup. */
export function buildSideTable(cover: Colour): Solid[] {
  // The top ends at 0.47 + 0.02 = 0.49, where the cup begins and the book lies (0.503 less its
  // half height 0.013). The legs are 2.1 radians apart, about a third of a turn.
  return [
    drum([0, 0.47, 0], { low: 0.2, tall: 0.02, round: 0.008 }, OAK),
    ...[0, 2.1, 4.2].map(turn =>
      rod(
        [Math.sin(turn) * 0.1, 0.47, Math.cos(turn) * 0.1],
        [Math.sin(turn) * 0.17, 0.01, Math.cos(turn) * 0.17],
        0.014,
        OAK,
        0.009,
      ),
    ),
    block([-0.05, 0.503, 0.02], [0.075, 0.013, 0.055], stuffOf(cover), { round: 0.003, turn: 0.3 }),
    drum([0.09, 0.49, -0.02], { low: 0.028, high: 0.036, tall: 0.065, round: 0.006 }, CUP),
  ]
}

/**
 * The same sequence from `random` gives the same plant. `layOut` shares one generator between its
 * plants and their turns, so one more draw in here changes whatever is drawn later. `tall`
 * stretches the stems, but neither pot nor leaves.
 */
export function buildPlant(random: Random, tall = 1): Solid[] {
  const green = ['#3d6b3c', '#4c7d42', '#2f5a38'].map(colour =>
    stuffOf(colour, { grain: 'leaf', gloss: 0.16 }),
  )
  const pot = stuffOf('#d8cfc0', { gloss: 0.08 })
  const solids = [
    drum([0, 0, 0], { low: 0.12, high: 0.155, tall: 0.27, round: 0.012 }, pot),
    drum([0, 0.262, 0], { low: 0.138, tall: 0.012 }, stuffOf('#3a2a20')),
  ]
  for (let stem = 0; stem < 4; stem++) {
    const turn = stem * 1.6 + random()
    // With a draw of 0.5 and `tall` at 1 this is 0.73, and the stem ends at 0.99, as it starts at
    // 0.26 within the soil.
    const height = (0.52 + random() * 0.42) * tall
    const [x, z] = [Math.sin(turn) * 0.1, Math.cos(turn) * 0.1]
    solids.push(rod([x * 0.3, 0.26, z * 0.3], [x, 0.26 + height, z], 0.009, stuffOf('#5b5a34'), 0.005))
    for (let step = 0; step < 5; step++) {
      const up = 0.3 + step * 0.17
      // A point on the stem's own line, from 0.3 to 0.98 of its length. It has to follow the ends
      // of the rod above, or the leaves float beside it.
      const part = [x * (0.3 + 0.7 * up), 0.26 + height * up, z * (0.3 + 0.7 * up)] as const
      const size = 0.2 + random() * 0.1
      // Steps of 2.4 radians, close to the golden angle, keep leaves from lying right above each
      // other.
      solids.push(leaf([...part], size, turn + step * 2.4, 0.35 + up * 0.5, green[(step + stem) % 3]))
    }
  }
  return solids
}

export function buildRug(colour: Colour): Solid[] {
  // As thick as the height at which the armchair's legs end, so they stand on it and not in it.
  return [drum([0, 0, 0], { low: 0.92, tall: 0.012 }, stuffOf(colour, { grain: 'rug' }))]
}

/** A low cabinet with a record on its player. */
export function buildRecordPlayer(): Solid[] {
  const vinyl = stuffOf('#141316', { gloss: 0.4 })
  // Blocks are given by their middle and half their size, drums by their base. The cabinet ends at
  // 0.505, the player reaches from 0.507 to 0.563, the record starts at 0.564 and its label at
  // 0.576.
  return [
    ...[-1, 1].flatMap(side =>
      [-1, 1].map(end =>
        rod([side * 0.25, 0.14, end * 0.15], [side * 0.28, 0.01, end * 0.17], 0.016, OAK, 0.01),
      ),
    ),
    block([0, 0.32, 0], [0.32, 0.185, 0.2], OAK, { round: 0.01 }),
    block([0, 0.32, 0.192], [0.29, 0.155, 0.016], stuffOf('#8c5f38', { grain: 'wood' }), { round: 0.006 }),
    ...[-0.03, 0.03].map(x => block([x, 0.36, 0.214], [0.007, 0.03, 0.007], BRASS)),
    block([0, 0.535, 0], [0.225, 0.028, 0.175], stuffOf('#5a3a26', { grain: 'wood', gloss: 0.2 })),
    drum([-0.04, 0.564, 0], { low: 0.15, tall: 0.012 }, vinyl),
    drum([-0.04, 0.576, 0], { low: 0.05, tall: 0.002, round: 0.001 }, stuffOf('#d9662f')),
    rod([0.165, 0.6, -0.11], [0.07, 0.59, 0.07], 0.006, BRASS),
  ]
}

/** A basket with a cushion, empty until somebody has looked at it for a week. */
export function buildCatBasket(): Solid[] {
  const wicker = stuffOf('#b08a5a', { grain: 'rug' })
  return [
    drum([0, 0, 0], { low: 0.18, high: 0.215, tall: 0.09, round: 0.02 }, wicker),
    ring([0, 0.095, 0], 0.202, 0.028, wicker),
    drum([0, 0.075, 0], { low: 0.172, tall: 0.05, round: 0.024 }, stuffOf('#efe6d6', { grain: 'cloth' })),
  ]
}

/** A very small desk with two books and a chair in front of it. */
export function buildDesk(cloth: Colour): Solid[] {
  // The four pairs of signs serve twice, for the desk's legs around z -0.2 and the chair's around
  // z 0.32.
  const corners = [-1, 1].flatMap(side => [-1, 1].map(end => [side, end] as const))
  return [
    ...corners.map(([side, end]) =>
      rod([side * 0.42, 0.7, end * 0.2 - 0.2], [side * 0.45, 0.01, end * 0.23 - 0.2], 0.019, OAK, 0.012),
    ),
    block([0, 0.725, -0.2], [0.48, 0.017, 0.26], OAK, { round: 0.008 }),
    block([0, 0.665, -0.2], [0.4, 0.045, 0.2], OAK, { round: 0.008 }),
    block([-0.27, 0.76, -0.22], [0.1, 0.016, 0.075], stuffOf(cloth), { round: 0.004, turn: 0.2 }),
    block([-0.26, 0.79, -0.22], [0.085, 0.013, 0.065], stuffOf('#e9e2d4'), { round: 0.004, turn: -0.15 }),
    drum([0.3, 0.742, -0.28], { low: 0.035, tall: 0.1 }, DARK),
    ...corners.map(([side, end]) =>
      rod([side * 0.16, 0.44, end * 0.15 + 0.32], [side * 0.2, 0.01, end * 0.19 + 0.32], 0.014, OAK, 0.01),
    ),
    block([0, 0.45, 0.32], [0.21, 0.022, 0.2], stuffOf(cloth, { grain: 'cloth' }), { round: 0.02 }),
    ...[-1, 1].map(side => rod([side * 0.17, 0.45, 0.49], [side * 0.18, 0.84, 0.54], 0.013, OAK)),
    block([0, 0.77, 0.535], [0.2, 0.07, 0.013], OAK, { round: 0.012, lean: 0.1 }),
  ]
}
