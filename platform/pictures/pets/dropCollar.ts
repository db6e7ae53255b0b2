import { blurPlane } from '../../sight/plane/blurPlane'
import { rise } from '../../sight/plane/rise'
import type { Box, Photo } from '../../sight/Seen'
import { findTongue } from './findTongue'

/** Above the end of a neck a collar may lie, in parts of the head's width, and so wide is a strap. */
const [ABOVE, STRAP] = [0.27, 0.14]
/** So far below the middle of a head its mouth ends, in the same parts. */
const MOUTH = 0.29
/** A strap is so much darker than the fur around it, and covers so little of it. */
const [DARK, MOST] = [0.72, 0.45]

/** The strap that an animal wears in its photo would be a second mouth above its robe: fur goes on there. */
export function dropCollar({ raster, seen }: Photo, head: Box, neck: number): Photo {
  // A tongue may hang down as far, and has dark edges. Heads that were completed wear nothing.
  if (seen.isCut || findTongue(raster, seen, head)) return { raster, seen }
  const { width, figure } = seen
  const mouth = head.y + head.width * (0.5 + MOUTH)
  const start = Math.max(0, Math.round(Math.max(mouth, neck - head.width * ABOVE))) * width
  const lightAt = (pixel: number) => {
    const [red, green, blue] = raster.data.subarray(pixel * 3, pixel * 3 + 3)
    return red * 0.3 + green * 0.59 + blue * 0.11
  }
  const lights: number[] = []
  for (let pixel = start; pixel < figure.length; pixel += 5)
    if (figure[pixel] > 0.9) lights.push(lightAt(pixel))
  const usual = lights.toSorted((a, b) => a - b)[Math.floor(lights.length * 0.6)] ?? 0
  if (lights.filter(light => light < usual * DARK).length > lights.length * MOST) return { raster, seen }
  const radius = Math.max(2, Math.round(head.width * STRAP))
  const fur = figure.map((value, pixel) =>
    pixel < start || value < 0.9 ? 0 : rise(DARK, DARK + 0.2, lightAt(pixel) / usual),
  )
  const weights = blurPlane(fur, width, radius)
  const data = Uint8Array.from(raster.data)
  for (const channel of [0, 1, 2]) {
    const near = blurPlane(
      fur.map((value, pixel) => value * raster.data[pixel * 3 + channel]),
      width,
      radius,
    )
    for (let pixel = start; pixel < fur.length; pixel++) {
      if (weights[pixel] < 0.02 || figure[pixel] < 0.1) continue
      const at = pixel * 3 + channel
      data[at] += (near[pixel] / weights[pixel] - data[at]) * (1 - fur[pixel])
    }
  }
  return { raster: { ...raster, data }, seen }
}
