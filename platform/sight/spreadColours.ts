import type { Raster } from '../pictures/kit/Raster'
import { blurPlane } from './plane/blurPlane'
import type { ColourPlanes } from './plane/colourPlanes'
import { rise } from './plane/rise'

/** How much of a place is figure alone, without any of what is behind it. */
export const solidity = (cover: number) => rise(0.9, 1, cover)

/**
 * Along its outline a figure carries the colours of what was behind it. This gives the colours further in, spread
 * outwards, to take their place.
 */
export function spreadColours({ data, width, height }: Raster, figure: Float32Array): ColourPlanes {
  const radius = Math.max(2, Math.round(Math.max(width, height) / 200))
  const solid = figure.map(solidity)
  const weights = blurPlane(solid, width, radius)
  return [0, 1, 2].map(channel => {
    const inner = blurPlane(
      solid.map((value, pixel) => value * data[pixel * 3 + channel]),
      width,
      radius,
    )
    return inner.map((value, pixel) =>
      weights[pixel] < 0.01 ? data[pixel * 3 + channel] : value / weights[pixel],
    )
  }) as ColourPlanes
}
