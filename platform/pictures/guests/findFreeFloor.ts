import type { Raster } from '../kit/Raster'

/** The lower part of a room, where furniture stands, and how much of the width a seat with its lamp takes. */
const FLOOR = 0.5
const WIDE = 0.44
const STEP = 4
const PLACES = 12

/** Where in a room least stands already: the middle of that stretch, in parts of the width. */
export function findFreeFloor({ data, width, height }: Raster): number {
  const columns = new Float32Array(Math.floor(width / STEP))
  for (let column = 1; column < columns.length; column++) {
    for (let y = Math.round(height * FLOOR); y < height - STEP; y += STEP) {
      const at = (y * width + column * STEP) * 3 + 1
      columns[column] +=
        Math.abs(data[at] - data[at - STEP * 3]) + Math.abs(data[at] - data[at + STEP * width * 3])
    }
  }
  const count = Math.round(columns.length * WIDE)
  const starts = Array.from({ length: PLACES }, (_, index) =>
    Math.round((index / (PLACES - 1)) * (columns.length - count)),
  )
  const measure = (start: number) =>
    columns.subarray(start, start + count).reduce((sum, value) => sum + value, 0)
  const [best] = starts.toSorted((a, b) => measure(a) - measure(b))
  return (best + count / 2) / columns.length
}
