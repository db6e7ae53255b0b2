/*
 * Builds small icons from surfaces and paints each one to a square sheet. A name picks a builder
 * from the table, whose fresh surfaces go through paintSmall with one fixed light and reach.
 * Outlines turn an angle into a point, with 0 at the top and growing clockwise, and can be resized
 * before they are filled. Lines, letters and fingers are tubes along a path over u from 0 to 1.
 */
import type { Sheet } from '../kit/Pen'
import { ball, balloon, type Outline, tube } from '../surfaces/forms'
import { lathe } from '../surfaces/lathe'
import type { Light } from '../surfaces/lightSurfaces'
import { seeFromAbove } from '../surfaces/Pose'
import { paintSurfaces } from '../surfaces/paintSurfaces'
import type { Stuff, Surface } from '../surfaces/Surface'
import { shiny } from '../surfaces/weaves'
import { heart } from './eyewear'

/** Where scraps of paper fly, how they are turned, and their colours. */
const PAPERS: [x: number, y: number, turn: number, colour: string][] = [
  [-34, 26, 0.6, '#f25577'],
  [2, 38, 2.2, '#ffd45c'],
  [34, 22, 1.2, '#35b7ab'],
  [-14, 4, 1.8, '#7b4fd0'],
  [20, -6, 0.2, '#f25577'],
  [-38, -18, 2.7, '#4fb4f4'],
  [-4, -32, 0.9, '#35b7ab'],
  [36, -34, 2.1, '#ffb02e'],
]

/** Small shiny things that stand beside a face, about 100 units wide. */
const ICONS = {
  heart: () => [balloon(scale(heart, 1.9), 19, [0, 0, 0], shiny('#ee2f55', 0.75, 40), 0.16)],
  star: () => [balloon(star, 13, [0, 0, 0], shiny('#ffc42e', 0.7, 36), 0.2)],
  moon: (): Surface[] => [
    buildCrescent(shiny('#ffd45c', 0.6, 30)),
    balloon(scale(star, 0.3), 6, [-22, 6, 8], shiny('#fff1c2', 0.6, 30)),
  ],
  sleep: (): Surface[] => [buildZ(-18, -16, 25), buildZ(24, 22, 17)],
  // The disc comes forward to -8 + 12 = 4, while the line has its middle at 8, so the mark stands
  // out from it. The cross relies on the same depths.
  tick: (): Surface[] => [
    ball([0, 0, -8], [46, 46, 12], shiny('#2fae62', 0.5, 30)),
    buildLine([
      [-22, 0],
      [-7, -17],
      [24, 18],
    ]),
  ],
  cross: (): Surface[] => [
    ball([0, 0, -8], [46, 46, 12], shiny('#e8433f', 0.5, 30)),
    buildLine([
      [-18, 18],
      [18, -18],
    ]),
    buildLine([
      [-18, -18],
      [18, 18],
    ]),
  ],
  hand: buildHand,
  flower: (): Surface[] => [
    ...Array.from({ length: 6 }, (_, petal): Surface => {
      // Six petals, 60 degrees apart, from the top clockwise. Their middles are 26 from the centre
      // and from each other, so petals of radius 19 overlap, and the ball of 15 covers the gap of
      // 7 they leave.
      const angle = (petal / 6) * Math.PI * 2
      return ball([Math.sin(angle) * 26, Math.cos(angle) * 26, 0], [19, 19, 11], shiny('#f79ab8', 0.3, 20))
    }),
    ball([0, 0, 8], [15, 15, 11], shiny('#ffd45c', 0.4, 24)),
  ],
  confetti: (): Surface[] =>
    PAPERS.map(([x, y, turn, colour]) => {
      // Half the length of a scrap, split into across and up. The first one, turned by 0.6, runs
      // from about (-41, 21) to (-27, 31).
      const [sin, cos] = [Math.sin(turn) * 9, Math.cos(turn) * 9]
      return tube(
        u => [x + (u - 0.5) * 2 * cos, y + (u - 0.5) * 2 * sin, Math.sin(u * 6) * 4],
        u => 5.5 * Math.sqrt(Math.max(0.02, 1 - (u * 2 - 1) ** 6)),
        shiny(colour, 0.4, 24),
        20,
      )
    }),
  drop: () => [balloon(drop, 18, [0, 0, 0], shiny('#4fb4f4', 1, 50), 0.24)],
  cloud: (): Surface[] =>
    (
      [
        [-24, -8, 22],
        [6, 4, 29],
        [32, -8, 19],
        [-4, -14, 20],
      ] as const
    ).map(([x, y, size]) => ball([x, y, 0], [size, size, size], shiny('#ffffff', 0.25, 14))),
  cup: buildCup,
}
/**
 * Taken from the keys of the table, so a new icon needs only an entry there, and a removed one
 * fails type checks where its name is still used.
 */
export type IconName = keyof typeof ICONS

/**
 * Half the width of the view: the side covers 124 units, which leaves about 12 free on either side
 * of an icon 100 wide.
 */
const REACH = 62
const LIGHT: Light = { from: [-0.42, 0.62, 0.66], strength: 1.06, tint: [1, 0.99, 0.97] }

/**
 * The cup is seen from about 19 degrees above, so that the coffee shows; the others from about 3.
 */
export const paintIcon = (name: IconName, side: number) =>
  paintSmall(ICONS[name](), side, name === 'cup' ? 0.34 : 0.06)

