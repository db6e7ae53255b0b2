import { blurPlane } from '../../sight/plane/blurPlane'
import { rise } from '../../sight/plane/rise'

/** How far below the edge of something snow lies on it, in parts of the height. */
const DEPTH = 0.011
const [FAINT, CLEAR] = [16, 46]

/**
 * Where snow stays lying below an open sky: under edges that run level. What changes from row to row, such as windows,
 * or from column to column, such as a cliff, is steep.
 */
export function findLedges(lights: Float32Array, width: number): Float32Array {
  const height = lights.length / width
  const depth = Math.max(3, Math.round(height * DEPTH))
  const soft = blurPlane(lights, width, Math.ceil(depth / 2))
  const wide = blurPlane(lights, width, depth * 2)
  const ledges = lights.map((_, pixel) => {
    const [x, y] = [pixel % width, Math.floor(pixel / width)]
    if (y < depth * 4 || y >= height - depth * 4 || x < depth * 2 || x >= width - depth * 2) return 0
    const step = soft[pixel - depth * width] - soft[pixel + depth * width]
    if (step < FAINT) return 0
    const aside = Math.abs(soft[pixel - depth * 2] - soft[pixel + depth * 2])
    const whole = wide[pixel - depth * 3 * width] - wide[pixel + depth * 3 * width]
    return rise(FAINT, CLEAR, step) * rise(FAINT, CLEAR, whole) * rise(0.7, 0.3, aside / step)
  })
  // Above the edge there is air.
  return blurPlane(ledges, width, 1).map(
    (ledge, pixel) => ledge && ledge * rise(8, 30, soft[pixel - depth * width] - lights[pixel]),
  )
}
