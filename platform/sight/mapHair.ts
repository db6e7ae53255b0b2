import type { Raster } from '../pictures/kit/Raster'
import { type Colour, collectGroups, nearest, toColour } from './colourGroups'
import { measureSpot } from './judgeFineness'
import { blurPlane } from './plane/blurPlane'
import { rise } from './plane/rise'
import type { Face, Seen } from './Seen'

const CELL = 4
// Heights are told from the middle of a face: its chin is at 1.

/** The forehead is as high above the eyes' height as so many times the chin is below it. */
const FOREHEAD = 1.7
/** Where hair that hangs down passes eyes and jaws, how far out these reach themselves, and the least that hangs there. */
const [BESIDE, EAR, LEAST] = [[-0.2, 0.4, 0.8], 1.25, 0.06]
/** From the first on there may be shoulders, from the second on there are: below hair that hangs down, and without. */
const SHOULDERS = { below: [0.35, 0.9], without: [0.2, 0.55] } as const
/** How much further out than beside the jaw hair may hang. */
const WIDER = [0.8, 0.3] as const
/** How near to the colours beside the jaw hair is, and how much of what is nearby has them at least. */
const [ALIKE, LOCKS] = [18, [0.15, 0.45] as const]

/**
 * Where hair may reach out into the air: around heads, and down to the chest if it hangs that far. Beside a face are
 * ears and temples, and shoulders have a firm outline.
 */
export function mapHair(raster: Raster, seen: Seen): Float32Array {
  const { width, height, faces } = seen
  const hair = new Float32Array(width * height)
  const columns = Math.ceil(width / CELL)
  for (const face of faces) {
    const { x, y, across, down } = measureSpot(face.points.slice(0, 27))
    const sides = [-1, 1].map(side => findLocks(raster, seen, face, side))
    for (let row = 0; row < height; row++) {
      const level = (row - y) / down
      for (let column = 0; column < width; column++) {
        const aside = (column - x) / across
        const cell = Math.floor(row / CELL) * columns + Math.floor(column / CELL)
        const own =
          rise(1.25, 1.55, Math.hypot(aside, level < 0 ? level / FOREHEAD : level)) *
          rise(4, 3, Math.hypot(aside, level < 0 ? level * 0.9 : level * 0.6)) *
          judgeLow(sides[aside < 0 ? 0 : 1], { level, aside: Math.abs(aside), cell })
        if (own > hair[row * width + column]) hair[row * width + column] = own
      }
    }
  }
  return hair
}

type Locks = { end: number; locks: Float32Array } | undefined
type Place = { level: number; aside: number; cell: number }

/** How likely it is hair that a place below the ears lies beside, and no shoulder. */
function judgeLow(side: Locks, { level, aside, cell }: Place): number {
  if (!side) return 1 - rise(...SHOULDERS.without, level)
  const low = rise(...SHOULDERS.below, level)
  return 1 - low + low * rise(...WIDER, aside - side.end) * rise(...LOCKS, side.locks[cell])
}

/** How far out hair goes beside a jaw, on its left (-1) or right (1), and how much of each cell's surroundings is like it. */
function findLocks({ data }: Raster, { width, height, figure }: Seen, { points }: Face, side: number): Locks {
  const { x, y, across, down } = measureSpot(points.slice(0, 27))
  const colours: Colour[] = []
  const ends = BESIDE.map(level => {
    const row = Math.min(height - 1, Math.round(y + level * down))
    for (let aside = EAR; aside < 4; aside += 0.04) {
      const column = Math.round(x + side * aside * across)
      if (column < 0 || column >= width) return 4
      const pixel = row * width + column
      if (figure[pixel] < 0.5) return aside
      colours.push(toColour(data, pixel * 3))
    }
    return 4
  })
  if (Math.min(...ends) < EAR + LEAST) return undefined
  const groups = collectGroups(colours, 4)
  const columns = Math.ceil(width / CELL)
  const [inside, alike] = [0, 1].map(() => new Float32Array(columns * Math.ceil(height / CELL)))
  for (let cell = 0; cell < inside.length; cell++) {
    const pixel = Math.floor(cell / columns) * CELL * width + (cell % columns) * CELL
    inside[cell] = figure[pixel]
    if (figure[pixel] > 0.5 && nearest(toColour(data, pixel * 3), groups) < ALIKE) alike[cell] = 1
  }
  const reach = Math.max(1, Math.round((down * 0.24) / CELL))
  const whole = blurPlane(inside, columns, reach)
  const locks = blurPlane(alike, columns, reach).map((value, cell) => value / Math.max(0.01, whole[cell]))
  return { end: ends.toSorted((a, b) => a - b)[1], locks }
}
