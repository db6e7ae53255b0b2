import type { Photo } from '../../sight/Seen'
import { clamp } from '../kit/Raster'
import { measureFace } from './measureFace'

// All in lengths from the eyes to the chin.

/** So wide a head is at least where a photo cuts off its top. */
const LEAST = 0.5
/** Half the width of a head with its hair at least, and how much wider than the cut it is. */
const [ROUND, WIDER] = [0.78, 1.08]
/** Foreheads begin so far above the eyes: only what is higher may be drawn out. */
const FOREHEAD = 0.8

/** Where a photo ends in somebody's hair, the hair above the forehead is drawn out to a round crown. */
export function roundCrown(photo: Photo): Photo {
  const { raster, seen } = photo
  const { width, figure } = seen
  const { eyes, length } = measureFace(seen.faces[0])
  // Whole crowns begin narrow.
  const start = Math.floor(figure.findIndex(value => value > 0.5) / width) + 2
  const base = Math.round(eyes[1] - FOREHEAD * length)
  if (base - start < length * 0.1) return photo
  const row = figure.subarray(start * width, (start + 1) * width)
  const reach = Math.round(length)
  const isHead = (value: number, x: number) => value > 0.5 && Math.abs(x - eyes[0]) < reach * 1.5
  const [left, right] = [row.findIndex(isHead), row.findLastIndex(isHead)]
  if (right - left < LEAST * length) return photo
  const [middle, half] = [(left + right) / 2, (right - left) / 2]
  const radius = Math.max(ROUND * length, half * WIDER)
  const result = { data: Uint8Array.from(raster.data), figure: Float32Array.from(figure) }
  for (let x = left; x <= right; x++) {
    const from = start - (Math.sqrt(radius ** 2 - (x - middle) ** 2) - Math.sqrt(radius ** 2 - half ** 2))
    for (let y = Math.max(0, Math.floor(from)); y < base; y++) {
      const share = Math.max(0, (y - from) / (base - from))
      const source = start + share * (base - start)
      const [above, part] = [Math.floor(source), source % 1]
      const [to, at] = [y * width + x, above * width + x]
      const cover = Math.min(1, Math.max(0, y + 1 - from))
      result.figure[to] = cover * (figure[at] * (1 - part) + figure[at + width] * part)
      for (let channel = 0; channel < 3; channel++)
        result.data[to * 3 + channel] = clamp(
          raster.data[at * 3 + channel] * (1 - part) + raster.data[(at + width) * 3 + channel] * part,
        )
    }
  }
  return { raster: { ...raster, data: result.data }, seen: { ...seen, figure: result.figure } }
}
