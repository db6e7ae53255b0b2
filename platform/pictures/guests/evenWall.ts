import { blurPlane } from '../../sight/plane/blurPlane'
import type { Size } from '../../sight/plane/resizePlane'
import type { Raster } from '../kit/Raster'

/** One cell for so many pixels to each side. */
const CELL = 8
/** Colours from further away count where there are no near ones: how far they reach, and how much they count. */
const REACHES = [
  [1, 1],
  [4, 0.01],
  [16, 1e-4],
]

export type Wall = { cells: Float32Array[]; size: Size; cell: number }

/** What is left of a wall without anything that stands before it or hangs on it: soft light and shade. `free` marks where one sees it. */
export function evenWall({ data, width, height }: Raster, free: Float32Array, radius: number): Wall {
  const size = { width: Math.ceil(width / CELL), height: Math.ceil(height / CELL) }
  const places = Array.from({ length: size.width * size.height }, (_, cell) => {
    const [x, y] = [cell % size.width, Math.floor(cell / size.width)].map(at => at * CELL + CELL / 2)
    return Math.min(height - 1, y) * width + Math.min(width - 1, x)
  })
  const reach = Math.max(1, Math.round(radius / CELL))
  const spread = (read: (pixel: number) => number) => {
    const plane = Float32Array.from(places, pixel => free[pixel] * read(pixel))
    const mean = plane.reduce((sum, value) => sum + value, 0) / plane.length
    const sums = new Float32Array(plane.length).fill((mean + read(0) * 1e-6) * 1e-6)
    for (const [times, share] of REACHES) {
      const soft = blurPlane(plane, size.width, reach * times)
      for (let cell = 0; cell < sums.length; cell++) sums[cell] += soft[cell] * share
    }
    return sums
  }
  const shares = spread(() => 1)
  const cells = [0, 1, 2].map(channel => {
    const sums = spread(pixel => data[pixel * 3 + channel])
    return blurPlane(
      sums.map((sum, cell) => sum / shares[cell]),
      size.width,
      reach,
    )
  })
  return { cells, size, cell: CELL }
}

/** The colour of a wall at a place of its photo, or beside that. */
export function readWall({ cells, size, cell }: Wall, x: number, y: number, colour: number[]) {
  const across = Math.max(0, Math.min(size.width - 1.001, x / cell - 0.5))
  const down = Math.max(0, Math.min(size.height - 1.001, y / cell - 0.5))
  const [left, top] = [Math.floor(across), Math.floor(down)]
  const [u, v, at] = [across - left, down - top, top * size.width + left]
  for (const [channel, plane] of cells.entries()) {
    const upper = plane[at] + (plane[at + 1] - plane[at]) * u
    const lower = plane[at + size.width] + (plane[at + size.width + 1] - plane[at + size.width]) * u
    colour[channel] = upper + (lower - upper) * v
  }
}
