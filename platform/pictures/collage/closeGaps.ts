import { listPieces } from '../../sight/pieces'
import { blurPlane } from '../../sight/plane/blurPlane'
import { rise } from '../../sight/plane/rise'
import type { Photo } from '../../sight/Seen'
import { spreadColours } from '../../sight/spreadColours'

/** How narrow a notch is that scissors leave out, in parts of the width, and the largest hole, in parts of its square. */
const [NARROW, LARGEST] = [0.012, 0.012]

/** Nobody cuts small holes out of somebody: what lies around them goes on there. */
export function closeGaps(photo: Photo): Photo {
  const { raster, seen } = photo
  const { width, figure } = seen
  const near = blurPlane(figure, width, Math.max(2, Math.round(width * NARROW)))
  const closed = figure.map((value, pixel) => Math.max(value, rise(0.5, 0.62, near[pixel])))
  const holes = new Float32Array(figure.length)
  for (const piece of listPieces(width, figure.length, pixel => closed[pixel] < 0.9))
    if (piece.length < LARGEST * width ** 2) for (const pixel of piece) holes[pixel] = 1
  const whole = closed.map((value, pixel) => Math.max(value, holes[pixel]))
  const colours = spreadColours(raster, figure)
  const data = Uint8Array.from(raster.data)
  for (let pixel = 0; pixel < whole.length; pixel++) {
    const added = whole[pixel] - figure[pixel]
    if (added <= 0) continue
    for (const [channel, plane] of colours.entries())
      data[pixel * 3 + channel] += (plane[pixel] - data[pixel * 3 + channel]) * Math.min(1, added * 2)
  }
  return { ...photo, raster: { ...raster, data }, seen: { ...seen, figure: whole } }
}
