import { blurPlane } from '../../sight/plane/blurPlane'
import { rise } from '../../sight/plane/rise'
import type { Photo } from '../../sight/Seen'
import { clamp } from '../kit/Raster'

/** How wide gaps are that close, in parts of the width: the first ones anywhere, the others where much is around them. */
const GAPS = [
  [0.02, 0.54, 0.64],
  [0.045, 0.6, 0.68],
]
/** How light the hair is that shows in them. */
const SHADE = 0.6

/** Between cheek and hair the wall of the photo is gone: there is hair further back, in the shade. */
export function fillGaps(photo: Photo): Photo {
  return GAPS.reduce(fill, photo)
}

function fill({ raster, seen }: Photo, [gap, least, most]: number[]): Photo {
  const { data, width } = raster
  const { figure } = seen
  const radius = Math.round(width * gap)
  const near = blurPlane(figure, width, radius)
  const colours = [0, 1, 2].map(channel =>
    blurPlane(
      figure.map((value, pixel) => value * data[pixel * 3 + channel]),
      width,
      radius,
    ),
  )
  const filled = Uint8Array.from(data)
  const whole = figure.map((value, pixel) => {
    const inner = rise(least, most, near[pixel])
    if (inner <= value) return value
    for (let channel = 0; channel < 3; channel++) {
      const dark = (colours[channel][pixel] / near[pixel]) * SHADE
      filled[pixel * 3 + channel] = clamp(dark + (data[pixel * 3 + channel] - dark) * value)
    }
    return inner
  })
  return { raster: { ...raster, data: filled }, seen: { ...seen, figure: whole } }
}
