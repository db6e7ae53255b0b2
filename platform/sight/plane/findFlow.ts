/*
 * Finds which way edges run at each pixel and averages values along those paths. `findFlow`
 * gathers slopes of light over a neighbourhood and turns them into unit vectors with a clarity;
 * `smearPlane` walks these vectors in steps of one pixel.
 */
import { blurPlane } from './blurPlane'

/** The direction along the edges of a picture, for every pixel, and how clear it is there (0 to 1). */
export type Flow = { across: Float32Array; down: Float32Array; clarity: Float32Array }

export function findFlow(light: Float32Array, width: number, radius: number): Flow {
  const count = light.length
  const [rightRight, rightDown, downDown] = [
    new Float32Array(count),
    new Float32Array(count),
    new Float32Array(count),
  ]
  // The first and last rows have no neighbours on one side, so they stay 0 here and get their
  // direction from the blur.
  for (let pixel = width + 1; pixel < count - width - 1; pixel++) {
    const [above, below] = [pixel - width, pixel + width]
    const diagonal = light[below + 1] - light[above - 1]
    const other = light[above + 1] - light[below - 1]
    // Both diagonals together give the right column minus the left one; their difference, used
    // below, gives the lower row minus the upper.
    const right = diagonal + other + 2 * (light[pixel + 1] - light[pixel - 1])
    const down = diagonal - other + 2 * (light[below] - light[above])
    rightRight[pixel] = right * right
    rightDown[pixel] = right * down
    downDown[pixel] = down * down
  }
  // Products are blurred, not the slopes themselves: the two sides of a thin line slope in
  // opposite ways and would cancel out.
  const [xx, xy, yy] = [rightRight, rightDown, downDown].map(plane => blurPlane(plane, width, radius))
  const across = new Float32Array(count)
  const down = new Float32Array(count)
  const clarity = new Float32Array(count)
  for (let pixel = 0; pixel < count; pixel++) {
    // Halving the doubled angle gives the main slope, and a quarter turn leads along the edge.
    // With xx = 1 and the others 0, the result is (0, 1): an upright edge runs down.
    const angle = Math.atan2(2 * xy[pixel], xx[pixel] - yy[pixel]) / 2 + Math.PI / 2
    across[pixel] = Math.cos(angle)
    down[pixel] = Math.sin(angle)
    const strength = xx[pixel] + yy[pixel]
    // 1 means that all slopes nearby share one axis, 0 that none prevails. Flat places get 0
    // instead of a division by nothing.
    clarity[pixel] = strength > 1e-7 ? Math.hypot(xx[pixel] - yy[pixel], 2 * xy[pixel]) / strength : 0
  }
  return { across, down, clarity }
}

/** Draws every value out along the flow, `length` pixels to either side. */
export function smearPlane(
  plane: Float32Array,
  { across, down }: Pick<Flow, 'across' | 'down'>,
  width: number,
  length: number,
): Float32Array {
  const height = plane.length / width
  const result = new Float32Array(plane.length)
  for (let start = 0; start < plane.length; start++) {
    const startX = start % width
    const startY = (start - startX) / width
    let [sum, count] = [plane[start], 1]
    for (let side = -1; side <= 1; side += 2) {
      let [x, y] = [startX + 0.5, startY + 0.5]
      let [right, below] = [across[start] * side, down[start] * side]
      for (let step = 0; step < length; step++) {
        x += right
        y += below
        // Beyond the border this side ends, and the mean is taken over fewer pixels.
        if (x < 0 || y < 0 || x >= width || y >= height) break
        const pixel = (y | 0) * width + (x | 0)
        sum += plane[pixel]
        count++
        // Directions have no front: never turn back.
        const sign = across[pixel] * right + down[pixel] * below < 0 ? -1 : 1
        right = across[pixel] * sign
        below = down[pixel] * sign
      }
    }
    result[start] = sum / count
  }
  return result
}
