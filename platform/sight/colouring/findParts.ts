import { averagePlane } from '../plane/blurPlane'
import { resizePlane, type Size } from '../plane/resizePlane'
import type { Head } from './measureHead'
import { CELL, type Part, plantSeeds } from './plantSeeds'

/** Skin is smooth so many cells around. */
const AROUND = 3
const PARTS = ['skin', 'hair', 'clothes'] as const

/** How light and how rough a part of somebody is. */
type Look = { light: number; rough: number }

export type Parts = Record<Part, Float32Array> & {
  /** For each head how light its hair and its clothes are, if it has any. */
  looks: Partial<Record<Part, Look>>[]
  /** To whose head each pixel is nearest. */
  owners: Uint8Array
}

/** What a step costs: anywhere, over an edge, and where a place looks unlike the part, each part by itself. */
const [STEP, EDGE] = [0.012, 0.9]
const UNLIKE: Record<Part, Look> = {
  skin: { light: 0.5, rough: 1.2 },
  hair: { light: 0.12, rough: 0.5 },
  clothes: { light: 0.07, rough: 0.1 },
}
/** Of so little, in squares as wide as the face, nothing can be said. */
const FEW = 0.1
/** How many times ways are looked for in both directions. */
const SWEEPS = 3

/**
 * Tells skin, hair and clothes apart in a photo without colours. Each begins where it can hardly be anything else, and
 * goes on as far as things look alike.
 */
export function findParts(
  light: Float32Array,
  figure: Float32Array,
  { width, height }: Size,
  heads: Head[],
): Parts {
  const small = { width: Math.ceil(width / CELL), height: Math.ceil(height / CELL) }
  const whole = { width, height }
  const soft = averagePlane(light, width, 2)
  const rough = averagePlane(
    light.map((value, pixel) => Math.abs(value - soft[pixel]) / (soft[pixel] + 0.15)),
    width,
    CELL,
  )
  const shrink = (plane: Float32Array) => resizePlane(averagePlane(plane, width, 2), whole, small)
  const fine = shrink(rough)
  const cells = {
    light: shrink(light),
    rough: fine,
    unrest: averagePlane(fine, small.width, AROUND),
    figure: shrink(figure),
  }
  const place = (cell: number) => {
    const [column, row] = [cell % small.width, Math.floor(cell / small.width)]
    return Math.min(height - 1, row * CELL + 2) * width + Math.min(width - 1, column * CELL + 2)
  }
  const owners = Uint8Array.from(cells.light, (_, cell) => {
    const distances = heads.map(head => head.away(place(cell)))
    return distances.indexOf(Math.min(...distances))
  })
  const seeds = plantSeeds(cells, owners, heads, place)
  const looks = heads.map((_, index) =>
    Object.fromEntries(
      PARTS.flatMap(part => {
        const own = Array.from(seeds[part].keys()).filter(cell => seeds[part][cell] && owners[cell] === index)
        const middle = (plane: Float32Array) =>
          own.map(cell => plane[cell]).sort((a, b) => a - b)[own.length >> 1]
        return own.length < FEW * (heads[index].side / CELL) ** 2
          ? []
          : [[part, { light: middle(cells.light), rough: middle(cells.rough) }]]
      }),
    ),
  ) as Parts['looks']
  const ways = PARTS.map(part => {
    const cost = cells.light.map((value, cell) => {
      const look = looks[owners[cell]][part]
      if (!look) return 9
      const unlike = UNLIKE[part]
      return (
        STEP +
        (Math.abs(value - look.light) * unlike.light +
          Math.abs(cells.rough[cell] - look.rough) * unlike.rough) *
          0.3
      )
    })
    return findWays(seeds[part], cost, cells.light, small.width)
  })
  const shares = PARTS.map((_, part) =>
    resizePlane(
      cells.figure.map((value, cell) => {
        const near = ways.map(way => 1 / (way[cell] + 0.01) ** 4)
        return value * (near[part] / (near[0] + near[1] + near[2]))
      }),
      small,
      whole,
    ),
  )
  const nearest = new Uint8Array(light.length)
  for (let y = 0, pixel = 0; y < height; y++)
    for (let x = 0; x < width; x++, pixel++)
      nearest[pixel] = owners[Math.floor(y / CELL) * small.width + Math.floor(x / CELL)]
  return { skin: shares[0], hair: shares[1], clothes: shares[2], looks, owners: nearest }
}

/** How far each cell is from the seeds of a part. */
function findWays(seeds: Uint8Array, cost: Float32Array, light: Float32Array, width: number): Float32Array {
  const ways = Float32Array.from(seeds, seed => (seed ? 0 : 99))
  const steps = [
    [1, 1],
    [width, 1],
    [width + 1, 1.41],
    [width - 1, 1.41],
  ]
  const look = (cell: number, way: number) => {
    for (const [step, length] of steps) {
      const from = cell - step * way
      if (from < 0 || from >= ways.length) continue
      const longer = ways[from] + cost[cell] * length + Math.abs(light[cell] - light[from]) * EDGE * 0.1
      if (longer < ways[cell]) ways[cell] = longer
    }
  }
  for (let sweep = 0; sweep < SWEEPS; sweep++) {
    for (let cell = 0; cell < ways.length; cell++) look(cell, 1)
    for (let cell = ways.length - 1; cell >= 0; cell--) look(cell, -1)
  }
  return ways
}
