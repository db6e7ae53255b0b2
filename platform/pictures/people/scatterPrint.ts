/*
 * Strews the pieces of a print over an area by trial: a chance place is kept only if it is clear
 * of the pieces already there. Large pieces go first, and smaller ones then fill the gaps. Each
 * call makes its own source of chance from the same fixed number, apart from the pen's.
 */
import { createRandom } from '../kit/chance'
import type { Pen } from '../kit/Pen'

/** Of each print, large pieces and the small ones that lie between them. */
const PRINTS = {
  sunflowers: { size: 23, large: drawSunflower, small: drawLeaves },
  blossoms: { size: 30, large: drawSprig, small: drawBlossom },
  lemons: { size: 20, large: drawLemon, small: drawLeaves },
  snow: { size: 19, large: drawFlake, small: (pen: Pen) => pen.circle(0, 0, 5, SNOW) },
}
/**
 * Taken from the table, so a new print there is accepted by the type and by isScattered at once.
 */
type Scattered = keyof typeof PRINTS
export const isScattered = (pattern: string | undefined): pattern is Scattered =>
  pattern !== undefined && pattern in PRINTS

/**
 * PRINTS above may use SNOW because its arrow function reads it only when called, after this line
 * has run. Used there directly, it would throw while the module loads.
 */
const [PETAL, SHADE, SNOW, GOLD] = ['#ffc933', '#f09a1c', '#fffaf0', '#f2b84a']

/** How large pieces are, and how often a place for the next one is looked for. */
const SIZES = [
  { scale: 1.12, tries: 260 },
  { scale: 0.8, tries: 900 },
  { scale: 0.42, tries: 1600, isSmall: true },
]

/** A print as it comes off the roll: no piece lies like the next, none in a row, and gaps are alike. */
export function scatterPrint(pen: Pen, pattern: Scattered, width: number, height: number) {
  const { size, large, small } = PRINTS[pattern]
  const random = createRandom(4)
  const placed: { x: number; y: number; room: number }[] = []
  for (const { scale, tries, isSmall } of SIZES)
    for (let index = 0; index < tries; index++) {
      // Room is the radius kept free around a piece. Large lemons have 20 * 1.12 = 22.4, so their
      // middles lie at least 44.8 apart. Middles stay inside the area, but the pieces themselves
      // may reach over its edge.
      const [x, y, room] = [random() * width, random() * height, size * scale]
      // A failed try is used up, not repeated, so the loop ends even when the area is full.
      if (placed.some(other => Math.hypot(x - other.x, y - other.y) < room + other.room)) continue
      placed.push({ x, y, room })
      const draw = isSmall ? small : large
      // Small pieces are drawn small already, so they keep scale 1; their factor of 0.42 only sets
      // their room.
      pen.place({ x, y, turn: random() * 360, scale: isSmall ? 1 : scale }, () => draw(pen))
    }
}

function drawSunflower(pen: Pen) {
  // The darker ring goes first and is turned by 14 degrees, about half of the 27.7 between petals,
  // so it shows through the gaps of the lighter one.
  for (const [colour, length, turn] of [
    [SHADE, 20, 14],
    [PETAL, 18.5, 0],
  ] as const)
    for (let leaf = 0; leaf < 13; leaf++)
      pen.path(`M-2 -5Q-5 -13 0 ${-length}Q5 -13 2 -5Z`, colour, {
        transform: `rotate(${leaf * (360 / 13) + turn})`,
      })
  pen.circle(0, 0, 7.6, '#5f3a22')
  pen.circle(0, 0, 4, '#3f2516')
}

function drawLemon(pen: Pen) {
  pen.path('M14 -3Q20 -15 31 -12Q27 -1 14 -3Z', '#4b8a55')
  pen.path(
    'M-18 1Q-15 -2 -13 -5C-8 -13 7 -13 12 -5Q14 -2 17 0Q14 2 12 5C7 13 -8 13 -13 5Q-15 3 -18 1Z',
    '#f7cf38',
  )
  pen.line('M-8 -5Q-2 -9 5 -7', '#fdeb96', 2.4)
}

function drawLeaves(pen: Pen) {
  pen.path('M0 9Q-10 1 -3 -10Q4 -1 0 9Z', '#2f6b45')
  pen.path('M0 9Q3 -1 11 -4Q10 6 0 9Z', '#4b8a55')
}

function drawSprig(pen: Pen) {
  pen.line('M-25 13Q-12 10 0 0T20 -17M-10 8Q-9 16 -2 20', GOLD, 1.7)
  for (const [x, y, size] of [
    [-25, 13, 3.4],
    [-1, 20, 3],
    [20, -17, 4],
  ])
    pen.circle(x, y, size, '#ffe3b8')
  pen.place({ x: 2, y: -2, scale: 1.15 }, () => drawBlossom(pen))
}

function drawBlossom(pen: Pen) {
  for (let leaf = 0; leaf < 5; leaf++)
    pen.path('M0 0C-7.4 -5 -6.8 -14.4 -1.8 -14L0 -12.2L1.8 -14C6.8 -14.4 7.4 -5 0 0Z', '#ffe2bd', {
      transform: `rotate(${leaf * 72})`,
    })
  pen.circle(0, 0, 3.6, '#e5883a')
  pen.circle(0, 0, 1.8, '#fff0c9')
}

function drawFlake(pen: Pen) {
  for (let arm = 0; arm < 6; arm++)
    pen.line('M0 0V-17M-4.6 -15L0 -10.4L4.6 -15', SNOW, 2.8, { transform: `rotate(${arm * 60})` })
}
