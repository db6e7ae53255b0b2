import type { Raster } from '../kit/Raster'

const SIDE = 0.2

/** A piece from the middle of a garment, laid out so that it repeats without a seam. */
export function cutSwatch({ data, width, height }: Raster): Raster {
  const side = Math.round(Math.min(width, height) * SIDE)
  const [left, top] = [Math.round(width * 0.5 + side * 0.2), Math.round((height - side) * 0.5)]
  const full = side * 2
  const result = new Uint8Array(full * full * 3)
  for (let y = 0, to = 0; y < full; y++) {
    for (let x = 0; x < full; x++, to += 3) {
      const column = left + (x < side ? x : full - 1 - x)
      const row = top + (y < side ? y : full - 1 - y)
      const from = (Math.min(height - 1, row) * width + Math.min(width - 1, column)) * 3
      result.set(data.subarray(from, from + 3), to)
    }
  }
  return { data: result, width: full, height: full }
}
