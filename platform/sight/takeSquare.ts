import type { Raster } from '../pictures/kit/Raster'
import type { Point } from './Seen'

/** A square of a photo that may be turned (in radians) and may reach beyond it. */
export type Square = { x: number; y: number; side: number; angle: number }

/** The square in `size` by `size` pixels, red, green and blue from 0 to 1; black beyond the photo. */
export function takeSquare({ data, width, height }: Raster, square: Square, size: number): Float32Array {
  const result = new Float32Array(size * size * 3)
  // Each new pixel is the mean of several places, or fine patterns would flicker.
  const parts = Math.max(1, Math.ceil(square.side / size))
  const share = 1 / (255 * parts * parts)
  const find = placeIn(square, size * parts)
  for (let row = 0; row < size * parts; row++) {
    for (let column = 0; column < size * parts; column++) {
      const [x, y] = find(column + 0.5, row + 0.5)
      if (x < 0 || y < 0 || x >= width || y >= height) continue
      const from = ((y | 0) * width + (x | 0)) * 3
      const to = (((row / parts) | 0) * size + ((column / parts) | 0)) * 3
      result[to] += data[from] * share
      result[to + 1] += data[from + 1] * share
      result[to + 2] += data[from + 2] * share
    }
  }
  return result
}

/** Where in the photo a place of the square lies. */
export function placeIn(
  { x, y, side, angle }: Square,
  size: number,
): (across: number, down: number) => Point {
  const step = side / size
  const [cos, sin] = [Math.cos(angle) * step, Math.sin(angle) * step]
  return (across, down) => {
    const [right, below] = [across - size / 2, down - size / 2]
    return [x + right * cos - below * sin, y + right * sin + below * cos]
  }
}
