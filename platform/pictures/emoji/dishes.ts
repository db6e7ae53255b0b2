/*
 * Builds three hoods shaped like food from surfaces laid around the `hole`. Outlines turn an
 * angle, counted from straight up, into a place; cushions fill the space between two outlines,
 * while `bend` functions set depth and `weave` functions grain and shade. The dumpling's basket
 * comes in halves from the same helpers: `buildBehind` gives the back, `build` the front.
 */
import { rise } from '../../sight/plane/rise'
import { ball, cushion, type Outline, oval, tube } from '../surfaces/forms'
import type { Spot, Stuff, Surface, Woven } from '../surfaces/Surface'
import { lightOf, shiny, weaveFelt } from '../surfaces/weaves'
import { type Hood, hole } from './Hood'

/** Where all folds of a bun meet. */
const KNOT = 156

export const dumpling: Hood = {
  words: /dumpling/,
  ground: '#f2a65e',
  isHot: true,
  lining: '#c9a57a',
  build: () => {
    const dough = { ...shiny('#ffe7c6', 0.16, 10), weave: weaveFelt, thin: 0.3 }
    const outline: Outline = angle => {
      const up = Math.cos(angle)
      // Straight up this gives 16 + 128 + 12 = 156, so the tip meets KNOT; the eighth power keeps
      // that point narrow.
      return [Math.sin(angle) * (152 - 12 * up), 16 + up * (128 + 12 * Math.max(0, up) ** 8)]
    }
    // It is highest around the face that has sunk into it; folds run together at the top alone.
    const swell = (spot: Spot, out: number) => {
      const [aside, below] = [spot[0], KNOT - spot[1]]
      // The floor of 8 keeps the angle within a quarter turn to either side, even above the knot.
      const angle = Math.atan2(aside, Math.max(8, below + 10))
      const fold = Math.abs(Math.sin(angle * 5.5 + below / 60)) - 0.6
      const lip = 1 - 0.3 * rise(0.34, 0, out) ** 2
      // Folds are gone 92 below the knot and at both edges, where `out` is 0 or 1; depth there is
      // 2 + 58 * 0.7 = 42.6 and 2.
      const twisted = rise(92, 20, below) * rise(1, 0.75, out) * rise(0, 0.25, out)
      spot[2] = 2 + 58 * lip * Math.sqrt(Math.max(0, 1 - out ** 2.4)) + fold * 13 * twisted
    }
    return [
      cushion(hole, outline, 46, dough, { bend: swell }),
      ball([0, KNOT - 4, 20], [20, 13, 15], dough),
      ball([5, KNOT + 6, 23], [11, 8, 9], dough),
      ...buildBasket(),
    ]
  },
  buildBehind: () => {
    const inside = shiny('#b07c3e', 0.1, 14)
    return [
      ring(0.5, [BASKET.rim, BASKET.bottom], { ...inside, weave: weaveSlats }),
      {
        stuff: inside,
        cuts: [4, 80],
        at: (u, v, spot) => {
          const [x, y] = onBasket(v * Math.PI * 2, BASKET.bottom + 14)
          spot.set([x * u, BASKET.bottom + 14 + (y - BASKET.bottom - 14) * u, -90, u * 90, v * 90])
        },
      },
      hoop(0.5, BASKET.rim, 7),
    ]
  },
}

/** Half the width of the basket, how much of its round one sees from above, and where its rim and its bottom are. */
const BASKET = { wide: 166, deep: 46, rim: -70, bottom: -122 }

const BAMBOO = shiny('#d9a45c', 0.2, 14)

/**
 * The near side hangs lower, as if seen from above: a rim at -70 lies at -116 in front (angle 0)
 * and at -24 behind.
 */
const onBasket = (angle: number, height: number): [number, number, number] => [
  Math.sin(angle) * BASKET.wide,
  height - Math.cos(angle) * BASKET.deep,
  Math.cos(angle) * 84,
]

/** The front of a round basket of bamboo. */
const buildBasket = () => [
  ring(-0.5, [BASKET.rim, BASKET.bottom], { ...BAMBOO, weave: weaveSlats }),
  hoop(-0.5, BASKET.rim, 7),
  hoop(-0.5, BASKET.rim - 13, 3.4),
  hoop(-0.5, BASKET.bottom, 7),
]

