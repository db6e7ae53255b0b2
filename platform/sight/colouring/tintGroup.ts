import { blurPlane } from '../plane/blurPlane'
import { rise } from '../plane/rise'
import type { Head } from './measureHead'
import type { Canvas, Shades, Tint } from './tints'

/** The print itself, and faces in it. */
const SEPIA: Shades = [
  [0.045, 0, -0.05],
  [0.075, 0.005, -0.085],
]
const SKIN: Tint = [0.155, -0.022, -0.14]
/** Leaves behind them, as pale as all else. */
const GARDEN: Shades = [
  [-0.012, 0.018, -0.035],
  [0.012, 0.022, -0.075],
]
/** Walls behind them, a little greener than the print. */
const WALL: Shades = [
  [0.012, 0.012, -0.026],
  [0.026, 0.016, -0.05],
]
/** Arms that no outline shows are below a chin and so far aside at the most, in widths of the face. */
const BODY = { chin: 0.5, near: 1.2, far: 2.2 }
/** How wide a small face is, in parts of the photo, and how much colour it takes: its outline is less sure. */
const SMALL = { side: 0.075, share: 0.75 }
/** Dark suits and dresses are cool beside the warm print. */
const DARK: Tint = [-0.02, -0.002, 0.03]

/**
 * Where many sleeves and arms lie over each other, nobody can say whose is whose. So a group is coloured as prints were
 * when few colours were at hand: faces, walls, leaves and dark cloth, thinly on a warm print.
 */
export function tintGroup({ light, figure, width, lay, shade }: Canvas, heads: Head[], leaves: Float32Array) {
  shade(new Float32Array(light.length).fill(1), SEPIA)
  const wall = figure.map((value, pixel) => {
    const free = heads.map(({ place }) => {
      const [x, y] = place(pixel)
      return Math.max(rise(BODY.near, BODY.far, Math.abs(x)), rise(BODY.chin, BODY.chin - 0.4, y))
    })
    return (1 - value) * Math.min(...free)
  })
  shade(blurPlane(wall, width, Math.round(width / 160)), WALL)
  shade(leaves, GARDEN)
  const isSmall = ({ side }: Head) => side < width * SMALL.side
  // Beside small heads the wall would get it as well.
  if (!heads.some(isSmall))
    lay(
      light.map((value, pixel) => figure[pixel] * rise(0.3, 0.12, value)),
      DARK,
      0.8,
    )
  for (const head of heads) {
    // In the shade a face is no more than a shade itself.
    const strength = rise(0.15, 0.45, head.skinLight(light)) * (isSmall(head) ? SMALL.share : 1)
    const soft = blurPlane(head.outline, width, Math.max(1, Math.round(head.side / 10)))
    // No colour runs over an edge.
    lay(
      soft.map(value => rise(0.3, 0.95, value)),
      SKIN,
      strength,
    )
  }
}
