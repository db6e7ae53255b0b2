import { averagePlane } from './blurPlane'
import { type ColourPlanes, readLight } from './colourPlanes'

/**
 * Evens out surfaces and keeps edges, as paint does that is laid on in areas. Differences in light smaller than
 * `tolerance` vanish within `radius`; more passes flatten more.
 */
export function flattenColours(
  colours: ColourPlanes,
  width: number,
  radius: number,
  tolerance: number,
  passes = 1,
): ColourPlanes {
  let result = colours
  for (let pass = 0; pass < passes; pass++) {
    const light = readLight(result)
    const mean = averagePlane(light, width, radius)
    const squares = averagePlane(
      light.map(value => value * value),
      width,
      radius,
    )
    result = result.map(plane => {
      const own = averagePlane(plane, width, radius)
      const products = averagePlane(
        plane.map((value, pixel) => value * light[pixel]),
        width,
        radius,
      )
      const slope = new Float32Array(plane.length)
      const rest = new Float32Array(plane.length)
      for (let pixel = 0; pixel < plane.length; pixel++) {
        const spread = squares[pixel] - mean[pixel] * mean[pixel]
        slope[pixel] = (products[pixel] - own[pixel] * mean[pixel]) / (spread + tolerance)
        rest[pixel] = own[pixel] - slope[pixel] * mean[pixel]
      }
      const [slopes, rests] = [averagePlane(slope, width, radius), averagePlane(rest, width, radius)]
      return slopes.map((value, pixel) => value * light[pixel] + rests[pixel])
    }) as ColourPlanes
  }
  return result
}
