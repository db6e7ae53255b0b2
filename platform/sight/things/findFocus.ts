import { blurPlane } from '../plane/blurPlane'
import { resizePlane } from '../plane/resizePlane'
import type { Box, Photo } from '../Seen'
import { isClose } from './isClose'
import { shrinkPhoto } from './shrinkPhoto'

const LONG_SIDE = 160
/** How far around a place its contrast is measured. */
const AROUND = 5
/** How much of the upper edge of a photo a head takes that it cuts off. */
const CUT = 0.15
/** How large what one looks at is, in parts of the shorter side. */
const EYES = 0.8

/** The photo ends above the eyes: there is a face, but no head that could be cut out. */
export function hasCutHead({ width, figure }: Photo['seen']): boolean {
  const first = figure.subarray(width, width * 2)
  return isClose({ width, figure }) && first.filter(value => value > 0.5).length > width * CUT
}

/** Around the eyes of an animal that fills its photo: nothing in fur has such contrasts. */
export async function findFocus({ raster, seen }: Photo): Promise<Box> {
  const small = await shrinkPhoto(raster, LONG_SIDE)
  const figure = resizePlane(seen.figure, seen, small)
  const light = figure.map((_, pixel) => Math.max(...small.data.subarray(pixel * 3, pixel * 3 + 3)) / 255)
  const mean = blurPlane(light, small.width, AROUND)
  const square = blurPlane(
    light.map(value => value * value),
    small.width,
    AROUND,
  )
  let [x, y, sum] = [0, 0, 0]
  for (let pixel = 0; pixel < figure.length; pixel++) {
    const contrast = figure[pixel] > 0.5 ? (square[pixel] - mean[pixel] ** 2) ** 2 : 0
    x += contrast * (pixel % small.width)
    y += contrast * Math.floor(pixel / small.width)
    sum += contrast
  }
  const scale = raster.width / small.width
  const side = Math.min(raster.width, raster.height) * EYES
  return { x: (x / sum) * scale - side / 2, y: (y / sum) * scale - side / 2, width: side, height: side }
}
