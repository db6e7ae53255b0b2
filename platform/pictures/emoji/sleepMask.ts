import { ball, tube } from '../surfaces/forms'
import type { Built, Stuff, Surface } from '../surfaces/Surface'
import { shiny, weaveFelt } from '../surfaces/weaves'
import type { Fit } from './eyewear'

/** Its cloth lies before a head in a wide curve, in millimetres: how wide and how deep that is, and where its middle lies. */
const CURVE = { wide: 80, deep: 88, back: -66 }
/** Where the padded part ends on both sides, as an angle, and how high a band is that goes on from there. */
const [PADDED, BAND] = [1.12, 7]
const EYE = 33

const SATIN: Stuff = { ...shiny('#5a63cf', 0.28, 16), weave: weaveFelt }
const PIPING = shiny('#f6e7ff', 0.25, 18)

const place = (angle: number, y: number, out = 0): [number, number, number] => [
  Math.sin(angle) * (CURVE.wide + out),
  y,
  CURVE.back + Math.cos(angle) * (CURVE.deep + out),
]

/** Upper and lower edge of it: two soft rounds that leave room for a nose. */
function edgesAt(angle: number): [top: number, bottom: number] {
  const end = Math.sqrt(Math.max(0, 1 - Math.abs(angle / PADDED) ** 3.6))
  const nose = Math.exp(-((angle / 0.17) ** 2))
  return [BAND + (25 - 3 * nose) * end, -BAND - (29 - 19 * nose) * end]
}

/** A soft mask over closed eyes, whose own lashes are sewn on. It hides whatever somebody wears there. */
export function buildSleepMask(fit: Fit): Built {
  const padding: Surface = {
    stuff: SATIN,
    cuts: [40, 120],
    at: (u, v, spot) => {
      const angle = (v * 2 - 1) * PADDED
      const [top, bottom] = edgesAt(angle)
      const y = top + (bottom - top) * u
      spot.set(place(angle, y, 7 * Math.sqrt(Math.sin(Math.PI * Math.min(1, Math.max(0, u))))))
      spot[3] = y
      spot[4] = angle * CURVE.wide
    },
  }
  const rims = [0, 1].map(edge =>
    tube(
      u => {
        const angle = (u * 2 - 1) * PADDED
        return place(angle, edgesAt(angle)[edge], 1)
      },
      () => 1.9,
      PIPING,
      140,
    ),
  )
  const sides = ([-1, 1] as const).flatMap((side): Surface[] => {
    const long = Math.max(0, side < 0 ? fit.left : fit.right) / CURVE.deep
    const band = {
      stuff: SATIN,
      cuts: [6, 30] as [number, number],
      at: (u: number, v: number, spot: Float64Array) => {
        spot.set(place(side * (PADDED - 0.03 + v * long), BAND - u * BAND * 2))
        spot[3] = u * 14
        spot[4] = v * 80
      },
    }
    return [...buildLashes(side), ...(long ? [band] : [])]
  })
  return { surfaces: [HEAD, padding, ...rims, ...sides], reach: 112 }
}

/** What goes around a head isn't seen behind it. */
const HEAD: Surface = ball([0, -10, -84], [71, 116, 86], { colour: [0, 0, 0], clear: 1 })

function buildLashes(side: 1 | -1): Surface[] {
  const at = (x: number, y: number) => place(Math.asin((side * x) / CURVE.wide), y, 8)
  const lid = (part: number): [number, number] => [
    EYE + (part - 0.5) * 34,
    -1 - 9 * Math.sin(part * Math.PI) ** 0.9,
  ]
  return [
    tube(
      u => at(...lid(Math.min(1, Math.max(0, u)))),
      () => 1.9,
      PIPING,
      50,
    ),
    ...[0.1, 0.37, 0.63, 0.9].map(part => {
      const [x, y] = lid(part)
      return tube(
        u => at(x + (part - 0.5) * 10 * u, y - 8 * u),
        () => 1.6,
        PIPING,
        16,
      )
    }),
  ]
}
