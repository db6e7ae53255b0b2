import type { Raster } from '../pictures/kit/Raster'
import { measureSpot } from './judgeFineness'
import { rise } from './plane/rise'
import type { Face, Seen } from './Seen'
import { CELL, surveyHair } from './surveyHair'

// Heights are told from the middle of a face: its chin is at 1.

/** The forehead is as high above the eyes' height as so many times the chin is below it. */
const FOREHEAD = 1.7
/** Where hair that hangs down passes a jaw, and where there is none of it yet. */
const [BESIDE, NECK] = [[0.5, 0.65, 0.8], 1.15]
/** From the first on there may be shoulders, from the second on there are. */
const SHOULDERS = [0.35, 0.9] as const

/**
 * Where hair may reach out into the air: around heads, and down to the chest if it hangs that far. Beside a face are
 * ears and temples, and shoulders have a firm outline.
 */
export function mapHair(raster: Raster, seen: Seen): Float32Array {
  const { width, height, faces, figure } = seen
  const hair = new Float32Array(width * height)
  for (const face of faces) {
    const { x, y, across, down } = measureSpot(face.points.slice(0, 27))
    const { columns, locks } = surveyHair(raster, figure, { face, tall: down * 2 })
    const ends = [-1, 1].map(side => findEnd(seen, face, side))
    for (let row = 0; row < height; row++) {
      const level = (row - y) / down
      const low = rise(...SHOULDERS, level)
      for (let column = 0; column < width; column++) {
        const aside = (column - x) / across
        const cell = Math.floor(row / CELL) * columns + Math.floor(column / CELL)
        const hangs =
          low && rise(0.8, 0.3, Math.abs(aside) - ends[aside < 0 ? 0 : 1]) * rise(0.15, 0.45, locks[cell])
        const own =
          rise(1.25, 1.55, Math.hypot(aside, level < 0 ? level / FOREHEAD : level)) *
          rise(4, 3, Math.hypot(aside, level < 0 ? level * 0.9 : level * 0.6)) *
          (1 - low + low * hangs)
        if (own > hair[row * width + column]) hair[row * width + column] = own
      }
    }
  }
  return hair
}

/** How far out hair goes beside a jaw, on its left (-1) or right (1): what hangs further down hangs from there. */
function findEnd({ width, height, figure }: Seen, { points }: Face, side: number): number {
  const { x, y, across, down } = measureSpot(points.slice(0, 27))
  const ends = BESIDE.map(level => {
    const row = Math.min(height - 1, Math.round(y + level * down))
    for (let aside = NECK; aside < 4; aside += 0.04) {
      const column = Math.round(x + side * aside * across)
      if (column < 0 || column >= width) return 4
      if (figure[row * width + column] < 0.5) return aside
    }
    return 4
  })
  const end = ends.toSorted((a, b) => a - b)[1]
  return end > NECK + 0.1 ? end : -1
}
