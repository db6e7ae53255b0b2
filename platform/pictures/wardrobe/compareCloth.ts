import type { Colour } from '../../sight/colourGroups'

/** Folds are lighter and darker: light counts little. */
const [LIGHT, HUE] = [0.35, 145]

/** How unlike two colours are as cloth, whatever light falls on them. */
export function differ(a: Colour, b: Colour): number {
  // In shade a colour is weaker, too.
  const hue = (axis: 1 | 2) => (a[axis] / (a[0] + 55) - b[axis] / (b[0] + 55)) * HUE
  return Math.hypot((a[0] - b[0]) * LIGHT, hue(1), hue(2))
}

/** How unlike a colour is to the one of them that it is most like. */
export const differFromAll = (colour: Colour, others: Colour[]) =>
  Math.min(...others.map(other => differ(colour, other)))
