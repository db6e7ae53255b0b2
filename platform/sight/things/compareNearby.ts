import { type Colour, collectGroups, distance } from '../colourGroups'
import { blurPlane } from '../plane/blurPlane'

const CELL = 4
const COUNT = 56
/** Colours this close to each other speak for each other. */
const NEAR = 13
/** How much what is far away counts. */
const FAR = 0.03
const DOUBT = 0.01

/**
 * How much more at home the colour of each place is in a figure than in the rest, as its surroundings tell: wood may be
 * the leg of a chair here and the floor there. `leak` is how much of the rest the figure may have taken along.
 */
export function compareNearby(colours: Colour[], width: number, reach: number, leak: number) {
  const groups = collectGroups(colours, COUNT)
  const own = Uint8Array.from(colours, colour => findNearest(colour, groups))
  const ties = groups.map(group => groups.map(other => Math.exp(-((distance(group, other) / NEAR) ** 2) / 2)))
  const columns = Math.ceil(width / CELL)
  const cells = columns * Math.ceil(colours.length / width / CELL)
  const cellOf = (pixel: number) =>
    Math.floor(Math.floor(pixel / width) / CELL) * columns + Math.floor((pixel % width) / CELL)
  const radius = Math.max(1, Math.round(reach / CELL))

  /** The share of each group of colours around each cell. */
  const count = (weights: Float32Array): Float32Array[] => {
    const planes = groups.map(() => new Float32Array(cells))
    for (let pixel = 0; pixel < own.length; pixel++)
      planes[own[pixel]][cellOf(pixel)] += weights[pixel] / CELL ** 2
    const spread = planes.map(plane => {
      const mean = plane.reduce((sum, value) => sum + value, 0) / cells
      return blurPlane(plane, columns, radius).map(value => value + mean * FAR)
    })
    const all = new Float32Array(cells).fill(1e-6)
    for (const plane of spread) for (let cell = 0; cell < cells; cell++) all[cell] += plane[cell]
    return ties.map(row => {
      const sum = new Float32Array(cells)
      for (const [index, tie] of row.entries()) {
        if (tie < 0.02) continue
        for (let cell = 0; cell < cells; cell++) sum[cell] += (tie * spread[index][cell]) / all[cell]
      }
      return sum
    })
  }

  return (figure: Float32Array, rest: Float32Array): Float32Array => {
    const [inside, outside] = [count(figure), count(rest)]
    return Float32Array.from(own, (group, pixel) => {
      const cell = cellOf(pixel)
      const ground = outside[group][cell]
      return Math.log((Math.max(0, inside[group][cell] - leak * ground) + DOUBT) / (ground + DOUBT))
    })
  }
}

function findNearest(colour: Colour, groups: Colour[]): number {
  let [best, least] = [0, Number.POSITIVE_INFINITY]
  for (let index = 0; index < groups.length; index++) {
    const away = distance(colour, groups[index])
    if (away < least) [best, least] = [index, away]
  }
  return best
}
