import type { Colour } from '../kit/colours'
import { ball, balloon, both, cushion, type Outline, oval, tube } from '../surfaces/forms'
import type { Spot, Surface } from '../surfaces/Surface'
import { plush, shiny, weaveFelt } from '../surfaces/weaves'

/** Something soft or edible with a hole for a face, whose middle is (0, 0). */
export type Hood = {
  words: RegExp
  ground: Colour
  build: () => Surface[]
  /** How much further in an icon stands beside a narrow one. */
  narrower?: number
}

/** Half the width and the height of the hole. */
export const HOLE = { wide: 80, tall: 96 }
const hole = oval(HOLE.wide, HOLE.tall)
const BLACK = shiny('#17121a', 1, 60)

const bear: Hood = {
  words: /\bbear\b/,
  ground: '#ffd98f',
  build: () => {
    const fur = plush('#a86a40')
    const light = plush('#e3bd92')
    return [
      cushion(hole, oval(124, 134, 0, 20), 52, fur),
      ...both(side => [
        ball([side * 86, 132, 6], [37, 37, 21], fur),
        ball([side * 86, 131, 17], [23, 23, 13], light),
        ball([side * 38, 128, 46], [7.5, 8.5, 6], BLACK),
      ]),
      ball([0, 109, 50], [27, 18, 16], light),
      ball([0, 115, 65], [9.5, 7, 5], BLACK),
    ]
  },
}

const capybara: Hood = {
  words: /capybara/,
  ground: '#9fdcd2',
  narrower: 26,
  build: () => {
    const fur = plush('#a9744a')
    const outline: Outline = angle => [
      Math.sin(angle) * (118 + 10 * Math.cos(angle * 2)),
      18 + Math.cos(angle) * 132,
    ]
    return [
      cushion(hole, outline, 52, fur),
      ...both(side => [
        ball([side * 82, 138, 12], [19, 25, 13], fur),
        ball([side * 82, 136, 21], [10, 15, 7], plush('#7a4f30')),
        ball([side * 62, 106, 46], [7, 6, 5], BLACK),
        ball([side * 14, 124, 68], [4.5, 5.5, 4], BLACK),
      ]),
      ball([0, 114, 47], [40, 27, 22], plush('#96653f')),
      ball([0, 176, 10], [30, 29, 29], { ...shiny('#f28a1e', 0.35, 26), weave: weaveFelt }),
      balloon(oval(8, 20), 3, [15, 208, 14], shiny('#3f9a55', 0.3), 1.1),
    ]
  },
}

const frog: Hood = {
  words: /\bfrog\b/,
  ground: '#f7b9cf',
  build: () => {
    const skin = plush('#6fb84e')
    return [
      cushion(hole, oval(132, 128, 0, 14), 52, skin),
      ...both(side => [
        ball([side * 62, 136, 10], [38, 38, 26], skin),
        ball([side * 62, 139, 26], [25, 25, 14], shiny('#fffdf4', 0.5)),
        ball([side * 58, 136, 37], [13, 14, 6], BLACK),
        ball([side * 99, 22, 38], [17, 14, 10], plush('#f2938f')),
      ]),
      tube(
        u => [(u - 0.5) * 84, 103 + 22 * (u * 2 - 1) ** 2, 50],
        () => 2.6,
        plush('#356b2c'),
      ),
    ]
  },
}

const dumpling: Hood = {
  words: /dumpling/,
  ground: '#f2a65e',
  build: () => {
    const dough = { ...shiny('#fbecd4', 0.16, 12), weave: weaveFelt }
    const pleat = (spot: Spot, out: number, angle: number) => {
      const up = Math.max(0, Math.cos(angle)) ** 1.5
      const fold = Math.abs(Math.sin(angle * 9 + out * 0.9))
      spot[2] += (fold - 0.6) * 17 * up * Math.sin(out * Math.PI)
    }
    const outline: Outline = angle => {
      const tip = Math.max(0, Math.cos(angle)) ** 14
      return [Math.sin(angle) * (138 - 10 * Math.cos(angle)), 4 + Math.cos(angle) * (122 + tip * 34)]
    }
    return [
      cushion(hole, outline, 56, dough, { bend: pleat }),
      ball([0, 152, 16], [17, 13, 14], dough),
      ...buildSteamer(),
    ]
  },
}

/** The front of a bamboo basket, between two rims. */
function buildSteamer(): Surface[] {
  const bamboo = shiny('#d3a05c', 0.2, 14)
  const bend = (across: number) => 1 - across * across
  const wall: Surface = {
    stuff: {
      ...bamboo,
      weave: (along, around, woven) => {
        const slat = Math.abs(Math.sin(around / 5.4))
        woven.height = slat * 0.8
        woven.shade = 0.8 + 0.2 * slat ** 0.4 + 0.03 * Math.sin(along)
      },
    },
    cuts: [6, 60],
    at: (u, v, spot) => {
      const across = (v - 0.5) * 2
      spot[0] = across * 148
      spot[1] = -96 - u * 46 - 16 * bend(across)
      spot[2] = 12 + 52 * bend(across)
      spot[3] = u * 46
      spot[4] = across * 160
    },
  }
  const rims = [-96, -142].map(y =>
    tube(
      u => [(u - 0.5) * 304, y - 16 * bend(u * 2 - 1), 14 + 54 * bend(u * 2 - 1)],
      () => 6.5,
      bamboo,
    ),
  )
  return [wall, ...rims]
}

const egg: Hood = {
  words: /\begg\b/,
  ground: '#7fb9e8',
  build: () => {
    const white: Outline = angle => {
      const far = 142 + 9 * Math.sin(angle * 3 + 0.6) + 7 * Math.sin(angle * 5 + 2) + 5 * Math.sin(angle * 2)
      return [Math.sin(angle) * far, Math.cos(angle) * far * 1.04]
    }
    const yolk = oval(112, 122)
    return [
      cushion(oval(96, 106), white, 17, { ...shiny('#fffaf0', 0.3, 34), thin: 0.1 }),
      cushion(hole, yolk, 42, shiny('#ffb31f', 0.7, 40), { z: 3 }),
    ]
  },
}

const avocado: Hood = {
  words: /avocado/,
  ground: '#ffb3a0',
  build: () => {
    const pear =
      (grown: number): Outline =>
      angle => {
        const up = Math.max(0, Math.cos(angle))
        return [
          Math.sin(angle) * (128 + grown) * (1 - 0.3 * up ** 1.2),
          Math.cos(angle) * (118 + grown + 58 * up ** 1.6),
        ]
      }
    return [
      cushion(pear(-22), pear(8), 30, { ...shiny('#35602f', 0.35, 22), weave: weaveRind }),
      cushion(hole, pear(-6), 26, {
        ...shiny('#f2efb0', 0.16, 16),
        weave: (along, _around, woven) => {
          woven.height = 0
          woven.shade = 1
          woven.shade -= 0.16 * Math.max(0, Math.min(1, (along - 22) / 34))
        },
      }),
      cushion(hole, oval(93, 112), 30, shiny('#8a5231', 0.6, 34), { z: 6 }),
    ]
  },
}

function weaveRind(along: number, around: number, woven: { shade: number; height: number }) {
  weaveFelt(along * 0.35, around * 0.35, woven)
  woven.height *= 9
}

export const HOODS: Hood[] = [bear, capybara, frog, dumpling, egg, avocado]
