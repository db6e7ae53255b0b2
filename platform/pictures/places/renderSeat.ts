import { stuffOf } from '../corner/furniture'
import { renderSolids } from '../corner/renderSolids'
import { block, drum, egg, rod, type Solid, wheel } from '../corner/solids'
import type { Sheet } from '../kit/Pen'

/** What one leans against in each place; in metres. */
const SEATS: [RegExp, () => Solid[]][] = [
  [/window seat|night train/, buildTrainSeat],
  [/rooftop/, buildDeckChair],
]

/** How high the eyes are of whoever sits there, and how many metres its picture shows. */
export const SEAT = { eyes: 1.1, shown: 1.46 }
/** How many metres of the table in front of them are as wide as the picture. */
const TABLE = { shown: 0.66, eye: 0.46 }
const EVENING = { side: -1, strength: 0.62, tint: [1.08, 0.98, 0.9], floor: [0.2, 0.16, 0.16] }

export async function renderSeat(wish: string, side: number): Promise<Sheet | undefined> {
  const build = SEATS.find(([words]) => words.test(wish))?.[1]
  return build && renderSolids(build(), side, { ...SEAT, eye: 0.8 }, { ...EVENING, lamp: [-0.7, 1.3, 0.5] })
}

/** A table between them and us, as wide as the picture, and what they have with them. */
export function renderTable(side: number, things = packForJourney()): Promise<Sheet> {
  const wood = stuffOf('#8a5a3a', { grain: 'wood', gloss: 0.25 })
  const solids = [block([0, -0.02, 0], [0.7, 0.02, 0.27], wood, { round: 0.008 }), ...things]
  return renderSolids(solids, side, TABLE, { ...EVENING, strength: 0.72, lamp: [-0.3, 0.6, 0.2] })
}

function packForJourney(): Solid[] {
  const clay = stuffOf('#e9e0d0', { gloss: 0.5 })
  const peel = stuffOf('#ea8a2c', { grain: 'leaf', gloss: 0.2 })
  const book = stuffOf('#2f5a58', { grain: 'cloth' })
  return [
    drum([0.19, 0, -0.08], { low: 0.034, high: 0.042, tall: 0.088, round: 0.006 }, clay),
    drum(
      [0.19, 0.0885, -0.08],
      { low: 0.035, tall: 0.001, round: 0.0005 },
      stuffOf('#4a2a1a', { gloss: 0.8 }),
    ),
    wheel([0.241, 0.046, -0.08], 0.024, 0.006, clay),
    block([-0.2, 0.011, -0.06], [0.075, 0.011, 0.1], book, { turn: 0.5, round: 0.004 }),
    egg([-0.08, 0.034, 0.02], [0.036, 0.034, 0.036], peel),
  ]
}

/** Plush in soft upright rolls, lighter than dark hair and darker than fair. */
function buildTrainSeat(): Solid[] {
  const plush = stuffOf('#3f8290', { grain: 'cloth' })
  const rim = stuffOf('#7a4636', { gloss: 0.3, grain: 'wood' })
  return [
    block([0, 0.66, -0.22], [0.36, 0.64, 0.06], rim, { round: 0.055 }),
    ...[-3, -2, -1, 0, 1, 2, 3].map(roll =>
      block([roll * 0.094, 0.65, -0.17], [0.05, 0.61, 0.07], plush, { round: 0.045 }),
    ),
  ]
}

/** Striped canvas between two poles of wood, no higher than shoulders: one is here for the city. */
function buildDeckChair(): Solid[] {
  const wood = stuffOf('#a8774a', { grain: 'wood', gloss: 0.12 })
  const stripes = ['#f3e8d4', '#d8604a'].map(colour => stuffOf(colour, { grain: 'cloth' }))
  return [
    ...[-1, 1].map(side => rod([side * 0.33, 0.05, -0.02], [side * 0.33, 0.98, -0.23], 0.022, wood)),
    rod([-0.35, 0.96, -0.225], [0.35, 0.96, -0.225], 0.022, wood),
    ...[-4, -3, -2, -1, 0, 1, 2, 3, 4].map(stripe =>
      block([stripe * 0.067, 0.5, -0.125], [0.0345, 0.47, 0.006], stripes[(stripe + 4) % 2], {
        round: 0.005,
        lean: -0.215,
      }),
    ),
  ]
}
