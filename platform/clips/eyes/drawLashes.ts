import { rise } from '../../sight/plane/rise'

/** In widths of the eye: how thick the line is from which lashes grow, and how long they are. */
const [LINE, LENGTH] = [0.03, 0.12]
/** Lashes of a small eye can't be told from each other: they are at least so many pixels apart. */
const [MOST, APART] = [15, 3.4]

/**
 * How much of the lashes of a lowered lid there is at a place, so far `below` its edge. `out` is -1 at the inner corner
 * of the eye and 1 at the outer one, where most of them are.
 */
export function drawLashes(out: number, below: number, size: number): number {
  const arch = 1 - out * out
  if (arch <= 0) return 0
  const thick = Math.max(LINE * size, 1.3) * (0.7 + 0.3 * out)
  const line = rise(thick, 0, Math.abs(below)) * rise(0, 0.3, arch) * 0.85
  if (below <= 0) return line
  // They lean outwards, and no two are as long.
  const root = out - (below / size) * (0.5 + out) * 0.9
  const strand = (root + Math.sin(root * 19) * 0.02) * Math.min(MOST, size / 2 / APART)
  const number = Math.round(strand)
  const length = LENGTH * size * (0.6 + 0.4 * Math.abs(Math.sin(number * 7.3))) * (0.75 + 0.25 * out)
  const tip = below / length
  if (tip >= 1) return line
  const hair = rise(0.5, 0.05, Math.abs(strand - number)) * 0.6 + 0.15
  return Math.max(line, hair * (1 - tip) * rise(0.05, 0.45, arch))
}