/** Something about 100 units wide, seen from so far above, in radians. */
export async function paintSmall(surfaces: Surface[], side: number, above: number): Promise<Sheet> {
  const group = { surfaces, reach: REACH }
  const pose = seeFromAbove(above, { scale: side / REACH / 2 })
  return (await paintSurfaces(group, pose, LIGHT, { isWhole: true, size: 1 })).front
}

/**
 * Sizes from the origin and not from the middle of the shape, so an outline that is off centre
 * moves as well.
 */
function scale(outline: Outline, size: number): Outline {
  return angle => {
    const [x, y] = outline(angle)
    return [x * size, y * size]
  }
}

const star: Outline = angle => {
  // The cosine peaks five times in a turn, giving points at 48 and hollows at 30. The power of 1.4
  // makes the points slimmer.
  const far = 30 + 18 * (0.5 + 0.5 * Math.cos(angle * 5)) ** 1.4
  return [Math.sin(angle) * far, Math.cos(angle) * far]
}

const drop: Outline = angle => {
  // Zero in the lower half, which stays a plain half circle of 27. Towards the top the shape
  // narrows and stretches to 27 + 24 - 8 = 43.
  const up = Math.max(0, Math.cos(angle))
  return [Math.sin(angle) * 27 * (1 - 0.55 * up ** 1.4), Math.cos(angle) * (27 + 24 * up ** 2) - 8]
}

/** Thick in the middle, with two sharp horns. */
function buildCrescent(stuff: Stuff): Surface {
  const [outer, inner, aside, horn] = [44, 40, -20, 1.98]
  return {
    stuff,
    cuts: [90, 40],
    at: (u, v, spot) => {
      const angle = (u - 0.5) * 2 * horn
      // Distance from the origin to the edge of a circle of radius 40 whose middle is 20 to the
      // left. At angle 0 that is 20, so the moon is 44 - 20 = 24 thick; at the horns it is about
      // 43.5, and the floor of 0.3 keeps them from vanishing or turning inside out.
      const near = aside * Math.cos(angle) + Math.sqrt(inner ** 2 - (aside * Math.sin(angle)) ** 2)
      const [middle, half] = [(outer + near) / 2, Math.max(0.3, (outer - near) / 2)]
      const far = middle - half * Math.cos(v * Math.PI * 2)
      // It leans back a little.
      const turned = angle + 0.35
      spot.set([Math.cos(turned) * far, Math.sin(turned) * far, Math.sin(v * Math.PI * 2) * half * 0.9])
      spot[3] = u * 100
      spot[4] = v * 40
    },
  }
}

/** A round line from place to place. */
function buildLine(places: [number, number][], thick = 6.5, stuff = shiny('#ffffff', 0.4, 24)): Surface {
  // At least two places are needed: with one, the index below becomes -1 and the lookup fails.
  const last = places.length - 1
  return tube(
    u => {
      const at = Math.min(last, Math.max(0, u * last))
      // The cap lets u = 1 end on the last stretch instead of reading past the list. Each stretch
      // gets an equal share of u, however long it is: in the tick, u = 0.75 gives index 1 and part
      // 0.5, which is (8.5, 0.5).
      const index = Math.min(last - 1, Math.floor(at))
      const [one, two] = [places[index], places[index + 1]]
      const part = at - index
      return [one[0] + (two[0] - one[0]) * part, one[1] + (two[1] - one[1]) * part, 8]
    },
    u => thick * Math.min(1, Math.sqrt(Math.max(0.01, Math.min(u, 1 - u) * 14))),
    stuff,
    90,
  )
}

const buildZ = (x: number, y: number, size: number) =>
  buildLine(
    [
      [x - size, y + size],
      [x + size, y + size],
      [x - size, y - size],
      [x + size, y - size],
    ],
    size * 0.3,
    shiny('#8fa2ff', 0.6, 30),
  )

/** It waves. */
function buildHand(): Surface[] {
  const skin = shiny('#ffc93c', 0.35, 22)
  // Lean is measured from upright, positive to the right. Only the last fifth is rounded off, as
  // the roots lie inside the palm.
  const finger = (x: number, y: number, lean: number, long: number, thick: number) =>
    tube(
      u => [x + Math.sin(lean) * long * u, y + Math.cos(lean) * long * u, 2],
      u => thick * Math.min(1, Math.sqrt(Math.max(0.01, (1 - u) * 5))),
      skin,
      40,
    )
  return [
    ball([2, -18, 0], [25, 27, 12], skin),
    finger(-15, -8, -0.16, 42, 7.5),
    finger(-3, -4, 0, 47, 7.8),
    finger(10, -5, 0.14, 44, 7.5),
    finger(20, -10, 0.32, 36, 6.6),
    finger(-16, -26, -0.95, 32, 7.6),
  ]
}

function buildCup(): Surface[] {
  const china = shiny('#f05a4a', 0.7, 40)
  const ring = { wide: 32, deep: 32 }
  const wall = lathe(ring, [
    [0.93, 0, 26],
    [1, 0, 28],
    [1, 0, 10],
    [0.96, 0, -14],
    [0.78, 0, -30],
    [0, 0, -32],
  ])
  // A flat disc 7 below the lip, wide enough at 0.95 to meet the wall.
  const coffee = lathe(ring, [
    [0, 0, 21],
    [0.5, 0, 21],
    [0.95, 0, 21],
  ])
  return [
    { at: wall.at, cuts: [50, 90], stuff: china },
    { at: coffee.at, cuts: [4, 60], stuff: shiny('#5a3018', 0.6, 40) },
    tube(
      u => [30 + 21 * Math.sin(u * Math.PI), 14 - u * 32, 4],
      () => 4.6,
      china,
      40,
    ),
  ]
}
