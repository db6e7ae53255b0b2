import type { Raster } from '../../pictures/kit/Raster'
import { measureSpot } from '../judgeFineness'
import { joinColours, readLight, splitColours, strengthen } from '../plane/colourPlanes'
import { findFlow } from '../plane/findFlow'
import { layStrokes, lightBody } from '../plane/layStrokes'
import { mixShapes } from '../plane/paintShapes'
import type { Seen } from '../Seen'
import type { Treatment } from './Treatment'

/** How fine foreheads and ears are painted: in thick strokes their wrinkles would be scars. */
const HEAD = 0.66

/** How much a painter sees of a face as planes of one tone each. */
const PLANES = 0.55

/** Thick strokes behind people, finer ones on them, the finest at eyes and mouth. */
export const oil: Treatment = (photo, seen) => brushOil(seeInPlanes(photo, seen), seen)

/** What a painter wants to paint. */
export function seeInPlanes(photo: Raster, seen: Seen): Raster {
  return joinColours(strengthen(mixShapes(photo, seen, PLANES), 1.16), photo.width)
}

export function brushOil(model: Raster, { fine, figure, faces }: Seen): Raster {
  const colours = splitColours(model)
  const flow = findFlow(readLight(colours), model.width, 9)
  const heads = faces.map(({ points }) => measureSpot(points.slice(0, 27)))
  const care = fine.map((value, pixel) => {
    if (!figure[pixel]) return value
    const [column, row] = [pixel % model.width, Math.floor(pixel / model.width)]
    const isHead = heads.some(
      ({ x, y, across, down }) =>
        Math.hypot((column - x) / across / 1.15, (row - y + down * 0.5) / down / 1.5) < 1,
    )
    return Math.max(value, figure[pixel] * (isHead ? HEAD : 0.42))
  })
  return joinColours(lightBody(layStrokes(colours, model.width, flow, care), 0.5), model.width)
}