/** Half of a wall, from an angle on that is given in half turns. */
const ring = (from: number, [top, bottom]: [number, number], stuff: Stuff): Surface => ({
  stuff,
  cuts: [6, 80],
  at: (u, v, spot) => {
    // From -0.5 the angle runs through the half with positive depth, from 0.5 through the other,
    // so both walls meet at the sides.
    spot.set(onBasket((v + from) * Math.PI, top + (bottom - top) * u))
    spot[3] = u * (top - bottom)
    spot[4] = v * Math.PI * BASKET.wide
  },
})

const hoop = (from: number, height: number, thick: number) =>
  tube(
    u => onBasket((u + from) * Math.PI, height),
    () => thick,
    BAMBOO,
    140,
  )

function weaveSlats(along: number, around: number, woven: Woven) {
  // A slat takes 7π, about 22 units; the sine falls to 0 between slats, which makes the gaps
  // lowest and darkest.
  const slat = Math.abs(Math.sin(around / 7))
  woven.height = slat * 0.8
  woven.shade = 0.78 + 0.22 * slat ** 0.4 + 0.03 * Math.sin(along)
}

/**
 * Must stand above `egg`, which reads it while the module loads; BASKET may come later because
 * only functions read it.
 */
const YOLK = '#ffb01f'

export const egg: Hood = {
  words: /\begg\b/,
  ground: '#7fb9e8',
  lining: YOLK,
  isFilled: true,
  build: () => {
    const white =
      (grown: number): Outline =>
      angle => {
        const far =
          146 + grown + 10 * Math.sin(angle * 3 + 0.6) + 7 * Math.sin(angle * 5 + 2) + 5 * Math.sin(angle * 2)
        return [Math.sin(angle) * far, Math.cos(angle) * far]
      }
    // Where the pan was hottest, it is crisp.
    const lace: Outline = angle => {
      // Stays between 2.6 and 11.4, so the lace shows all around the white, which ends at -3.
      const crisp = 7 + 2.6 * Math.sin(angle * 23) + 1.8 * Math.sin(angle * 41 + 1)
      return white(crisp)(angle)
    }
    const crust = {
      ...shiny('#fff6e2', 0.25, 24),
      weave: weaveFelt,
      dye: { colour: lightOf('#a8621f'), share: (spot: Spot) => rise(0.1, 0.8, spot[5]) },
    }
    const dome = (spot: Spot, out: number) => {
      spot[2] = 8 + 40 * Math.sqrt(Math.max(0, 1 - out ** 2.2))
    }
    return [
      cushion(white(-16), lace, 8, crust),
      cushion(oval(96, 111), white(-3), 17, { ...shiny('#fffdf8', 0.4, 34), thin: 0.1 }),
      cushion(hole, oval(111, 125), 40, shiny(YOLK, 0.8, 50), { bend: dome }),
    ]
  },
}

export const avocado: Hood = {
  words: /avocado/,
  ground: '#ffb3a0',
  lining: '#4a2514',
  build: () => {
    const pear =
      (grown: number): Outline =>
      angle => {
        const up = Math.cos(angle)
        // Narrow above, wide below: the factor is 0.89 where `up` is 0.5 and 1.08 where it is
        // -0.5.
        const wide = (128 + grown) * (1 - 0.19 * up - 0.07 * up ** 2)
        return [Math.sin(angle) * wide, 26 + up * (146 + grown)]
      }
    const flesh = {
      ...shiny('#f7e98e', 0.2, 16),
      dye: { colour: lightOf('#9cc24a'), share: (spot: Spot) => rise(0.45, 0.98, spot[5]) },
    }
    // Layers overlap so that no gap opens: the rind starts at -20, under flesh that ends at -8.
    return [
      cushion(pear(-20), pear(7), 26, { ...shiny('#35602f', 0.35, 22), weave: weaveRind }),
      cushion(hole, pear(-8), 26, flesh),
      cushion(hole, oval(98, 115), 30, shiny('#8a5231', 0.6, 34), { z: 6 }),
    ]
  },
}

function weaveRind(along: number, around: number, woven: Woven) {
  weaveFelt(along * 0.35, around * 0.35, woven)
  // Comes after `weaveFelt`, since it scales the height written there.
  woven.height *= 9
}
