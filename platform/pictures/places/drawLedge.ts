import { type Colour, darken, lighten, mix } from '../kit/colours'
import type { Scene } from '../kit/Scene'

/** What things lie on in a place, its colour, and how coarse its grain is, across and down. */
const LEDGES: [RegExp, Colour, string][] = [
  [/beach|\bsea\b|dune|desert|shore|lake/, '#d9bf93', '0.5 0.9'],
  [/forest|\bpines?\b|meadow|garden/, '#66734a', '0.12 0.3'],
  [/\bwall\b|highland|mountain|street|courtyard|roof|alps|peak/, '#8f8a80', '0.17 0.42'],
  [/./, '#9a6a42', '0.006 0.11'],
]

/** Where the ledge ends and the place behind it begins, in parts of the height. */
const LEDGE = 0.64

/** A near ground for small things: sand, stone or a table of wood, out of the light of the place. */
export function drawLedge({ pen, width, height, light, wish }: Scene, from = LEDGE) {
  const [, own, grain] = LEDGES.find(([words]) => words.test(wish)) ?? LEDGES[LEDGES.length - 1]
  const lit = mix(own, light.sky.at(-1) ?? own, 0.08)
  const colour = light.isNight || /lantern|night/.test(wish) ? mix(lit, '#2a1c3c', 0.45) : lit
  const top = height * from
  const isWood = own === LEDGES[LEDGES.length - 1][1]
  const edge = isWood
    ? `M0 ${top}H${width}V${height}H0Z`
    : `M0 ${top + 5}Q${width * 0.22} ${top - 5} ${width * 0.46} ${top + 2}T${width} ${top - 1}V${height}H0Z`
  pen.recast([darken(colour, 0.5), colour, lighten(colour, 0.3)], grain, () =>
    pen.withoutLight(() => {
      pen.path(edge, pen.linear(['#a2a2a2', '#8a8a8a', '#6c6c6c']))
      if (!isWood) return
      // Boards run towards whoever looks.
      for (const board of [-3, -2, -1, 0, 1, 2, 3]) {
        const [far, near] = [width * (0.5 + board * 0.2 + 0.04), width * (0.5 + board * 0.34 + 0.06)]
        pen.line(`M${far} ${top}L${near} ${height}`, '#3a3a3a', 1)
      }
    }),
  )
  pen.line(`M0 ${top}H${width}`, lighten(colour, 0.5), 0.8, { opacity: isWood ? 0.6 : 0 })
}
