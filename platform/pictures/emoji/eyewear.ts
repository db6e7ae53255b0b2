import { ball, type Outline, tube } from '../surfaces/forms'
import type { Built, Stuff, Surface } from '../surfaces/Surface'
import { shiny } from '../surfaces/weaves'

/** Around a head's own middle between the eyes, in millimetres: what goes behind it isn't seen. */
const HEAD: Surface = ball([0, -10, -84], [71, 116, 86], { colour: [0, 0, 0], clear: 1 })
const EYE = { x: 33, y: -3, z: 17 }

/** How far back glasses lie beside the nose. */
const curve = (x: number) => EYE.z - (x * x) / 420

/** Glasses in any shape; `lens` is what one looks through. */
export function buildGlasses(outline: Outline, frame: Stuff, lens: Stuff): Built {
  const sides = ([-1, 1] as const).flatMap((side): Surface[] => [
    tube(
      u => {
        const [x, y] = outline(u * Math.PI * 2)
        return [side * (EYE.x + x), EYE.y + y, curve(EYE.x + x) + 1]
      },
      () => 2.7,
      frame,
      120,
    ),
    {
      stuff: lens,
      cuts: [16, 90],
      at: (u, v, spot) => {
        const [x, y] = outline((0.5 - v) * Math.PI * 2)
        spot[0] = side * (EYE.x + x * u)
        spot[1] = EYE.y + y * u
        spot[2] = curve(EYE.x + x * u) + 3 * (1 - u * u)
      },
    },
    tube(
      u => [side * (62 + 12 * Math.min(1, u * 3)), 6 - u * 6, curve(60) - u * 42],
      () => 2.2,
      frame,
      30,
    ),
  ])
  const bridge = tube(
    u => [(u - 0.5) * 20, 5 + 3 * Math.sin(u * Math.PI), EYE.z + 3],
    () => 2.2,
    frame,
    20,
  )
  return { surfaces: [HEAD, ...sides, bridge], reach: 112 }
}

export const heart: Outline = angle => {
  const x = 16 * Math.sin(angle) ** 3
  const y = 13 * Math.cos(angle) - 5 * Math.cos(angle * 2) - 2 * Math.cos(angle * 3) - Math.cos(angle * 4)
  return [x * 1.62, (y + 2) * 1.5]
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
  return [sin * far * 27, cos * far * 23 - 3]
}

export const round: Outline = angle => [Math.sin(angle) * 24, Math.cos(angle) * 23]

/** Satin over both eyes, with lashes sewn on. */
export function buildSleepMask(): Built {
  const satin: Stuff = {
    ...shiny('#5a3fb8', 0.3, 12),
    weave: (along, around, woven) => {
      const eye = Math.abs(around) - 34
      const lid = along - 24 - 8 * (1 - (eye / 17) ** 2) * -1
      const isLid = Math.abs(eye) < 17 && Math.abs(lid) < 1.3
      const lash =
        Math.abs(eye) < 15 && lid < 0 && lid > -8 && Math.abs(((eye + 16) % 8) - 4 - lid * 0.1) < 0.9
      woven.height = 0
      woven.shade = isLid || lash ? 4.6 : 1
    },
  }
  const cloth: Surface = {
    stuff: satin,
    cuts: [30, 80],
    at: (u, v, spot) => {
      const across = (v - 0.5) * 2
      const x = across * 76
      const end = Math.sqrt(Math.max(0, 1 - Math.abs(across) ** 7))
      const notch = 17 * Math.exp(-((x / 13) ** 2))
      const [top, bottom] = [20 * end, -26 * end + notch]
      const y = top + (bottom - top) * u
      spot[0] = x
      spot[1] = y
      spot[2] = EYE.z + 4 - (x * x) / 170 + 7 * Math.sqrt(Math.max(0, 1 - (u * 2 - 1) ** 4)) * end
      spot[3] = 48 * (1 - u)
      spot[4] = x
    },
  }
  const straps = ([-1, 1] as const).map(side =>
    tube(
      u => [side * (72 + 7 * Math.min(1, u * 2)), -1 + u * 5, -10 - u * 54],
      () => 4,
      shiny('#3a2878', 0.2, 10),
      24,
    ),
  )
  return { surfaces: [HEAD, cloth, ...straps], reach: 112 }
}
