import type { Raster } from '../../pictures/kit/Raster'
import { collectGroups, nearest, toColour } from '../colourGroups'
import { flood } from '../pieces'
import { blurPlane } from '../plane/blurPlane'
import { rise } from '../plane/rise'
import type { Seen } from '../Seen'

/** So many pixels are looked at as one. */
const STEP = 4
const GROUPS = 6
/** How near the colours of a plain wall lie together, and how much of it must be so. */
const [PLAIN, LEAST_PLAIN] = [20, 0.97]
/** From the one on a colour may not be that of the wall, from the other on it can't be. */
const [UNLIKE, STRANGE] = [34, 60]
/** The net for people sees a little even of what it loses. Of things beside them it sees nothing. */
const LEAST_SEEN = 0.08

/**
 * Of a blouse with many colours the net for people may lose some. Before a plain wall nothing else has them: what it saw
 * by half, and hangs together with somebody, comes back. `before` is what it said at first.
 */
export function regainCloth({ data }: Raster, before: Float32Array, seen: Seen): Seen {
  const { width, height, figure, faces } = seen
  const [columns, rows] = [Math.ceil(width / STEP), Math.ceil(height / STEP)]
  const pixelAt = (cell: number) =>
    Math.min(height - 1, Math.floor(cell / columns) * STEP + 2) * width +
    Math.min(width - 1, (cell % columns) * STEP + 2)
  const cells = Array.from({ length: columns * rows }, (_, cell) => pixelAt(cell))
  const colours = cells.map(pixel => toColour(data, pixel * 3))
  const wall = colours.filter((_, cell) => before[cells[cell]] < 0.01)
  const ground = collectGroups(wall, GROUPS)
  const plain = wall.filter(colour => nearest(colour, ground) < PLAIN).length
  if (plain < wall.length * LEAST_PLAIN || !plain) return seen
  const chin = Math.min(...faces.map(({ points }) => points[8][1])) * width
  const isLost = (cell: number) =>
    cells[cell] > chin && before[cells[cell]] > LEAST_SEEN && nearest(colours[cell], ground) > UNLIKE
  const isOwn = (cell: number) => figure[cells[cell]] > 0.9
  const starts = Array.from(cells.keys()).filter(cell => isOwn(cell) && cells[cell] > chin)
  const reached = flood(starts, columns, cells.length, cell => isOwn(cell) || isLost(cell))
  const near = blurPlane(
    Float32Array.from(reached, (value, cell) => (value && !isOwn(cell) ? 1 : 0)),
    columns,
    1,
  )
  return {
    ...seen,
    figure: figure.map((value, pixel) => {
      const cell = Math.floor(pixel / width / STEP) * columns + Math.floor((pixel % width) / STEP)
      if (!near[cell] || value > 0.99 || pixel < chin) return value
      return Math.max(value, rise(UNLIKE - 10, STRANGE - 10, nearest(toColour(data, pixel * 3), ground)))
    }),
  }
}
