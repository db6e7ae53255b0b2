import { ball, type Outline, tube } from '../surfaces/forms'
import type { Built, Stuff, Surface } from '../surfaces/Surface'

/** Around a head's own middle between the eyes, in millimetres: what goes behind it isn't seen. */
const HEAD: Surface = ball([0, -10, -84], [71, 116, 86], { colour: [0, 0, 0], clear: 1 })
const EYE = { x: 33, y: -3, z: 17 }

/** How far back glasses lie beside the nose. */
const curve = (x: number) => EYE.z - (x * x) / 310

/** How far back on the left and on the right one sees what holds something before the eyes, in millimetres. */
export type Fit = { left: number; right: number }

/** Glasses in any shape; `lens` is what one looks through, and `thick` the wire. */
export function buildGlasses(outline: Outline, frame: Stuff, lens: Stuff, thick: number, fit?: Fit): Built {
  const end = EYE.x + outline(Math.PI / 2)[0] - 2
  const sides = ([-1, 1] as const).flatMap((side): Surface[] => {
    const back = side < 0 ? fit?.left : fit?.right
    const rim = tube(
      u => {
        const [x, y] = outline(u * Math.PI * 2)
        return [side * (EYE.x + x), EYE.y + y, curve(EYE.x + x) + 1]
      },
      () => thick,
      frame,
      120,
    )
    const glass: Surface = {
      stuff: lens,
      cuts: [16, 90],
      at: (u, v, spot) => {
        const [x, y] = outline((0.5 - v) * Math.PI * 2)
        spot[0] = side * (EYE.x + x * u)
        spot[1] = EYE.y + y * u
        spot[2] = curve(EYE.x + x * u) + 3 * (1 - u * u)
      },
    }
    if (!back) return [rim, glass]
    const arm = tube(
      u => [side * (end + (74 - end) * Math.min(1, (u * back) / 12)), 6 - u * 4, curve(end) - u * back],
      // It ends in the hair.
      u => thick * 0.8 * Math.min(1, (1 - u) * 8),
      frame,
      30,
    )
    return [rim, glass, arm]
  })
  const bridge = tube(
    u => [(u - 0.5) * 20, 5 + 3 * Math.sin(u * Math.PI), EYE.z + 3],
    () => thick * 0.8,
    frame,
    20,
  )
  return { surfaces: [HEAD, ...sides, bridge], reach: 112 }
}

/** Glasses that hide those somebody wears already are larger and rounder, and further apart, in millimetres. */
const OVER = { size: 1.06, wide: 37, tall: 29, round: 0.38, apart: 5 }

/** Glasses to dress up in; `isOver` if they hide others. */
export const buildShades =
  (outline: Outline, frame: Stuff, lens: Stuff) =>
  (fit: Fit, isOver: boolean): Built => {
    if (!isOver) return buildGlasses(outline, frame, lens, 2.2, fit)
    const { size, wide, tall, round: part, apart } = OVER
    const larger: Outline = angle => {
      const [x, y] = outline(angle)
      const [a, b] = [Math.sin(angle) * wide, Math.cos(angle) * tall - 2]
      return [x * size + (a - x) * part + apart, y * size + (b - y) * part]
    }
    return buildGlasses(larger, frame, { ...lens, clear: 0 }, 2.6, fit)
  }

export const heart: Outline = angle => {
  const x = 16 * Math.sin(angle) ** 3
  const y = 13 * Math.cos(angle) - 5 * Math.cos(angle * 2) - 2 * Math.cos(angle * 3) - Math.cos(angle * 4)
  return [x * 1.88, (y + 2) * 1.76]
}

/** Five soft points. */
export const star: Outline = angle => {
  const far = 25 + 9 * Math.cos(angle * 5)
  return [Math.sin(angle) * far, Math.cos(angle) * far]
}

/** Straight above, round below. */
export const pilot: Outline = angle => {
  const [sin, cos] = [Math.sin(angle), Math.cos(angle)]
  const far = (Math.abs(sin) ** 3 + Math.abs(cos) ** 3) ** (-1 / 3)
  return [sin * far * 25 * (cos > 0 ? 1 : 1 - 0.14 * cos * cos), cos * far * (cos > 0 ? 16 : 21)]
}

/** Large and nearly square, as in an old school photo. */
export const broad: Outline = angle => {
  const [sin, cos] = [Math.sin(angle), Math.cos(angle)]
  const far = (Math.abs(sin) ** 3.4 + Math.abs(cos) ** 3.4) ** (-1 / 3.4)
  return [sin * far * 27, cos * far * 23 + 1]
}

export const round: Outline = angle => [Math.sin(angle) * 26, Math.cos(angle) * 25 - 1]
