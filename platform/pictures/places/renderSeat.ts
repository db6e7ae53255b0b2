import { stuffOf } from '../corner/furniture'
import { renderSolids } from '../corner/renderSolids'
import { block, rod, type Solid } from '../corner/solids'
import type { Sheet } from '../kit/Pen'

/** What one leans against in each place; in metres. */
const SEATS: [RegExp, () => Solid[]][] = [
  [/window seat|night train/, buildTrainSeat],
  [/rooftop/, buildDeckChair],
]

/** How high the eyes are of whoever sits there, and how many metres its picture shows. */
export const SEAT = { eyes: 1.1, shown: 1.2 }
const EVENING = { side: -1, strength: 0.62, tint: [1.08, 0.98, 0.9], floor: [0.2, 0.16, 0.16] }

export async function renderSeat(wish: string, side: number): Promise<Sheet | undefined> {
  const build = SEATS.find(([words]) => words.test(wish))?.[1]
  return build && renderSolids(build(), side, { ...SEAT, eye: 0.8 }, { ...EVENING, lamp: [-0.7, 1.3, 0.5] })
}

/** Plush, with a cloth where heads rest. */
function buildTrainSeat(): Solid[] {
  const plush = stuffOf('#2f5a78', { grain: 'cloth' })
  const rim = stuffOf('#6a3a34', { gloss: 0.3, grain: 'wood' })
  const linen = stuffOf('#f0e6d4', { grain: 'cloth' })
  return [
    block([0, 0.53, -0.22], [0.3, 0.5, 0.06], rim, { round: 0.055 }),
    block([0, 0.52, -0.17], [0.27, 0.47, 0.07], plush, { round: 0.06, bulge: 0.02 }),
    ...[-1, 1].map(side => block([side * 0.25, 0.85, -0.11], [0.055, 0.19, 0.09], plush, { round: 0.05 })),
    block([0, 0.93, -0.1], [0.185, 0.1, 0.012], linen, { round: 0.01 }),
  ]
}

/** Striped canvas between two poles of wood. */
function buildDeckChair(): Solid[] {
  const wood = stuffOf('#a8774a', { grain: 'wood', gloss: 0.12 })
  const stripes = ['#f3e8d4', '#d8604a'].map(colour => stuffOf(colour, { grain: 'cloth' }))
  return [
    ...[-1, 1].map(side => rod([side * 0.31, 0.05, -0.02], [side * 0.31, 1.05, -0.24], 0.022, wood)),
    rod([-0.33, 1.03, -0.235], [0.33, 1.03, -0.235], 0.022, wood),
    ...[-4, -3, -2, -1, 0, 1, 2, 3, 4].map(stripe =>
      block([stripe * 0.063, 0.53, -0.135], [0.0325, 0.5, 0.006], stripes[(stripe + 4) % 2], {
        round: 0.005,
        lean: -0.215,
      }),
    ),
  ]
}
