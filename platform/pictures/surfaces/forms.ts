/*
 * Makes round shapes as functions of `u` and `v` that write into a spot the caller owns, so one
 * spot can serve for many calls. The first three numbers are the place, the next two are what a
 * weave reads as along and around. Where a shape closes, `v` 0 and 1 meet. The outlines that
 * balloon and cushion take are functions of an angle, which oval can supply.
 */
import type { Spot, Stuff, Surface } from './Surface'

type Place = [x: number, y: number, z: number]

/** What there is on the left and on the right. */
export const both = (build: (side: 1 | -1) => Surface[]) => [...build(-1), ...build(1)]

export function ball([x, y, z]: Place, [wide, tall, deep]: Place, stuff: Stuff): Surface {
  return {
    stuff,
    cuts: [24, 40],
    // `u` runs from top to bottom. `v` starts at the back and passes the left, the front at 0.5
    // and the right, so the seam is out of sight from the front.
    at: (u, v, spot) => {
      const [down, around] = [u * Math.PI, v * Math.PI * 2]
      spot[0] = x - Math.sin(down) * Math.sin(around) * wide
      spot[1] = y + Math.cos(down) * tall
      spot[2] = z - Math.sin(down) * Math.cos(around) * deep
      spot[3] = down * tall
      // About once around at the widest place, with 6 standing for twice pi.
      spot[4] = (v - 0.5) * wide * 6
    },
  }
}

/**
 * A power that keeps the sign, as a negative number to a broken power would be NaN: -0.25 to the
 * power 0.5 gives -0.5. Powers below 1 push values towards 1 or -1, which makes sides flat.
 */
const bend = (value: number, power: number) => Math.sign(value) * Math.abs(value) ** power

/** A box with round edges, `round` 0 for sharp ones and 1 for a ball. */
export function block([x, y, z]: Place, [wide, tall, deep]: Place, round: number, stuff: Stuff): Surface {
  return {
    stuff,
    cuts: [70, 160],
    at: (u, v, spot) => {
      const [up, around] = [(0.5 - u) * Math.PI, (v - 0.5) * Math.PI * 2]
      const flat = bend(Math.cos(up), round)
      spot[0] = x + wide * flat * bend(Math.sin(around), round)
      spot[1] = y + tall * bend(Math.sin(up), round)
      spot[2] = z + deep * flat * bend(Math.cos(around), round)
      // On the front only y changes and on the top only z, so a pattern runs on over the edge
      // between them.
      spot[3] = spot[1] + spot[2]
      spot[4] = spot[0]
    },
  }
}

/** A round bar along a path. */
export function tube(
  path: (u: number) => Place,
  radius: (u: number) => number,
  stuff: Stuff,
  cuts = 80,
): Surface {
  return {
    stuff,
    cuts: [cuts, 14],
    at: (u, v, spot) => {
      // The direction comes from two points close to each other, so `path` must also answer
      // slightly below 0 and above 1.
      const [from, to] = [path(u - 0.004), path(u + 0.004)]
      const way = to.map((value, axis) => value - from[axis])
      const long = Math.hypot(...way) || 1
      const [a, b, c] = way.map(value => value / long)
      // Beside the path, as seen from the front, and away from both.
      const flat = Math.hypot(a, b)
      // A path that points almost at the viewer has no clear side in the picture, and dividing by
      // so small a `flat` would make it jump; x stands in for it.
      const side = flat > 0.05 ? [-b / flat, a / flat, 0] : [1, 0, 0]
      const up = [b * side[2] - c * side[1], c * side[0] - a * side[2], a * side[1] - b * side[0]]
      const angle = v * Math.PI * 2
      const [middle, thick] = [path(u), radius(u)]
      for (let axis = 0; axis < 3; axis++)
        spot[axis] = middle[axis] + (side[axis] * Math.cos(angle) - up[axis] * Math.sin(angle)) * thick
      // This counts in parts of the path and not in its length: a pattern stretches on a long one.
      spot[3] = u * 100
      spot[4] = angle * thick
    },
  }
}

export type Outline = (angle: number) => [x: number, y: number]

/**
 * Angle 0 is the top, and growing angles go to the right.
 */
export const oval =
  (wide: number, tall: number, x = 0, y = 0): Outline =>
  angle => [x + Math.sin(angle) * wide, y + Math.cos(angle) * tall]

/** Blown up like a balloon, from an outline around its middle. */
export function balloon(outline: Outline, thick: number, [x, y, z]: Place, stuff: Stuff, lean = 0): Surface {
  const [sin, cos] = [Math.sin(lean), Math.cos(lean)]
  return {
    stuff,
    cuts: [36, 160],
    at: (u, v, spot) => {
      const [a, b] = outline((0.5 - v) * Math.PI * 2)
      // A power below 1 makes it fuller than a ball: at `u` 0.25 it is 0.76 of the way out instead
      // of 0.71. Beyond `u` 1 the sine is negative and the result NaN.
      const out = Math.sin(u * Math.PI) ** 0.8
      // A positive `lean` tips the top to the right.
      spot[0] = x + (a * cos + b * sin) * out
      spot[1] = y + (b * cos - a * sin) * out
      spot[2] = z + Math.cos(u * Math.PI) * thick
      spot[3] = out * 100
      spot[4] = (v - 0.5) * 300
    },
  }
}

/** Soft and thick around a hole; how far out one is, from 0 to 1, stands in the sixth place of a spot. */
export function cushion(
  hole: Outline,
  outline: Outline,
  thick: number,
  stuff: Stuff,
  { z = 0, bend }: { z?: number; bend?: (spot: Spot, out: number, angle: number) => void } = {},
): Surface {
  return {
    stuff,
    cuts: [44, 180],
    at: (u, v, spot) => {
      const angle = (0.5 - v) * Math.PI * 2
      const [[a, b], [c, d]] = [hole(angle), outline(angle)]
      // Slow at both rims and quick between them, which rounds the edges: at `u` 0.25 one is only
      // 0.15 of the way out, but the cushion has already 0.74 of its thickness.
      const out = (1 - Math.cos(u * Math.PI)) / 2
      spot[0] = a + (c - a) * out
      spot[1] = b + (d - b) * out
      spot[2] = z + Math.sin(u * Math.PI) ** 0.85 * thick
      spot[3] = out * Math.hypot(c - a, d - b)
      spot[4] = angle * Math.hypot(c, d)
      spot[5] = out
      // Comes last, so that it finds the whole spot filled and can change any of it.
      bend?.(spot, out, angle)
    },
  }
}
