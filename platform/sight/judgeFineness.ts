/*
 * Gives each pixel of a photo the share of detail it must keep: a quarter of its value in the
 * figure at first, then more in soft ellipses around the face, nose, eyes and mouth. These overlap
 * and the highest value wins, so their order doesn't matter. The ellipses come from the extent of
 * groups of face points, which freeHair measures in the same way.
 */
import { rise } from './plane/rise'
import type { Point, Seen } from './Seen'

type Spot = { x: number; y: number; across: number; down: number }

/** How fine each place must stay, so that people remain who they are however freely the rest is treated. */
export function judgeFineness({ width, height, figure, faces }: Omit<Seen, 'fine'>): Float32Array {
  const fine = figure.map(value => value * 0.25)
  const mark = ({ x, y, across, down }: Spot, value: number) => {
    const [left, right] = [Math.max(0, Math.floor(x - across * 1.6)), Math.min(width, x + across * 1.6)]
    const [top, bottom] = [Math.max(0, Math.floor(y - down * 1.6)), Math.min(height, y + down * 1.6)]
    for (let row = top; row < bottom; row++) {
      for (let column = left; column < right; column++) {
        const distance = Math.hypot((column - x) / across, (row - y) / down)
        const at = row * width + column
        // Full value up to 0.9 of the radii and none from 1.6 on, where the box above ends.
        fine[at] = Math.max(fine[at], value * (1 - rise(0.9, 1.6, distance)))
      }
    }
  }
  for (const { points } of faces) {
    const face = measureSpot(points.slice(0, 27))
    mark({ ...face, across: face.across * 1.05, down: face.down * 1.2 }, 0.6)
    const nose = measureSpot(points.slice(31, 36))
    mark({ ...nose, across: nose.across * 1.3, down: Math.max(nose.down, nose.across * 0.7) }, 0.85)
    for (const [from, to, reach] of [
      [36, 42, 2],
      [42, 48, 2],
      [48, 68, 1.15],
    ]) {
      const part = measureSpot(points.slice(from, to))
      // Closed eyes are almost flat: one with halves of 20 and 3 gets max(3 * 2, 20 * 0.55) = 11
      // downwards.
      mark({ ...part, across: part.across * 1.3, down: Math.max(part.down * reach, part.across * 0.55) }, 1)
    }
  }
  return fine
}

export function measureSpot(points: Point[]): Spot {
  const [columns, rows] = [points.map(([x]) => x), points.map(([, y]) => y)]
  const [left, right, top, bottom] = [
    Math.min(...columns),
    Math.max(...columns),
    Math.min(...rows),
    Math.max(...rows),
  ]
  // Halves are at least 1, even for a single point, because callers divide by them.
  return {
    x: (left + right) / 2,
    y: (top + bottom) / 2,
    across: Math.max(1, (right - left) / 2),
    down: Math.max(1, (bottom - top) / 2),
  }
}
