import type { Sheet } from '../kit/Pen'
import { ball, balloon, type Outline, tube } from '../surfaces/forms'
import { lathe } from '../surfaces/lathe'
import type { Light } from '../surfaces/lightSurfaces'
import { seeFromAbove } from '../surfaces/Pose'
import { paintSurfaces } from '../surfaces/paintSurfaces'
import type { Surface } from '../surfaces/Surface'
import { shiny } from '../surfaces/weaves'
import { heart } from './eyewear'

/** Small shiny things that stand beside a face, about 100 units wide. */
const ICONS = {
  heart: () => [balloon(scale(heart, 1.9), 19, [0, 0, 0], shiny('#ee2f55', 0.75, 40), 0.16)],
  star: () => [balloon(star, 13, [0, 0, 0], shiny('#ffc42e', 0.7, 36), 0.2)],
  moon: (): Surface[] => [
    tube(
      u => {
        const angle = 0.75 + u * 4.1
        return [12 - Math.cos(angle - 0.6) * 34, Math.sin(angle - 0.6) * 34, 0]
      },
      u => 2 + 13 * Math.sin(Math.min(1, Math.max(0, u)) * Math.PI),
      shiny('#ffd45c', 0.6, 30),
    ),
    balloon(scale(star, 0.34), 6, [28, 20, 8], shiny('#fff1c2', 0.6, 30)),
  ],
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
export type IconName = keyof typeof ICONS

const REACH = 62
const LIGHT: Light = { from: [-0.42, 0.62, 0.66], strength: 1.06, tint: [1, 0.99, 0.97] }

export const paintIcon = (name: IconName, side: number) =>
  paintSmall(ICONS[name](), side, name === 'cup' ? 0.34 : 0.06)

/** Something about 100 units wide, seen from so far above, in radians. */
export async function paintSmall(surfaces: Surface[], side: number, above: number): Promise<Sheet> {
  const group = { surfaces, reach: REACH }
  const pose = seeFromAbove(above, { scale: side / REACH / 2 })
  return (await paintSurfaces(group, pose, LIGHT, { isWhole: true, size: 1 })).front
}

function scale(outline: Outline, size: number): Outline {
  return angle => {
    const [x, y] = outline(angle)
    return [x * size, y * size]
  }
}

const star: Outline = angle => {
  const far = 30 + 18 * (0.5 + 0.5 * Math.cos(angle * 5)) ** 1.4
  return [Math.sin(angle) * far, Math.cos(angle) * far]
}

const drop: Outline = angle => {
  const up = Math.max(0, Math.cos(angle))
  return [Math.sin(angle) * 27 * (1 - 0.55 * up ** 1.4), Math.cos(angle) * (27 + 24 * up ** 2) - 8]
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
