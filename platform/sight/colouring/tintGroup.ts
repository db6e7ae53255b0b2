import { blurPlane } from '../plane/blurPlane'
import { rise } from '../plane/rise'
import type { Head } from './measureHead'
import type { Canvas, Shades, Tint } from './tints'

/** The print itself, and faces in it. */
const SEPIA: Shades = [
  [0.045, 0, -0.05],
  [0.075, 0.005, -0.085],
]
const SKIN: Tint = [0.115, -0.018, -0.11]
/** Leaves behind them, as pale as all else. */
const GARDEN: Shades = [
  [-0.012, 0.018, -0.035],
  [0.012, 0.022, -0.075],
]
/** How wide a small face is, in parts of the photo. */
const SMALL = 0.075
/** Dark suits and dresses are cool beside the warm print. */
const DARK: Tint = [-0.02, -0.002, 0.03]

/**
 * Where many sleeves and arms lie over each other, nobody can say whose is whose. So a group is coloured as prints were
 * when few colours were at hand: faces, leaves and dark cloth, thinly on a warm print.
 */
export function tintGroup({ light, figure, width, lay, shade }: Canvas, heads: Head[], leaves: Float32Array) {
  shade(new Float32Array(light.length).fill(1), SEPIA)
  // Of small faces the outlines are not sure enough for colours: that print stays as warm as it is.
  if (heads.some(({ side }) => side < width * SMALL)) return
  shade(leaves, GARDEN)
  lay(
    light.map((value, pixel) => figure[pixel] * rise(0.3, 0.12, value)),
    DARK,
    0.8,
  )
  for (const head of heads) {
    // In the shade a face is no more than a shade itself.
    const strength = rise(0.2, 0.5, head.skinLight(light))
    lay(blurPlane(head.outline, width, Math.max(1, Math.round(head.side / 14))), SKIN, strength)
  }
}
