import type { Raster } from '../pictures/kit/Raster'
import { rise } from '../sight/plane/rise'
import type { Face } from '../sight/Seen'

/** The inside of a mouth, from the dark below the upper lip to the tongue. */
const INSIDE = [
  [34, 24, 22],
  [132, 88, 80],
]
/** Where a tongue begins, from the upper lip down. */
const TONGUE = 0.45

/** Lets the jaw of an upright face fall by so many pixels; what was below the lips goes down with it. */
export function openMouth(raster: Raster, { points }: Face, gap: number): Raster {
  if (gap < 1) return raster
  const { data, width, height } = raster
  const lip = [60, 67, 66, 65, 64].map(index => points[index])
  const [left, right] = [points[48][0], points[54][0]]
  const [middle, half] = [(left + right) / 2, Math.max(4, (right - left) / 2) * 0.96]
  const chin = points[8][1]
  const result = Uint8Array.from(data)
  for (let x = Math.ceil(middle - half); x < middle + half; x++) {
    const open = gap * Math.sqrt(Math.max(0, 1 - ((x - middle) / half) ** 2))
    const line = Math.round(heightAt(lip, x))
    const end = Math.min(height - 1, Math.round(chin + gap * 4))
    for (let y = line; y < end; y++) {
      // Below the chin all is as it was.
      const from = y - open * rise(end, chin, y)
      const at = (y * width + x) * 3
      const isInside = from < line
      const source = (Math.max(line, Math.round(from)) * width + x) * 3
      const edge = Math.min(1, (y - line) / 4, (line + open - y) / 3 + 0.2)
      // It is round: highest in its middle.
      const aside = (x - middle) / half
      const tongue = rise(TONGUE + aside * aside * 0.5, 1, (y - line) / Math.max(1, open)) * 0.8
      for (const channel of [0, 1, 2]) {
        const deep = INSIDE[0][channel] + (INSIDE[1][channel] - INSIDE[0][channel]) * tongue
        result[at + channel] = isInside
          ? data[line * width * 3 + x * 3 + channel] * (1 - edge) + deep * edge
          : data[source + channel]
      }
    }
  }
  return { data: result, width, height }
}

function heightAt(line: Face['points'], x: number): number {
  const next = line.findIndex(point => point[0] >= x)
  if (next <= 0) return next ? line[line.length - 1][1] : line[0][1]
  const [[fromX, fromY], [toX, toY]] = [line[next - 1], line[next]]
  return fromY + ((toY - fromY) * (x - fromX)) / Math.max(1, toX - fromX)
}
