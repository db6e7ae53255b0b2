import type { Raster } from '../pictures/kit/Raster'
import { type Colour, collectGroups, nearest, toColour } from './colourGroups'
import { flood } from './pieces'
import { averagePlane, blurPlane } from './plane/blurPlane'
import { splitColours } from './plane/colourPlanes'
import { resizePlane } from './plane/resizePlane'
import { rise } from './plane/rise'
import type { Face } from './Seen'

/** So many pixels are looked at as one. */
const CELL = 4
/** How far an outline may be wrong, in heights of the face. */
const DEEP = 0.17
/** How many colours stand for somebody, and for what is around them. */
const GROUPS = 16
/** How far a colour is from all that somebody has, and how near to what is around them, at least and at most. */
const [STRANGE, ALIKE] = [18, 12]
/** Right above a face, so much of its width further in, there is hair or a hat, whatever colour that has. */
const CROWN = 0.04
/** What is darker has no colour by which one could tell. */
const LIGHT = 95
/** So much around it is somebody, of what is certainly they. */
const SURE = 0.94
/** How far shoulders reach beside a chin and below it, in heights of the face: the sun lies on them. */
const SHOULDERS = { side: 1.05, below: 0.8 }

/** Lights far behind loose hair look like a part of it, but have none of its colours. */
export function dropGlow(photo: Raster, figure: Float32Array, [face]: Face[]) {
  const { points, box } = face
  const size = { width: Math.floor(photo.width / CELL), height: Math.floor(photo.height / CELL) }
  const planes = splitColours(photo).map(plane => averagePlane(plane, photo.width, CELL >> 1))
  const cells = Array.from({ length: size.width * size.height }, (_, cell) => {
    const [x, y] = [cell % size.width, Math.floor(cell / size.width)].map(place => place * CELL + (CELL >> 1))
    return y * photo.width + x
  })
  const colours = cells.map(pixel =>
    toColour(
      planes.map(plane => plane[pixel] * 255),
      0,
    ),
  )
  const mask = Float32Array.from(cells, pixel => figure[pixel])
  const deep = blurPlane(mask, size.width, Math.max(2, Math.round((box.height * DEEP) / CELL)))
  const take = (isIn: (cell: number) => boolean): Colour[] =>
    collectGroups(
      colours.filter((_, cell) => isIn(cell)),
      GROUPS,
    )
  const own = take(cell => deep[cell] > SURE)
  const around = take(cell => mask[cell] < 0.02 && deep[cell] > 0.01)
  if (!own.length || !around.length) return
  const isShoulder = (cell: number) => {
    const [aside, below] = [
      Math.abs((cell % size.width) * CELL - points[8][0]) / box.height,
      (Math.floor(cell / size.width) * CELL - points[8][1]) / box.height,
    ]
    return aside < SHOULDERS.side && below > -0.1 && below < SHOULDERS.below
  }
  const [left, right] = [box.x + box.width * CROWN, box.x + box.width * (1 - CROWN)]
  const isCrown = (cell: number) => {
    const [x, y] = [(cell % size.width) * CELL, Math.floor(cell / size.width) * CELL]
    return x > left && x < right && y < points[27][1]
  }
  const isGlow = (cell: number) => {
    if (mask[cell] < 0.3) return true
    if (deep[cell] > SURE || colours[cell][0] < LIGHT || isShoulder(cell) || isCrown(cell)) return false
    if (nearest(colours[cell], around) > ALIKE) return false
    return nearest(colours[cell], own) > STRANGE
  }
  const outside = Array.from(mask.keys()).filter(cell => mask[cell] < 0.02)
  const open = flood(outside, size.width, mask.length, isGlow)
  const gone = Float32Array.from(open, (value, cell) => (value && mask[cell] > 0.3 ? 1 : 0))
  const soft = resizePlane(blurPlane(gone, size.width, 1), size, photo)
  for (let pixel = 0; pixel < figure.length; pixel++) figure[pixel] *= rise(0.7, 0.35, soft[pixel])
}
