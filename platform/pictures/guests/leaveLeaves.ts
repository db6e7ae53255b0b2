import { blurPlane } from '../../sight/plane/blurPlane'
import { rise } from '../../sight/plane/rise'
import type { Photo } from '../../sight/Seen'

/** How green the ground must be on average, and how much of an outline may be leaves before it is green itself. */
const [GARDEN, MOST] = [0.3, 0.5]
/** How far leaves and the shade between them reach, in parts of the photo's width. */
const REACH = 1 / 110

/** Before bushes an outline may take some of them along: what is as green as the ground doesn't belong to it. */
export function leaveLeaves(photo: Photo): Photo {
  const { raster, seen } = photo
  const { figure, width } = seen
  const green = figure.map((_, pixel) => {
    const [red, middle, blue] = raster.data.subarray(pixel * 3, pixel * 3 + 3)
    return middle > red * 1.06 && middle > blue * 1.12 ? 1 : 0
  })
  const shareOf = (isIn: (value: number) => boolean) => {
    const own = green.filter((_, pixel) => isIn(figure[pixel]))
    return own.reduce((sum, value) => sum + value, 0) / Math.max(1, own.length)
  }
  if (shareOf(value => value < 0.1) < GARDEN || shareOf(value => value > 0.5) > MOST) return photo
  const leaves = blurPlane(green, width, Math.max(1, Math.round(width * REACH)))
  const kept = figure.map((value, pixel) => value * rise(0.5, 0.36, leaves[pixel]))
  return { ...photo, seen: { ...seen, figure: kept } }
}
