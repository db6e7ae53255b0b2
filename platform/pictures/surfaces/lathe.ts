import type { Spot } from './Surface'

/** How far from the middle, in parts of the ring around the head, how much further than that, and how high. */
export type Step = [part: number, beyond: number, up: number]

export type Ring = { wide: number; deep: number }

const PIECES = 96

/**
 * Turns an outline around the head. `bend` moves what has come out. The spot gets how far it lies along the outline and
 * around it, both in millimetres; `around` counts so many of them at each height.
 */
export function lathe(
  { wide, deep }: Ring,
  outline: Step[],
  bend?: (spot: Spot, beyond: number, angle: number) => void,
) {
  const mean = (wide + deep) / 2
  const [lengths, radii] = [new Float64Array(PIECES + 1), new Float64Array(PIECES + 1)]
  let last = smooth(outline, 0)
  radii[0] = last[0] * mean + last[1]
  for (let piece = 1; piece <= PIECES; piece++) {
    const next = smooth(outline, piece / PIECES)
    radii[piece] = next[0] * mean + next[1]
    lengths[piece] = lengths[piece - 1] + Math.hypot(radii[piece] - radii[piece - 1], next[2] - last[2])
    last = next
  }
  const read = (table: Float64Array, u: number) => {
    const at = Math.min(PIECES - 1, Math.max(0, Math.floor(u * PIECES)))
    return table[at] + (table[at + 1] - table[at]) * (u * PIECES - at)
  }
  const step: Step = [0, 0, 0]
  return {
    at: (u: number, v: number, spot: Spot) => {
      smooth(outline, u, step)
      const angle = (v - 0.5) * Math.PI * 2
      const [sin, cos] = [Math.sin(angle), Math.cos(angle)]
      spot[0] = sin * (wide * step[0] + step[1])
      spot[1] = step[2]
      spot[2] = cos * (deep * step[0] + step[1])
      spot[3] = read(lengths, u)
      spot[4] = angle * Math.max(1, read(radii, u))
      bend?.(spot, step[1], angle)
    },
    length: lengths[PIECES],
  }
}

/** A curve through all steps. */
function smooth(outline: Step[], u: number, result: Step = [0, 0, 0]): Step {
  const place = Math.min(1, Math.max(0, u)) * (outline.length - 1)
  const index = Math.min(outline.length - 2, Math.floor(place))
  const t = place - index
  const [one, two] = [outline[index], outline[index + 1]]
  const before = outline[index - 1] ?? one
  const after = outline[index + 2] ?? two
  for (const axis of [0, 1, 2]) {
    const [slopeOne, slopeTwo] = [(two[axis] - before[axis]) / 2, (after[axis] - one[axis]) / 2]
    const [square, cube] = [t * t, t * t * t]
    result[axis] =
      one[axis] * (2 * cube - 3 * square + 1) +
      slopeOne * (cube - 2 * square + t) +
      two[axis] * (3 * square - 2 * cube) +
      slopeTwo * (cube - square)
  }
  return result
}
