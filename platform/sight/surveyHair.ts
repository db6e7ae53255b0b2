import { channelsOf } from '../pictures/kit/colours'
import type { Raster } from '../pictures/kit/Raster'
import { blurPlane } from './plane/blurPlane'
import type { Face } from './Seen'

export const CELL = 4
/** How far from an outline the wall may show through hair, in heights of the face. */
const REACH = 0.22
/** How near a lock must be for a place to lie between its strands, in the same heights. */
const BETWEEN = 0.12
/** Hair in the sun may be a little nearer to something else, in squares of distances. */
const DOUBT = 2.5
/** No strand is that far from the usual colour of the hair, squared. */
const FAR = 120 ** 2
/** Below so little of something nearby, its colour is not known. */
const LEAST = 0.015

/** The mean colour of something in the neighbourhood of each cell, and how much of it there is. */
type Spread = {
  isKnown: (cell: number) => boolean
  colourAt: (cell: number) => number[]
  square: Float32Array
}

/** What hair there is around somebody and what wall behind it, in cells; `tall` is the height of the face. */
export function surveyHair(
  raster: Raster,
  figure: Float32Array,
  { face, tall }: { face: Face; tall: number },
) {
  const { data, width, height } = raster
  const columns = Math.ceil(width / CELL)
  const places = Array.from({ length: columns * Math.ceil(height / CELL) }, (_, cell) => {
    const x = Math.min(width - 1, (cell % columns) * CELL + CELL / 2)
    return Math.min(height - 1, Math.floor(cell / columns) * CELL + CELL / 2) * width + x
  })
  const inside = Float32Array.from(places, place => figure[place])
  const near = blurPlane(inside, columns, 1)
  const radius = Math.max(2, Math.round((tall * REACH) / CELL))
  const spread = (weights: Float32Array): Spread => {
    const sum = blurPlane(weights, columns, radius)
    const mean = (read: (at: number) => number) => {
      const values = weights.map((weight, cell) => (weight ? weight * read(places[cell] * 3) : 0))
      return blurPlane(values, columns, radius).map((value, cell) => value / Math.max(1e-4, sum[cell]))
    }
    const channels = [0, 1, 2].map(channel => mean(at => data[at + channel]))
    return {
      isKnown: cell => sum[cell] >= LEAST,
      colourAt: cell => channels.map(plane => plane[cell]),
      square: mean(at => data[at] ** 2 + data[at + 1] ** 2 + data[at + 2] ** 2),
    }
  }
  const wall = spread(near.map(value => (value < 0.02 ? 1 : 0)))
  const [hair, ...others] = [face.hair, face.skin, face.clothes].map(channelsOf)
  const isHair = inside.map((value, cell) => {
    const away = (colour: number[]) => measureSquare(data, places[cell], colour)
    const own = away(hair)
    if (value < 0.5 || own > FAR || (wall.isKnown(cell) && own > away(wall.colourAt(cell)))) return 0
    return others.every(other => own < away(other) * DOUBT) ? 1 : 0
  })
  const reach = Math.max(1, Math.round((tall * BETWEEN) / CELL))
  const whole = blurPlane(inside, columns, reach)
  return {
    columns,
    wall,
    hair: spread(isHair.map((value, cell) => (near[cell] > 0.98 ? value : 0))),
    /** How much of what is nearby is hair. */
    locks: blurPlane(isHair, columns, reach).map((value, cell) => value / Math.max(0.01, whole[cell])),
  }
}

/** How far a pixel is from a colour, squared. */
export const measureSquare = (data: Uint8Array, pixel: number, colour: number[]) =>
  colour.reduce((sum, value, channel) => sum + (data[pixel * 3 + channel] - value) ** 2, 0)
