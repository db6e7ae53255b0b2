/*
 * Finds, for each pixel of a picture, the surface that is nearest there and the place on it. Each
 * surface is sampled into a grid of points, projected without perspective, and each grid cell is
 * filled as two triangles. They share one sight in which the greatest depth wins, so surfaces need
 * no sorting beforehand.
 */
import type { Pose } from './Pose'
import type { Surface } from './Surface'

/** What one sees of surfaces, pixel by pixel: which one is nearest (from 1; 0 is none), where on it, and how near. */
export type Sight = {
  width: number
  height: number
  owner: Uint8Array
  u: Float32Array
  v: Float32Array
  near: Float32Array
}

/** Looks at surfaces from far away, along `near`. */
export function rasterise(surfaces: Surface[], view: Pose, width: number, height: number): Sight {
  const count = width * height
  // Depth starts at -1e9 so that real depths beat it; untouched pixels keep owner 0. Owners are
  // bytes, which leaves room for 255 surfaces.
  const sight: Sight = {
    width,
    height,
    owner: new Uint8Array(count),
    u: new Float32Array(count),
    v: new Float32Array(count),
    near: new Float32Array(count).fill(-1e9),
  }
  for (const [index, surface] of surfaces.entries()) layNet(sight, surface, view, index + 1)
  return sight
}

function layNet(sight: Sight, { at, cuts: [rows, columns] }: Surface, view: Pose, owner: number) {
  const { right, up, near, scale } = view
  const spot = new Float64Array(8)
  const net = new Float64Array((rows + 1) * (columns + 1) * 3)
  for (let row = 0, to = 0; row <= rows; row++)
    for (let column = 0; column <= columns; column++, to += 3) {
      at(row / rows, column / columns, spot)
      const [x, y, z] = spot
      net[to] = view.x + (right[0] * x + right[1] * y + right[2] * z) * scale
      // Picture rows count downwards, hence the minus.
      net[to + 1] = view.y - (up[0] * x + up[1] * y + up[2] * z) * scale
      net[to + 2] = near[0] * x + near[1] * y + near[2] * z
    }
  for (let row = 0; row < rows; row++)
    for (let column = 0; column < columns; column++) {
      const corner = row * (columns + 1) + column
      const [u, v, du, dv] = [row / rows, column / columns, 1 / rows, 1 / columns]
      // With 3 columns a row holds 4 points, so row 1, column 2 has corner 6 and below 10.
      const below = corner + columns + 1
      fill(sight, net, owner, [corner, u, v], [corner + 1, u, v + dv], [below, u + du, v])
      fill(sight, net, owner, [below + 1, u + du, v + dv], [below, u + du, v], [corner + 1, u, v + dv])
    }
}

type Corner = [at: number, u: number, v: number]

function fill(sight: Sight, net: Float64Array, owner: number, one: Corner, two: Corner, three: Corner) {
  const { width, height } = sight
  const [a, b, c] = [one[0] * 3, two[0] * 3, three[0] * 3]
  const [ax, ay, bx, by, cx, cy] = [net[a], net[a + 1], net[b], net[b + 1], net[c], net[c + 1]]
  const area = (bx - ax) * (cy - ay) - (by - ay) * (cx - ax)
  // A triangle seen edge-on has no area to divide by.
  if (!area) return
  // Corners from x 2.3 to 5.6 give pixels 3 to 5. Off the picture, the range is empty.
  const left = Math.max(0, Math.ceil(Math.min(ax, bx, cx) - 0.001))
  const right = Math.min(width - 1, Math.floor(Math.max(ax, bx, cx) + 0.001))
  const top = Math.max(0, Math.ceil(Math.min(ay, by, cy) - 0.001))
  const bottom = Math.min(height - 1, Math.floor(Math.max(ay, by, cy) + 0.001))
  for (let y = top; y <= bottom; y++)
    for (let x = left; x <= right; x++) {
      // Dividing by the signed area makes both windings work. For corners (0, 0), (4, 0), (0, 4),
      // pixel (1, 1) weighs 0.5, 0.25, 0.25.
      const second = ((x - ax) * (cy - ay) - (y - ay) * (cx - ax)) / area
      const third = ((bx - ax) * (y - ay) - (by - ay) * (x - ax)) / area
      const first = 1 - second - third
      // The small tolerance keeps gaps from opening along shared edges.
      if (first < -0.001 || second < -0.001 || third < -0.001) continue
      const pixel = y * width + x
      const near = net[a + 2] * first + net[b + 2] * second + net[c + 2] * third
      if (near <= sight.near[pixel]) continue
      sight.near[pixel] = near
      sight.owner[pixel] = owner
      sight.u[pixel] = one[1] * first + two[1] * second + three[1] * third
      sight.v[pixel] = one[2] * first + two[2] * second + three[2] * third
    }
}
