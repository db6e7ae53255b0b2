import { channelsOf } from '../pictures/kit/colours'
import { measureHue } from './findShades'
import { measureSpot } from './judgeFineness'
import { blurPlane } from './plane/blurPlane'
import { rise } from './plane/rise'
import type { Photo } from './Seen'

/** How far around a face its wall is looked at, and how far below its middle gaps may be, in its heights. */
const [AROUND, BELOW] = [1.3, 1.2]
/** How far a vivid wall's hue is from grey, and from all that somebody has, at least. */
const [VIVID, UNLIKE] = [0.17, 0.14]
/** How far hues are from that of the wall where it shows for certain, and where it doesn't; and how light it is there. */
const [LIKE_WALL, SHADED] = [[0.11, 0.06] as const, [0.4, 0.55] as const]
/** From here on there are clothes, in heights from the middle of a face to its chin, and so much of them may look like it. */
const [CLOTHES, PRINTED] = [1.9, 0.01]
const GREY = [1, 1, 1]

/** Where a vivid wall shows within somebody's outline, between locks or beside their neck: 1 there. */
export function findGaps({ raster, seen }: Photo): Float32Array {
  const { data, width, height } = raster
  const { figure, faces } = seen
  const [face] = faces
  const gaps = new Float32Array(figure.length)
  const { x, y, across, down } = measureSpot(face.points.slice(0, 27))
  const tall = face.box.height
  const [left, right] = [x - tall * AROUND, x + tall * AROUND].map(side =>
    Math.min(width, Math.max(0, Math.round(side))),
  )
  const [top, bottom] = [y - tall * AROUND, y + tall * BELOW].map(side =>
    Math.min(height, Math.max(0, Math.round(side))),
  )
  const sums = [0, 0, 0, 0]
  for (let row = top; row < bottom; row += 3)
    for (let column = left; column < right; column += 3) {
      const pixel = row * width + column
      if (figure[pixel] > 0.01) continue
      for (let channel = 0; channel < 3; channel++) sums[channel] += data[pixel * 3 + channel]
      sums[3]++
    }
  if (!sums[3]) return gaps
  const wall = sums.slice(0, 3).map(sum => sum / sums[3])
  const own = [face.skin, face.hair, face.clothes].map(channelsOf)
  if (measureHue(wall, GREY) < VIVID || own.some(colour => measureHue(wall, colour) < UNLIKE)) return gaps
  const light = Math.hypot(...wall)
  const judge = (pixel: number) => {
    const colour = [data[pixel * 3], data[pixel * 3 + 1], data[pixel * 3 + 2]]
    return rise(...LIKE_WALL, measureHue(colour, wall)) * rise(...SHADED, Math.hypot(...colour) / light)
  }
  let [worn, printed] = [0, 0]
  for (let pixel = Math.round(y + down * CLOTHES) * width; pixel < figure.length; pixel += 7) {
    if (figure[pixel] < 0.98) continue
    worn++
    printed += judge(pixel)
  }
  if (printed > worn * PRINTED) return gaps
  for (let row = top; row < bottom; row++)
    for (let column = left; column < right; column++) {
      const pixel = row * width + column
      const level = (row - y) / down
      // Eyes and what is painted around them may have any colour.
      if (figure[pixel] < 0.01 || Math.hypot((column - x) / across, level < 0 ? level / 2 : level) < 1)
        continue
      gaps[pixel] = judge(pixel)
    }
  // Single pixels of that hue are noise.
  const near = blurPlane(gaps, width, 2)
  return gaps.map((value, pixel) => value * rise(0.3, 0.6, near[pixel]))
}
