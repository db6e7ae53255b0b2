/*
 * Fills gaps by recursion: each call averages the known pixels into a picture of half the size,
 * has that one filled first, then blends its cells into the pixels still missing here. Known
 * pixels keep their values.
 */
import type { Raster } from '../kit/Raster'

/** Fills what is missing (0 in `known`) with what lies around it, softer the further inside. */
export function fillMissing({ data, width, height }: Raster, known: Uint8Array): Raster {
  // Ends the recursion, and hands back the caller's own `data`, not a copy.
  if (width < 3 || height < 3 || known.every(Boolean)) return { data, width, height }
  const [across, down] = [Math.ceil(width / 2), Math.ceil(height / 2)]
  const small = new Uint8Array(across * down * 3)
  const seen = new Uint8Array(across * down)
  for (let y = 0, to = 0; y < down; y++) {
    for (let x = 0; x < across; x++, to++) {
      let count = 0
      const sums = [0, 0, 0]
      for (const [column, row] of [
        [x * 2, y * 2],
        [x * 2 + 1, y * 2],
        [x * 2, y * 2 + 1],
        [x * 2 + 1, y * 2 + 1],
      ]) {
        const from = row * width + column
        // With width 5, the third cell would take in column 5, which is the next row's first
        // pixel.
        if (column >= width || row >= height || !known[from]) continue
        count++
        for (let channel = 0; channel < 3; channel++) sums[channel] += data[from * 3 + channel]
      }
      // A cell without any known pixel stays 0 in `seen`, so the next call fills it.
      if (!count) continue
      seen[to] = 1
      for (let channel = 0; channel < 3; channel++) small[to * 3 + channel] = sums[channel] / count
    }
  }
  const filled = fillMissing({ data: small, width: across, height: down }, seen)
  const result = Uint8Array.from(data)
  for (let pixel = 0; pixel < known.length; pixel++) {
    if (known[pixel]) continue
    const [x, y] = [pixel % width, Math.floor(pixel / width)]
    for (let channel = 0; channel < 3; channel++) {
      let [sum, weight] = [0, 0]
      // Nearer cells weigh more: x = 5 lies in the right half of cell 2, so it leans towards cell
      // 3.
      for (const [dx, dy, share] of [
        [0, 0, 9],
        [x % 2 ? 1 : -1, 0, 3],
        [0, y % 2 ? 1 : -1, 3],
        [x % 2 ? 1 : -1, y % 2 ? 1 : -1, 1],
      ]) {
        const [column, row] = [(x >> 1) + dx, (y >> 1) + dy]
        if (column < 0 || row < 0 || column >= across || row >= down) continue
        sum += filled.data[(row * across + column) * 3 + channel] * share
        weight += share
      }
      // Dividing by the weight actually used keeps borders from darkening: pixel 0 has only its
      // own cell, 9 / 9.
      result[pixel * 3 + channel] = sum / weight
    }
  }
  return { data: result, width, height }
}
