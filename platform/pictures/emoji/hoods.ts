/*
 * Describes animal hoods, each with a pattern, two colours and a build function that returns its
 * surfaces. The shown builds start with a cushion around the shared hole and lay the features over
 * it, using a side of -1 or 1 to mirror pairs. Larger z is nearer to the viewer, so small
 * differences in depth decide what is seen. Only the rabbit reads the name passed to build, which
 * sets its ears.
 */
import { ball, balloon, block, both, cushion, oval, tube } from '../surfaces/forms'
import type { Stuff, Surface } from '../surfaces/Surface'
import { plush, shiny, weaveFelt } from '../surfaces/weaves'
import { avocado, dumpling, egg } from './dishes'
import { BLACK, type Hood, hole } from './Hood'

/**
 * The word boundaries keep a word such as "beard" from matching.
 */
const bear: Hood = {
  words: /\bbear\b/,
  ground: '#ffd98f',
  lining: '#4a2a17',
  build: () => {
    const fur = plush('#a86a40')
    const light = plush('#e3bd92')
    // Pale inner ears reach 17 + 13 = 30 in depth and the fur behind them 6 + 21 = 27, so they
    // show by 3. Moving one without the other can bury them.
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
  lining: '#3f2414',
  build: () => {
    const fur = plush('#bd8656')
    const dark = plush('#6e4529')
    const snout = plush('#a8744a')
    // Both halves of the mouth start at (0, 133, 89) and so join in the middle. The closed eyes
    // are arched tubes, half as thick at their ends and full from an eighth of the way in.
    return [
      cushion(hole, oval(124, 128, 0, 8), 48, fur),
      // It rests its head on the forehead of whoever it hugs.
      block([0, 152, 22], [82, 46, 42], 0.9, fur),
      block([0, 136, 58], [56, 32, 30], 0.82, snout),
      ball([0, 154, 84], [24, 11, 9], dark),
      ...both(side => [
        ball([side * 60, 194, 8], [16, 17, 10], fur),
        ball([side * 60, 192, 16], [8.5, 10, 5], dark),
        // Its eyes are closed, since all is well.
        tube(
          u => [side * (48 + u * 25), 165 + 7 * Math.sin(u * Math.PI), 62 - u * 12],
          u => 3.2 * Math.min(1, 0.5 + 4 * Math.min(u, 1 - u)),
          BLACK,
          40,
        ),
        tube(
          u => [side * u * 20, 133 - 8 * Math.sin(u * Math.PI * 0.85), 89 - u * 4],
          () => 2.2,
          dark,
          40,
        ),
        ball([side * 9, 155, 92], [4, 3, 2.4], BLACK),
        ball([side * 66, 145, 44], [13, 9, 8], plush('#e59a80')),
        ...buildArm(side, fur, dark),
      ]),
      ball([0, 211, 16], [23, 21, 22], { ...shiny('#f28a1e', 0.35, 26), weave: weaveFelt }),
      balloon(oval(8, 16), 4, [14, 233, 20], shiny('#3f9a55', 0.3), 1.1),
    ]
  },
}

/** An arm that comes around from behind and holds on with its paw. */
function buildArm(side: 1 | -1, fur: Stuff, dark: Stuff): Surface[] {
  // Starts out at the side, at (134, -6, 18), and ends low in front near (72, -72, 58), where the
  // ball of the paw at (68, -71, 56) hides the end. Whoever changes this curve must move the paw
  // and its fingers too. A negative u would give NaN through the power of 1.5.
  const way = (u: number): [number, number, number] => [
    side * (134 - 62 * u ** 1.5),
    -6 - 66 * Math.sin(u * 1.5),
    18 + 40 * Math.sin(u * 1.7),
  ]
  return [
    tube(way, u => 21 * Math.sqrt(Math.min(1, 0.3 + u * 3)), fur, 60),
    ball([side * 68, -71, 56], [23, 19, 17], fur),
    ...[-1, 0, 1].map(finger => ball([side * 50, -68 + finger * 10, 62], [8, 5.5, 7], dark)),
  ]
}

const frog: Hood = {
  words: /\bfrog\b/,
  ground: '#f7b9cf',
  lining: '#234a1c',
  build: () => {
    const skin = plush('#6fb84e')
    // The eyes are stacked by depth: skin reaches 36, white 40 and pupil 43. The pupils sit at 58
    // rather than 62, so they look slightly inwards.
    return [
      cushion(hole, oval(132, 128, 0, 14), 52, skin),
      ...both(side => [
        ball([side * 62, 136, 10], [38, 38, 26], skin),
        ball([side * 62, 139, 26], [25, 25, 14], shiny('#fffdf4', 0.5)),
        ball([side * 58, 136, 37], [13, 14, 6], BLACK),
        ball([side * 99, 22, 38], [17, 14, 10], plush('#f2938f')),
        // The hole is its mouth.
        ball([side * 11, 122, 50], [4, 3, 3], plush('#356b2c')),
      ]),
    ]
  },
}

/** Ears say more than a face: how far each leans out where it begins and towards its tip, in radians. */
const EARS: [mood: RegExp, left: [number, number], right: [number, number]][] = [
  [/delighted/, [0.12, 0], [0.12, 0]],
  [/asleep/, [0.9, 1.5], [0.9, 1.5]],
  [/proud/, [0.5, -0.7], [0.5, -0.7]],
  [/yes but no/, [0.1, 0], [0.9, 1.5]],
  [/coffee/, [0.3, 2.4], [0.3, 2.4]],
  [/way/, [0.9, 0.2], [-0.5, -0.3]],
  [/party/, [0.75, -0.2], [0.75, -0.2]],
  [/hello/, [0.1, 0.1], [0.3, 2.2]],
]
/**
 * Taken for both ears when no mood in the table fits the name.
 */
const SOFT: [number, number] = [0.5, 0.9]
const EAR = 64

const rabbit: Hood = {
  words: /rabbit/,
  top: 124,
  narrow: 0.84,
  ground: '#b9a6f2',
  lining: '#6b5a63',
  build: ({ name }) => {
    const fur = plush('#f3ece4')
    // The first fitting row wins. The fallback has three entries only because the first one, the
    // pattern's place, is skipped: "soft" fits no row, so both ears get 0.5 and 0.9.
    const [, left, right] = EARS.find(([mood]) => mood.test(name)) ?? [SOFT, SOFT, SOFT]
    return [
      cushion(hole, oval(109, 122, 0, 8), 40, fur),
      ...both(side => [
        ...buildEar(side, side < 0 ? left : right),
        ball([side * 38, 117, 42], [7, 8.5, 6], BLACK),
        ball([side * 12, 102, 48], [14, 10, 11], fur),
      ]),
      ball([0, 109, 58], [8, 6, 6], plush('#f08fa6')),
    ]
  },
}

function buildEar(side: 1 | -1, [lean, bend]: [number, number]): Surface[] {
  // Finds a point by walking from the root of the ear in 12 short steps, turning a little at each.
  // The walk starts afresh for every u and has a length of EAR * u. With a lean of 0.12 and no
  // bend, the tip of the right ear lies near (51.7, 179.5).
  const path =
    (depth: number) =>
    (u: number): [number, number, number] => {
      let [x, y] = [side * 44, 116]
      const steps = 12
      for (let step = 0; step < steps; step++) {
        // Positive angles lean outwards on both sides, since side flips only x. Beyond a quarter
        // turn the cosine is negative and the ear droops: 0.3 with a bend of 2.4 ends at 2.5.
        const angle = lean + bend * (step / steps) * u
        x += (side * Math.sin(angle) * EAR * u) / steps
        y += (Math.cos(angle) * EAR * u) / steps
      }
      return [x, y, depth + 14 * Math.sin(Math.max(0, u) * 3)]
    }
  const round = (u: number) => Math.sqrt(Math.max(0, 1 - Math.abs(u * 2 - 1) ** 3.4))
  // The pink lining is thinner but lies 15 further forward: halfway up it reaches 15 + 12 = 27
  // beyond the path, against 24 for the fur. The fur starts about 18 thick at the head, while the
  // lining closes at both ends.
  return [
    tube(path(0), u => 2 + 22 * round(0.1 + u * 0.9), plush('#f3ece4')),
    tube(path(15), u => 12 * round(u), plush('#f2a9b8')),
  ]
}

export const HOODS: Hood[] = [bear, capybara, frog, rabbit, dumpling, egg, avocado]
