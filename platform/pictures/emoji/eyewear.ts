import { ball, type Outline, tube } from '../surfaces/forms'
import type { Built, Stuff, Surface } from '../surfaces/Surface'
import { shiny } from '../surfaces/weaves'

/** Around a head's own middle between the eyes, in millimetres: what goes behind it isn't seen. */
const HEAD: Surface = ball([0, -10, -84], [71, 116, 86], { colour: [0, 0, 0], clear: 1 })
const EYE = { x: 33, y: -3, z: 17 }

/** How far back glasses lie beside the nose. */
const curve = (x: number) => EYE.z - (x * x) / 310

/** How far back on the left and on the right one sees what holds something before the eyes, in millimetres. */
export type Fit = { left: number; right: number }

/** Glasses in any shape; `lens` is what one looks through, and `thick` the wire. */
export function buildGlasses(outline: Outline, frame: Stuff, lens: Stuff, fit: Fit, thick = 2.7): Built {
  const sides = ([-1, 1] as const).flatMap((side): Surface[] => {
    const back = side < 0 ? fit.left : fit.right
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
      u => [side * (61 + 12 * Math.min(1, (u * back) / 12)), 6 - u * 4, curve(60) - u * back],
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

/** Somebody has pushed a mask up to the forehead, which leans back, so that one knows them: in millimetres, and its size. */
const PUSHED = { up: 56, lean: 0.3, size: 0.78 }

/** Satin with lashes sewn on, above both eyes. */
export function buildSleepMask(fit: Fit): Built {
  const satin: Stuff = {
    ...shiny('#5a3fb8', 0.3, 12),
    weave: (along, around, woven) => {
      const eye = Math.abs(around) - 36
      const lid = along - 24 + 8 * (1 - (eye / 19) ** 2)
      const isLid = Math.abs(eye) < 19 && Math.abs(lid) < 1.5
      const lash =
        Math.abs(eye) < 17 && lid < 0 && lid > -9 && Math.abs(((eye + 18) % 9) - 4.5 - lid * 0.1) < 1
      woven.height = 0
      woven.shade = isLid || lash ? 4.6 : 1
    },
  }
  const cloth: Surface = {
    stuff: satin,
    cuts: [30, 80],
    at: (u, v, spot) => {
      const across = (v - 0.5) * 2
      const x = across * 78
      const end = Math.sqrt(Math.max(0, 1 - Math.abs(across) ** 6))
      const notch = 23 * Math.exp(-((x / 14) ** 2))
      const [top, bottom] = [24 * end, -35 * end + notch]
      const y = top + (bottom - top) * u
      spot[0] = x * PUSHED.size
      spot[1] = PUSHED.up + y * PUSHED.size
      spot[2] =
        EYE.z - y * PUSHED.lean - (x * x) / 96 + 7 * Math.sqrt(Math.max(0, 1 - (u * 2 - 1) ** 4)) * end
      spot[3] = 56 * (1 - u)
      spot[4] = x
    },
  }
  // A band goes round the head as far as one sees it.
  const band: Stuff = shiny('#3a2878', 0.2, 10)
  const straps = ([-1, 1] as const).flatMap(side => {
    const out = side < 0 ? fit.left : fit.right
    if (out <= 0) return []
    return [
      tube(
        u => [side * (73 * PUSHED.size + u * out), PUSHED.up - 1 + u * 4, -24 - u * 26],
        u => 5.5 * Math.sqrt(Math.max(0, 1 - u)),
        band,
        24,
      ),
    ]
  })
  return { surfaces: [HEAD, cloth, ...straps], reach: 124 }
}
