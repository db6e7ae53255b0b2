/*
 * Lathes a crown, a brim, its hem and a ribbon around one ring, and gives hats their settings for
 * pose and reach. The hat makers choose outlines, cloth and sizes and leave the surfaces to one
 * shared routine. Its bending functions change each spot in place, and brim and hem share one, so
 * that the two stay joined. The wizard's hat takes the finished crown out of the result and bends
 * it once more.
 */
import { lathe, type Ring, type Step } from '../surfaces/lathe'
import { CUTS, type Spot, type Surface } from '../surfaces/Surface'
import { felt, ribbon, straw } from '../surfaces/weaves'
import type { Headwear } from './Headwear'

/** Below a crown and a brim it is dark. */
const below = (wide: number) => (along: number, isBelow: boolean) =>
  isBelow ? 0.36 + 0.5 * Math.min(1, along / wide) : 0.62 + 0.38 * Math.min(1, along / 34)

/** A crown with a ribbon, and a brim that hangs a little at the sides. */
export function buildBrimmed(
  ring: Ring,
  {
    crown,
    band,
    brim,
    edge,
    hang,
    crease = 0,
  }: { crown: Step[]; band: [number, number]; brim: number; edge: number; hang: number; crease?: number },
  stuff: Surface['stuff'],
  bandStuff: Surface['stuff'],
): Surface[] {
  // `high` runs from 0 at the ribbon's upper edge to 1 at the crown's top, so the first step of a
  // crown must be its top and lie above the ribbon. With a crease of 9 the middle of the top sinks
  // by 9, and the front narrows by up to 7 percent; with 0 nothing moves.
  const dent = (spot: Spot) => {
    const high = Math.max(0, spot[1] - band[1]) / (crown[0][2] - band[1])
    const front = Math.exp(-(((spot[2] - ring.deep * 0.3) / (ring.deep * 0.8)) ** 2))
    spot[1] -= crease * Math.exp(-((spot[0] / 30) ** 2)) * high * high
    // Fingers have pressed it in at both sides of the front.
    spot[0] *= 1 - (crease / 130) * high * front * (spot[2] > 0 ? 1 : 0.6)
  }
  // `side` is -1 at the angles 0 and π and 1 a quarter turn away. With a hang of 12 the rim
  // therefore rises by 4.2 there and falls by 10.2 at the sides, before the small wave is added.
  // `beyond` must not be negative, as the fractional power would give NaN.
  const curve = (spot: Spot, beyond: number, angle: number) => {
    const out = beyond / brim
    const side = -Math.cos(angle * 2)
    spot[1] += -hang * (side * 0.6 + 0.25) * out ** 1.6 + Math.sin(angle * 3 + 0.8) * hang * 0.12 * out ** 2
  }
  const top = lathe(ring, crown, dent)
  const flat = lathe(
    ring,
    [
      [1, 0, 0],
      [1, brim * 0.08, -1],
      [1, brim * 0.35, -1],
      [1, brim * 0.7, 0],
      [1, brim, 0],
    ],
    curve,
  )
  const hem = lathe(
    ring,
    [
      [1, brim - 1, edge],
      [1, brim + edge * 0.8, edge * 0.7],
      [1, brim + edge * 0.8, -edge * 0.7],
      [1, brim - 1, -edge],
    ],
    curve,
  )
  const strip = lathe(ring, [
    [1.005, 1, band[0]],
    [1, 1.6, (band[0] + band[1]) / 2],
    [0.985, 1, band[1]],
  ])
  const open = below(brim)
  // The crown has to come first: buildWizardHat takes the first surface for the one to bend.
  return [
    { at: top.at, cuts: CUTS, stuff: { ...stuff, open: (_along, isInside) => (isInside ? 0.16 : 1) } },
    { at: flat.at, cuts: CUTS, stuff: { ...stuff, open } },
    { at: hem.at, cuts: [8, 160], stuff },
    { at: strip.at, cuts: [8, 160], stuff: bandStuff },
  ]
}

export function buildSunHat(ring: Ring, brim: number): Headwear {
  const crown: Step[] = [
    [0, 0, 79],
    [0.3, 0, 78],
    [0.62, 0, 74],
    [0.84, 0, 61],
    [0.95, 0, 40],
    [0.985, 0, 19],
    [1, 1, 0],
  ]
  return {
    surfaces: buildBrimmed(
      ring,
      { crown, band: [1, 30], brim, edge: 1.6, hang: brim * 0.2 },
      straw,
      ribbon('#26222c'),
    ),
    reach: ring.deep + brim + 20,
    tilt: 20,
    seen: 11,
    hasBrim: true,
  }
}

export function buildWideHat(ring: Ring, brim: number, cloth: string): Headwear {
  const crown: Step[] = [
    [0, 0, 98],
    [0.4, 0, 97],
    [0.68, 0, 91],
    [0.85, 0, 76],
    [0.93, 0, 52],
    [0.98, 0, 26],
    [1, 1, 0],
  ]
  return {
    surfaces: buildBrimmed(
      ring,
      { crown, band: [1, 30], brim, edge: 1.4, hang: brim * 0.12, crease: 9 },
      felt(cloth),
      ribbon('#15131a'),
    ),
    reach: ring.deep + brim + 20,
    tilt: 18,
    seen: 9,
    hasBrim: true,
  }
}

/** Where the point of a wizard's hat begins to nod, how far it does, and how high it would reach. */
const [NOD, ASIDE, POINT] = [80, 74, 236]

/** A long point that has been slept on. */
export function buildWizardHat(ring: Ring, brim: number): Headwear {
  const crown: Step[] = [
    [0, 0, POINT],
    [0.09, 0, 224],
    [0.24, 0, 182],
    [0.46, 0, 130],
    [0.7, 0, 80],
    [0.92, 0, 30],
    [1, 1, 0],
  ]
  const [top, ...others] = buildBrimmed(
    ring,
    { crown, band: [1, 24], brim, edge: 1.8, hang: brim * 0.16 },
    felt('#453a52'),
    ribbon('#c08a32'),
  )
  // The height is read before it is lowered, as both the sideways shift and its wobble depend on
  // it. Halfway up, at 158, the point moves about 17.5 aside and 4.25 down; at 80 and below it
  // stays.
  const nod: typeof top.at = (u, v, spot) => {
    top.at(u, v, spot)
    const far = Math.max(0, spot[1] - NOD) / (POINT - NOD)
    spot[0] += ASIDE * far ** 2 + 5 * Math.sin(spot[1] / 13) * far
    spot[1] -= 34 * far ** 3
  }
  return { surfaces: [{ ...top, at: nod }, ...others], reach: POINT + 30, tilt: 12 }
}
