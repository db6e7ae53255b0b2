/*
 * Builds a wall shelf out of simple solids, in metres, with x = 0 at its middle and heights
 * counted from its top. Brackets, lamp and potted plant are there in either case; the space
 * between plant and lamp takes a record player or a row of books. The random source is drawn on
 * for the fronds first and then for the books, so one more call shifts everything after it.
 */
import type { Random } from '../kit/chance'
import type { Colour } from '../kit/colours'
import { stuffOf } from './furniture'
import { block, drum, leaf, rod, type Solid } from './solids'

const OAK = stuffOf('#a8774a', { grain: 'wood', gloss: 0.12 })
const BRASS = stuffOf('#a98242', { gloss: 0.5 })
const SPINES: Colour[] = ['#7c3b2e', '#e2d6bd', '#2f4a58', '#c99a45', '#5d6b4a', '#ded0c0', '#8d4f3a']

type Look = { cloth: Colour; accent: Colour; shade: Colour }

/** A board on the wall, 0.9 metres wide: books, a plant, and a lamp to read them by. Its top is at `up`. */
export function buildShelf(random: Random, { cloth, accent, shade }: Look, up: number, hasMusic: boolean) {
  const solids: Solid[] = [
    block([0, up - 0.016, 0], [0.45, 0.016, 0.12], OAK, { round: 0.006 }),
    ...[-0.3, 0.3].flatMap(x => [
      rod([x, up - 0.03, 0.08], [x, up - 0.13, -0.1], 0.007, BRASS),
      rod([x, up - 0.03, -0.1], [x, up - 0.14, -0.1], 0.007, BRASS),
    ]),
    drum([0.3, up, 0], { low: 0.05, tall: 0.012 }, BRASS),
    rod([0.3, up, 0], [0.3, up + 0.2, 0], 0.007, BRASS),
    drum(
      [0.3, up + 0.17, 0],
      { low: 0.1, high: 0.065, tall: 0.13 },
      stuffOf(shade, { glow: 1, grain: 'cloth' }),
    ),
    drum(
      [-0.33, up, 0.01],
      { low: 0.05, high: 0.066, tall: 0.1, round: 0.008 },
      stuffOf(accent, { gloss: 0.1 }),
    ),
  ]
  const greens = ['#3d6b3c', '#4c7d42', '#5f8f4a'].map(colour =>
    stuffOf(colour, { grain: 'leaf', gloss: 0.15 }),
  )
  for (let frond = 0; frond < 13; frond++) {
    const [turn, steep] = [frond * 2.4 + random() * 0.5, 0.25 + random() * 0.7]
    solids.push(leaf([-0.33, up + 0.095, 0.01], 0.13 + random() * 0.09, turn, steep, greens[frond % 3]))
  }
  // Returns early, since the player takes the same space as the books.
  if (hasMusic) {
    const wood = stuffOf('#6b4630', { grain: 'wood', gloss: 0.2 })
    return [
      ...solids,
      block([0.03, up + 0.055, 0], [0.16, 0.054, 0.11], wood, { round: 0.008 }),
      ...[-0.06, 0, 0.06].map(x =>
        rod([0.1 + x, up + 0.055, 0.1], [0.1 + x, up + 0.055, 0.125], 0.011, BRASS),
      ),
      block([-0.05, up + 0.055, 0.105], [0.055, 0.035, 0.008], stuffOf('#d8c7a0', { grain: 'cloth' })),
      block([0.03, up + 0.24, -0.06], [0.125, 0.125, 0.004], stuffOf(accent), { round: 0.002, lean: -0.12 }),
      drum([0.03, up + 0.11, 0], { low: 0.12, tall: 0.012 }, stuffOf('#141316', { gloss: 0.4 })),
    ]
  }
  // The left edge of the next book. The last one starts before 0.13 and is at most about 0.05
  // thick, so the row ends before the lampshade, which begins at 0.2.
  let x = -0.21
  for (let book = 0; x < 0.13; book++) {
    // Half sizes, as block takes them; adding them to x and up below makes each book stand on the
    // board.
    const [thick, tall] = [0.013 + random() * 0.012, 0.085 + random() * 0.035]
    // Steps of three through seven colours keep neighbours different: books 0, 1 and 2 take spines
    // 1, 4 and 0. Book 3 repeats the cloth.
    const colour = book === 3 ? cloth : SPINES[(book * 3 + 1) % SPINES.length]
    solids.push(block([x + thick, up + tall, -0.01], [thick, tall, 0.075], stuffOf(colour), { round: 0.003 }))
    x += thick * 2 + 0.002
  }
  return solids
}
