/*
 * Pairs word patterns with builders of small props, each returning a new list of surfaces. The
 * builders are function declarations, so the table can name them before they appear. Curves run
 * over u from 0 to 1 with y pointing up, and parts are mostly pushed into one another where they
 * meet.
 */
import { ball, block, tube } from '../surfaces/forms'
import { lathe } from '../surfaces/lathe'
import type { Surface } from '../surfaces/Surface'
import { lightOf, shiny } from '../surfaces/weaves'

/** What comes in the box of a figure, moulded like it; it stands on the ground at -50. */
export const GEAR: [words: RegExp, build: () => Surface[]][] = [
  [/watering can/, buildCan],
  [/laptop/, buildLaptop],
  [/croissant/, buildCroissant],
  [/skateboard/, buildBoard],
  [/umbrella/, buildUmbrella],
]

function buildCan(): Surface[] {
  const tin = shiny('#2fa98c', 0.6, 30)
  const body = lathe({ wide: 27, deep: 27 }, [
    [0.3, 0, 14],
    [0.9, 0, 10],
    [1, 0, 4],
    [1, 0, -44],
    [0.96, 0, -50],
    [0, 0, -50],
  ])
  // The spout runs from (24, -34) to (52, 18) and thins from 7 to 4, ending inside the ball at
  // (53, 20).
  return [
    { at: body.at, cuts: [60, 90], stuff: tin },
    tube(
      u => [24 + u * 28, -34 + u * 52, 0],
      u => 7 - u * 3,
      tin,
    ),
    ball([53, 20, 0], [9, 6, 9], shiny('#f6c445', 0.7, 30)),
    tube(
      u => [-20 - 24 * Math.sin(u * Math.PI), 8 - u * 44, 0],
      () => 3.6,
      tin,
    ),
    tube(
      u => [-20 + u * 40, 12 + 20 * Math.sin(u * Math.PI), 0],
      () => 3.4,
      tin,
    ),
  ]
}

function buildLaptop(): Surface[] {
  const [shell, dark] = [shiny('#c9cfda', 0.5, 30), shiny('#2b2f3c', 0.5, 30)]
  // One looks at the back of the lid: that is where the stickers are.
  const stickers: [number, number, number, string][] = [
    [-26, -6, 10, '#ff5a7a'],
    [6, 8, 12, '#ffc93c'],
    [29, -16, 9, '#35b7ab'],
    [-4, -27, 8, '#7b4fd0'],
    [-31, 17, 7, '#4fb4f4'],
    [32, 16, 6, '#ff8a3c'],
  ]
  return [
    block([0, -46, -8], [52, 3.6, 30], 0.3, dark),
    block([0, -8, 18], [52, 36, 3], 0.2, shell),
    ...stickers.map(([x, y, size, colour]) => ball([x, y - 6, 21], [size, size, 1.6], shiny(colour, 0.3))),
  ]
}

function buildCroissant(): Surface[] {
  const crust = shiny('#d98b35', 0.5, 20)
  return [
    tube(
      u => {
        const angle = (u - 0.5) * 3.5
        return [Math.sin(angle) * 38, -48 + Math.cos(angle) * 26 + 12, Math.cos(angle) * 10]
      },
      u => {
        // The floor of 0.02 leaves the tips about 1.2 thick instead of nothing. As 22 is nearly
        // 7π, the next line raises seven ridges along the roll.
        const round = Math.max(0.02, Math.sin(Math.min(1, Math.max(0, u)) * Math.PI)) ** 0.7
        return round * (19 + 3.4 * Math.abs(Math.sin(u * 22)))
      },
      crust,
      160,
    ),
  ]
}

/** It stands on its tail, so that one sees what is printed on it. */
function buildBoard(): Surface[] {
  const wheel = shiny('#fff3d6', 0.6, 30)
  return [
    {
      stuff: {
        ...shiny('#ff6a4a', 0.5, 30),
        dye: {
          colour: lightOf('#ffd45c'),
          // Slanting bands, 12 wide in every 34. Adding 200 keeps the sum positive, since % would
          // otherwise give negative remainders: a sum of 20 gives 220 % 34 = 16, which is 1 from
          // 17 and so coloured.
          share: ([x, y]) => (Math.abs(((y + x * 0.6 + 200) % 34) - 17) < 6 ? 1 : 0),
        },
      },
      cuts: [80, 40],
      at: (u, v, spot) => {
        const [y, angle] = [(u - 0.5) * 108, v * Math.PI * 2]
        // Full width along most of the board, rounded off at the ends: at u = 0.9 the root is
        // 0.82, so 19 becomes about 15.6.
        const end = Math.sqrt(Math.max(0, 1 - Math.abs(u * 2 - 1) ** 5))
        spot.set([Math.cos(angle) * 19 * end + y * 0.16, y, Math.sin(angle) * 3, y, v * 60])
      },
    },
    ...[-32, 32].flatMap(y => [-19, 19].map(x => ball([x + y * 0.16, y, -9], [7, 8, 8], wheel))),
  ]
}

function buildUmbrella(): Surface[] {
  const colours = ['#7b4fd0', '#ffd45c']
  const whole = lathe({ wide: 52, deep: 52 }, [
    [0, 0, 48],
    [0.4, 0, 42],
    [0.75, 0, 28],
    [1, 0, 6],
  ])
  const panels = Array.from(
    { length: 8 },
    (_, index): Surface => ({
      stuff: shiny(colours[index % 2], 0.4, 24),
      cuts: [40, 14],
      at: (u, v, spot) => {
        // The shared dome fills the spot first, then the height is changed. The change is 0 at v =
        // 0 and 1, so neighbouring panels still meet at their ribs.
        whole.at(u, (index + v) / 8, spot)
        // Cloth hangs between the ribs.
        spot[1] += 7 * u * u * Math.sin(v * Math.PI)
      },
    }),
  )
  // The straight part ends at 52 - 0.82 * 112, about -40, just where the hook begins its near half
  // circle of radius 8.
  const stick = tube(
    u =>
      u < 0.82
        ? [0, 52 - u * 112, 0]
        : [8 - 8 * Math.cos((u - 0.82) * 17), -40 - 8 * Math.sin((u - 0.82) * 17), 0],
    () => 2.6,
    shiny('#6b3c26', 0.5, 30),
  )
  return [...panels, stick]
}
