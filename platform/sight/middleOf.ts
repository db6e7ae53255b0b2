/*
 * Averages the points; an empty list gives [0, 0].
 */
import type { Point } from './Seen'

export function middleOf(points: Point[]): Point {
  const share = 1 / points.length
  return points.reduce(([x, y], point): Point => [x + point[0] * share, y + point[1] * share], [0, 0])
}
