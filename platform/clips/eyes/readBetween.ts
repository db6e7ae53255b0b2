/*
 * Blends the four pixels around a place by their nearness, first along both rows, then between
 * them.
 */
import type { Raster } from '../../pictures/kit/Raster'

/** The colour of a place that lies between pixels. */
export function readBetween({ data, width, height }: Raster, x: number, y: number): number[] {
  // Stops one short of the last pixel, since the next is read too; beyond an edge its colour
  // repeats.
  const [column, row] = [
    Math.min(width - 2, Math.max(0, Math.floor(x))),
    Math.min(height - 2, Math.max(0, Math.floor(y))),
  ]
  const [u, v] = [Math.min(1, Math.max(0, x - column)), Math.min(1, Math.max(0, y - row))]
  return [0, 1, 2].map(channel => {
    const at = (row * width + column) * 3 + channel
    const upper = data[at] * (1 - u) + data[at + 3] * u
    const lower = data[at + width * 3] * (1 - u) + data[at + width * 3 + 3] * u
    return upper * (1 - v) + lower * v
  })
}
