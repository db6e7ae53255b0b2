/*
 * Builds a striped party hat and a bow as lists of surfaces, each closed off by a ball: a tip on
 * the hat, a knot over the bow's middle.
 */
import { ball } from '../surfaces/forms'
import { lathe, type Ring, type Step } from '../surfaces/lathe'
import type { Built, Surface } from '../surfaces/Surface'
import { plush, shiny } from '../surfaces/weaves'

const STRIPES = ['#f25577', '#ffd45c', '#35b7ab']

export function buildPartyHat(ring: Ring): Built {
  const cone: Step[] = [
    [0.02, 0, 112],
    [0.36, 0, 73],
    [0.7, 0, 35],
    [1, 0, 0],
  ]
  // Each colour is the whole cone narrowed to a third of `v`. The remainder is taken of 1.0001, so
  // a sum of exactly 1 stays there instead of falling back to 0.
  const bands = STRIPES.map((colour, index): Surface => {
    const whole = lathe(ring, cone)
    return {
      stuff: shiny(colour, 0.2, 14),
      cuts: [50, 100],
      // Each colour winds around it once.
      at: (u, v, spot) => whole.at(u, (v / 3 + index / 3 + u * 0.5) % 1.0001, spot),
    }
  })
  return {
    surfaces: [...bands, ball([0, 114, 0], [13, 13, 13], plush('#fff4df'))],
    reach: 132,
  }
}

/** A ribbon tied into a bow. */
export function buildBow(): Built {
  const satin = shiny('#e84a70', 0.3, 12)
  const loops = ([-1, 1] as const).flatMap((side): Surface[] => [
    {
      stuff: satin,
      cuts: [40, 40],
      // At `u` 0 a loop is 4 from the middle and 18 high, at 0.5 it is 66 away and 58 high, then
      // it returns.
      at: (u, v, spot) => {
        const angle = u * Math.PI * 2
        const out = (1 - Math.cos(angle)) / 2
        spot[0] = side * (4 + out * 62)
        spot[1] = 14 + (v - 0.5) * (18 + 40 * out) + Math.sin(v * 9) * out
        spot[2] = Math.sin(angle) * 19 + 4
        spot[3] = u * 60
        spot[4] = v * 40
      },
    },
  ])
  return {
    surfaces: [...loops, ball([0, 14, 12], [11, 14, 12], satin)],
    reach: 84,
  }
}
