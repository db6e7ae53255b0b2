import type { Raster } from '../../pictures/kit/Raster'
import { averagePlane } from './blurPlane'
import { splitColours } from './colourPlanes'

/** For each place, how the mask follows from red, green and blue there: three factors and what is added. */
type Guidance = [Float32Array, Float32Array, Float32Array, Float32Array]

/**
 * Lets a coarse mask take over the edges of the picture below it: within `radius` it is explained by the colours as
 * well as they can. A small `tolerance` follows faint edges too.
 */
export function guidePlane(picture: Raster, mask: Float32Array, radius: number, tolerance: number): Guidance {
  const { width } = picture
  const count = mask.length
  const mean = (plane: Float32Array) => averagePlane(plane, width, radius)
  const product = new Float32Array(count)
  const meanProduct = (first: Float32Array, second: Float32Array) => {
    for (let index = 0; index < count; index++) product[index] = first[index] * second[index]
    return mean(product)
  }
  const colours = splitColours(picture)
  const [red, green, blue] = colours
  const [meanRed, meanGreen, meanBlue] = colours.map(mean)
  const meanMask = mean(mask)
  const [redMask, greenMask, blueMask] = colours.map(colour => meanProduct(colour, mask))
  const [redRed, redGreen, redBlue] = colours.map(colour => meanProduct(red, colour))
  const [greenGreen, greenBlue] = [meanProduct(green, green), meanProduct(green, blue)]
  const blueBlue = meanProduct(blue, blue)
  const factors = Array.from({ length: 4 }, () => new Float32Array(count))
  for (let index = 0; index < count; index++) {
    const [r, g, b, m] = [meanRed[index], meanGreen[index], meanBlue[index], meanMask[index]]
    // How the colours vary together here, and each with the mask. The rest solves for the factors.
    const rr = redRed[index] - r * r + tolerance
    const rg = redGreen[index] - r * g
    const rb = redBlue[index] - r * b
    const gg = greenGreen[index] - g * g + tolerance
    const gb = greenBlue[index] - g * b
    const bb = blueBlue[index] - b * b + tolerance
    const [rm, gm, bm] = [redMask[index] - r * m, greenMask[index] - g * m, blueMask[index] - b * m]
    const [first, second, third] = [gg * bb - gb * gb, rb * gb - rg * bb, rg * gb - rb * gg]
    const share = 1 / (rr * first + rg * second + rb * third)
    const forRed = (first * rm + second * gm + third * bm) * share
    const forGreen = (second * rm + (rr * bb - rb * rb) * gm + (rb * rg - rr * gb) * bm) * share
    const forBlue = (third * rm + (rb * rg - rr * gb) * gm + (rr * gg - rg * rg) * bm) * share
    factors[0][index] = forRed
    factors[1][index] = forGreen
    factors[2][index] = forBlue
    factors[3][index] = m - forRed * r - forGreen * g - forBlue * b
  }
  return factors.map(mean) as Guidance
}
