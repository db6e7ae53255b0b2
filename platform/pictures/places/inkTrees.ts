/*
 * Draws three kinds of trees in a single ink colour, rising from the origin into negative y, and
 * lists them for a caller to choose from.
 */
import type { Colour } from '../kit/colours'
import type { Pen } from '../kit/Pen'

/** Trees in ink: each stands on (0, 0) and is 100 tall. */
type DrawTree = (pen: Pen, ink: Colour) => void

const drawPine: DrawTree = (pen, ink) => {
  pen.line('M0 0C4 -50 -3 -80 0 -100', ink, 3.4)
  for (let bough = 0; bough < 5; bough++) {
    // The lowest bough sits at -36 with reach 24, the top one at -96 with reach 9.6.
    const [y, reach] = [-36 - bough * 15, 24 - bough * 3.6]
    const side = bough % 2 ? 1 : -1
    pen.ellipse(side * reach * 0.35, y, reach, reach * 0.24, ink, { opacity: 0.82 })
  }
}

/** Bare stems with flat crowns. */
const drawStonePine: DrawTree = (pen, ink) => {
  for (const [lean, tall] of [
    [-15, 84],
    [12, 104],
  ]) {
    pen.line(`M${lean * 0.3} 0Q${lean * 0.2} ${-tall * 0.6} ${lean} ${-tall}`, ink, 2.6)
    // part is the place along the stem: the small crown sits at 0.68 of lean and height, the large
    // one at the tip.
    for (const [part, reach] of [
      [0.68, 15],
      [1, 22],
    ])
      pen.path(
        `M${lean * part - reach} ${3 - tall * part}q${reach} -17 ${reach * 2} 0q${-reach} -5 ${-reach * 2} 0Z`,
        ink,
      )
  }
}

const drawWillow: DrawTree = (pen, ink) => {
  pen.path('M-5 0C-2 -30 -8 -50 -2 -72L3 -72C3 -50 6 -28 7 0Z', ink)
  // x and y say where a twig bends over, and fall how far it hangs from there: the first ends at
  // -70 + 44 = -26.
  for (const [x, y, fall] of [
    [-36, -70, 44],
    [-25, -84, 50],
    [-12, -94, 46],
    [3, -98, 40],
    [18, -92, 52],
    [31, -80, 50],
    [41, -66, 38],
  ])
    pen.line(`M0 -70Q${x * 0.5} ${y - 8} ${x} ${y}q${x * 0.12} ${fall * 0.5} ${x * 0.05} ${fall}`, ink, 1.9)
}

export const INK_TREES: DrawTree[] = [drawPine, drawStonePine, drawWillow]
