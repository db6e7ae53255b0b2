import type { Raster } from '../../pictures/kit/Raster'
import { guidePlane } from './guidePlane'
import { resizePlane } from './resizePlane'
import { rise } from './rise'

/** As `guidePlane` has them, and from which value on a place belongs to the mask as a whole. */
type Ways = { radius?: number; tolerance: number; full?: number }

/** What was found in a small copy of a photo, in the photo's own size: it says where exactly the edges run. */
export function followEdges(
  { data, ...size }: Raster,
  small: Raster,
  mask: Float32Array,
  { radius = 3, tolerance, full = 0.75 }: Ways,
): Float32Array {
  const guidance = guidePlane(small, mask, radius, tolerance)
  const [red, green, blue, rest] = guidance.map(plane => resizePlane(plane, small, size))
  return rest.map((value, pixel) => {
    const at = pixel * 3
    const colour = red[pixel] * data[at] + green[pixel] * data[at + 1] + blue[pixel] * data[at + 2]
    return rise(0.25, full, colour / 255 + value)
  })
}
