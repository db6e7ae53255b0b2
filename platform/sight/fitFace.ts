import { bendPlane } from './bendPlane'
import { traceFace } from './fillShape'
import { middleOf } from './middleOf'
import type { Size } from './plane/resizePlane'
import type { Point } from './Seen'

/** How much of their own distances eyes, nose and mouth keep: somebody is known by them. */
const LIKENESS = 0.7

/**
 * Bends a face to where another one is, in each of its `layers`. `own` are its points, `points` those of the other one,
 * `forehead` how much above the brows comes along. Only places with a value in `place` are filled.
 */
export function fitFace(
  layers: Float32Array[],
  { width, height }: Size,
  [own, points]: [Point[], Point[]],
  forehead: number,
  place: Float32Array,
  placeWidth: number,
): Float32Array[] {
  const to = [...keepLikeness(points, own), ...traceFace(points, forehead).slice(17)]
  const find = bendPlane(to, [...own, ...traceFace(own, forehead).slice(17)])
  const result = layers.map(() => new Float32Array(place.length))
  for (let pixel = 0; pixel < place.length; pixel++) {
    if (!place[pixel]) continue
    const x = pixel % placeWidth
    const [fromX, fromY] = find(x, (pixel - x) / placeWidth)
    const left = Math.min(width - 2, Math.max(0, Math.floor(fromX)))
    const top = Math.min(height - 2, Math.max(0, Math.floor(fromY)))
    const right = Math.min(1, Math.max(0, fromX - left))
    const down = Math.min(1, Math.max(0, fromY - top))
    const at = top * width + left
    for (const [index, layer] of layers.entries()) {
      const upper = layer[at] + (layer[at + 1] - layer[at]) * right
      const lower = layer[at + width] + (layer[at + width + 1] - layer[at + width]) * right
      result[index][pixel] = upper + (lower - upper) * down
    }
  }
  return result
}

/** The jaw fits the head that it comes to, but a turned head stays turned and features keep their places in it. */
function keepLikeness(points: Point[], own: Point[]): Point[] {
  const [to, from] = [points.slice(17), own.slice(17)]
  const [toX, toY] = middleOf(to)
  const [fromX, fromY] = middleOf(from)
  // The turn and size with which the features come closest to the others.
  let [along, across, spread] = [0, 0, 0]
  from.forEach(([x, y], index) => {
    const [u, v] = [x - fromX, y - fromY]
    const [s, t] = [to[index][0] - toX, to[index][1] - toY]
    along += u * s + v * t
    across += u * t - v * s
    spread += u * u + v * v
  })
  const [cos, sin] = [along / spread, across / spread]
  return points.map(([x, y], index) => {
    if (index < 17) return [x, y]
    const [u, v] = [own[index][0] - fromX, own[index][1] - fromY]
    const [ownX, ownY] = [toX + u * cos - v * sin, toY + u * sin + v * cos]
    return [x + (ownX - x) * LIKENESS, y + (ownY - y) * LIKENESS]
  })
}
