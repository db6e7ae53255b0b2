import type { Raster } from '../../pictures/kit/Raster'
import { fillShape, traceFace } from '../../sight/fillShape'
import { blurPlane } from '../../sight/plane/blurPlane'
import type { Face } from '../../sight/Seen'

/** How far up a forehead is carved, and how soft the line around a face is, in lengths from the eyes to the chin. */
const [FOREHEAD, SOFT, WIDE] = [0.46, 0.035, 0.3]
/** A face stands out from the stone around it. */
const DEEPER = 0.8

/** Only the face stays: hair, ears and whatever was behind them become as smooth as its cheeks. */
export function leaveFace(raster: Raster, { points }: Face, length: number): Raster {
  const { data, width, height } = raster
  const face = fillShape(traceFace(points, FOREHEAD), raster, SOFT * length)
  const reach = Math.round(WIDE * length)
  const weights = blurPlane(face, width, reach)
  const result = new Uint8Array(data.length)
  for (const channel of [0, 1, 2]) {
    const own = face.map((value, pixel) => value * data[pixel * 3 + channel])
    const near = blurPlane(own, width, reach)
    const mean = own.reduce((sum, value) => sum + value, 0) / face.reduce((sum, value) => sum + value, 1e-3)
    for (let pixel = 0; pixel < face.length; pixel++) {
      // Far from the face no colour reaches.
      const share = Math.min(1, weights[pixel] * 8)
      const skin = (mean + (near[pixel] / Math.max(1e-4, weights[pixel]) - mean) * share) * DEEPER
      result[pixel * 3 + channel] = skin + (data[pixel * 3 + channel] - skin) * face[pixel]
    }
  }
  return { data: result, width, height }
}
