import type { Main } from '../findMain'
import { blurPlane } from '../plane/blurPlane'
import { rise } from '../plane/rise'
import { CYCLES } from '../things/guessThing'
import { tintAnimal } from './tintAnimal'
import { type Canvas, GREY, type Shades, SKY, WARM } from './tints'

/** Trees and meadows in the shade, walls and stones in the light. */
const LAND: Shades = [
  [-0.02, 0.024, -0.06],
  [0.055, 0.008, -0.09],
]
/** Floors, tables and earth, under what has no face. */
const FLOOR: Shades = [
  [0.11, 0, -0.09],
  [0.115, 0.015, -0.14],
]
/** One calm tone from the floor to the ceiling. */
const WALL: Shades = [
  [0, 0.015, -0.05],
  [0.015, 0.01, -0.045],
]
/** What people remember of things, by the kinds that the net for things knows. */
const REMEMBERED: { kinds: number[]; shades: Shades }[] = [
  {
    kinds: [50, 58],
    shades: [
      [-0.05, 0.055, -0.1],
      [-0.015, 0.055, -0.15],
    ],
  },
  {
    kinds: [46, 49, 51],
    shades: [
      [0.2, 0, -0.2],
      [0.22, 0.04, -0.36],
    ],
  },
  // Clay, and coffee in white china. From above, without colours, the net takes cups for what stands in bathrooms.
  {
    kinds: [40, 41, 45, 61],
    shades: [
      [0.19, -0.035, -0.12],
      [0.2, 0, -0.2],
    ],
  },
  // Chairs and sofas stand on wood and before warm walls.
  {
    kinds: [56, 57, 59],
    shades: [
      [-0.055, 0.01, 0.02],
      [-0.075, 0.02, 0.015],
    ],
  },
  // Dark red lacquer, and chrome where light falls on it.
  {
    kinds: [1, 3],
    shades: [
      [0.19, -0.05, -0.1],
      [0.03, 0, -0.02],
    ],
  },
  // Lacquer and apples.
  {
    kinds: [2, 5, 6, 7, 47],
    shades: [
      [0.26, -0.08, -0.1],
      [0.26, -0.06, -0.13],
    ],
  },
  {
    kinds: [4, 8],
    shades: [
      [-0.08, 0, 0.12],
      [-0.09, 0.01, 0.1],
    ],
  },
]
/** Cups, bowls, food: what lies on a table, so that this fills the rest. */
const TABLEWARE = [39, 40, 41, 42, 43, 44, 45, 46, 47, 48, 49, 50, 51, 52, 53, 54, 55, 61]
const CUP = 41
/** What the net for things must say of a thing for its own colour. */
const LEAST_SURE = 0.5
/** Somebody whose face can't be seen. */
const PERSON = 0
/** Colours for photos without faces: animals, things, rooms and the land under the sky. */
export function tintThings(canvas: Canvas, { thing, isOpen }: Pick<Main, 'thing' | 'isOpen'>) {
  const { figure, width, lay, shade } = canvas
  if (isOpen) {
    shade(figure, LAND)
    lay(
      figure.map(value => 1 - value),
      SKY,
      1,
    )
  } else if (thing?.isAnimal) tintAnimal(canvas, thing.kind)
  else {
    // Of what no net knows the outline may be wrong: there one tone goes over into the other.
    const isKnown = thing || isOpen === undefined
    const own = isKnown ? figure : blurPlane(figure, width, Math.round(width / 9))
    tintThing(
      { ...canvas, figure: own },
      thing?.kind ?? (isOpen === undefined ? PERSON : undefined),
      thing?.score,
    )
    if ((thing?.score ?? 0) < LEAST_SURE) tintPlace(canvas)
  }
}

/** Leaves in the shade; and how much the light varies on average where there is more than one thing. */
const LEAVES: Shades = [
  [-0.03, 0.028, -0.045],
  [-0.012, 0.026, -0.065],
]
const BUSY = 0.035

/** In a place of which no net knows anything, what is dark and rough may be green, and what is light and smooth above it sky. */
function tintPlace({ light, width, lay, shade }: Canvas) {
  const around = blurPlane(light, width, Math.round(width / 90))
  const rough = blurPlane(
    light.map((value, pixel) => Math.abs(value - around[pixel])),
    width,
    Math.round(width / 60),
  )
  const unrest = rough.reduce((sum, value) => sum + value, 0) / rough.length
  if (unrest < BUSY) return
  shade(
    rough.map((value, pixel) => rise(0.035, 0.07, value) * rise(0.62, 0.4, around[pixel])),
    LEAVES,
  )
  const above = rough.map(
    (value, pixel) =>
      rise(0.5, 0.32, pixel / light.length) * rise(0.5, 0.7, around[pixel]) * rise(0.05, 0.025, value),
  )
  lay(above, SKY, 0.7)
}

function tintThing({ light, figure, width, lay, shade }: Canvas, kind = -1, score = 1) {
  const isTable = TABLEWARE.includes(kind)
  const isSure = isTable || score > LEAST_SURE
  shade(new Float32Array(light.length).fill(1), isTable ? FLOOR : WALL)
  if (!isTable)
    shade(
      light.map((value, pixel) => 0.65 * rise(0.58, 0.9, pixel / light.length) * rise(0.85, 0.6, value)),
      FLOOR,
    )
  // Headphones may be taken for a car, but hardly for a red one.
  const known = isSure ? REMEMBERED.find(({ kinds }) => kinds.includes(kind)) : undefined
  // An outline may be wrong: quiet colours forgive that.
  shade(figure, known ? calm(known.shades) : WARM)
  // China is white, and so are white chairs; black leather is black.
  const isCup = known?.kinds.includes(CUP)
  const [white, whitest] = isCup
    ? [0.56, 0.8]
    : kind === PERSON
      ? [0.8, 0.96]
      : known
        ? [0.58, 0.8]
        : [0.5, 0.8]
  const pale = light.map((value, pixel) => {
    const dark = isCup ? 0 : rise(0.3, 0.14, value)
    return figure[pixel] * Math.max(rise(white, whitest, value), dark)
  })
  lay(pale, GREY, 0.75)
  // Tyres, exhausts and the shadow below have no colour; tanks and frames do.
  if (CYCLES.includes(kind)) lay(takeLower(figure, width), GREY, 0.85)
}

const calm = (shades: Shades) => shades.map(tint => tint.map(value => value * 0.45)) as Shades

/** The lower half of what has an outline. */
function takeLower(figure: Float32Array, width: number): Float32Array {
  const [first, last] = [figure.findIndex(isIn), figure.findLastIndex(isIn)]
  return figure.map(
    (value, pixel) => value * rise(0.42, 0.56, (pixel - first) / Math.max(width, last - first)),
  )
}

const isIn = (value: number) => value > 0.5
