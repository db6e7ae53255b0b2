import { averagePlane } from '../plane/blurPlane'
import { resizePlane, type Size } from '../plane/resizePlane'
import type { Head } from './measureHead'

/** So many pixels, across and down, are looked at as one. */
const CELL = 4
/** Skin is smooth so many cells around. */
const AROUND = 3
const PARTS = ['skin', 'hair', 'clothes'] as const
type Part = (typeof PARTS)[number]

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
/** Hair is long if so much of it hangs beside the chin, in squares as wide as the face. */
const LONG = 0.1
/** So much of a face is rough where there is a beard. */
const BEARD = 0.02
/** Of so little nothing can be said. */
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

type Cells = {
  light: Float32Array
  rough: Float32Array
  /** How rough it is further around. */
  unrest: Float32Array
  figure: Float32Array
}

function plantSeeds(
  { light, rough, unrest, figure }: Cells,
  owners: Uint8Array,
  heads: Head[],
  place: (cell: number) => number,
): Record<Part, Uint8Array> {
  const seeds = {
    skin: new Uint8Array(light.length),
    hair: new Uint8Array(light.length),
    clothes: new Uint8Array(light.length),
  }
  const faces = heads.map((head, index) => {
    const own = Array.from(light.keys()).filter(
      cell => owners[cell] === index && head.outline[place(cell)] > 0.9 && head.place(place(cell))[1] < 0.25,
    )
    const middle = (plane: Float32Array) =>
      own.map(cell => plane[cell]).sort((a, b) => a - b)[own.length >> 1] ?? 0.5
    return { light: middle(light), rough: middle(rough) }
  })
  // Beside the chin there is either a wall or hair that hangs down.
  const locks = heads.map(() => 0)
  const beards = heads.map(() => 0)
  const look = (cell: number) => {
    const [head, face, pixel] = [heads[owners[cell]], faces[owners[cell]], place(cell)]
    const [x, y] = head.place(pixel)
    const difference = light[cell] - face.light
    const isRough = rough[cell] > face.rough * 1.8 + 0.006
    const isSmooth = !isRough && unrest[cell] < face.rough * 1.8 + 0.008
    return {
      head,
      x,
      y,
      isIn: head.outline[pixel] > 0.9,
      away: head.away(pixel),
      difference,
      isRough,
      isSmooth,
    }
  }
  const cells = Array.from(light.keys()).filter(cell => figure[cell] > 0.6)
  for (const cell of cells) {
    const { head, x, y, isIn, difference, isRough } = look(cell)
    const isHair = isRough && difference < 0.2
    if (isIn && isHair && difference < -0.1 && y > 0.28 && !head.isMouth(place(cell))) beards[owners[cell]]++
    if (!isIn && isHair && y > 0.05 && y < 0.45 && Math.abs(x) < 1) locks[owners[cell]]++
  }
  for (const cell of cells) {
    const { head, x, y, isIn, away, difference, isRough, isSmooth } = look(cell)
    const face = (head.side / CELL) ** 2
    const hasLocks = locks[owners[cell]] > LONG * face
    const hasBeard = beards[owners[cell]] > BEARD * face
    const isDark = difference < -0.16
    const part = (): Part | undefined => {
      if (isIn) {
        // Beards are dark and rough; shade on a cheek is smooth.
        const isHair = isRough && difference < -0.1 && ((y > 0.28 && hasBeard) || y < -0.34)
        return isHair && !head.isMouth(place(cell)) ? 'hair' : 'skin'
      }
      if (y < -0.3) {
        if (away > 1.25) return undefined
        return isDark || isRough ? 'hair' : away < 0.95 ? 'skin' : undefined
      }
      if (hasLocks && y < 0.6 && (isRough || difference < -0.3)) return 'hair'
      if (hasBeard && Math.abs(x) < 0.4 && y > 0.55 && y < 1 && isRough && isDark) return 'hair'
      const isCloth = hasLocks ? difference > 0.15 : Math.abs(difference) > 0.15 && Math.abs(x) < 0.6
      if (y > 1 && !isRough && isCloth) return 'clothes'
      if (y > 1.8 && Math.abs(x) < 0.8 && !(hasLocks && isRough)) return 'clothes'
      const isNeck = y > 0.62 && y < (hasLocks ? 1.4 : 0.9) && Math.abs(x) < (hasLocks ? 0.5 : 0.25)
      return isNeck && isSmooth && Math.abs(difference) < 0.13 ? 'skin' : undefined
    }
    const found = part()
    if (found) seeds[found][cell] = 1
  }
  const cloths = heads.map((_, index) => {
    const own = Array.from(seeds.clothes.keys()).filter(cell => seeds.clothes[cell] && owners[cell] === index)
    return own.map(cell => light[cell]).sort((a, b) => a - b)[own.length >> 1]
  })
  // Necks lie in the shade, hands anywhere before somebody: as light as the face, and not as light as the clothes.
  for (const cell of cells) {
    const { head, x, y, isIn, difference, isSmooth } = look(cell)
    const cloth = cloths[owners[cell]]
    // Whoever wears nothing that is seen has bare shoulders.
    if (cloth === undefined && !isIn && y > 0.7 && isSmooth && difference > -0.16) seeds.skin[cell] = 1
    if (isIn || cloth === undefined || !isSmooth || seeds.hair[cell] || y < 0.55 || Math.hypot(x, y - 1) > 3)
      continue
    const unlike = Math.abs(light[cell] - cloth)
    const isNeck =
      (y < 1 && Math.abs(x) < 0.42 && Math.abs(difference) < unlike * 1.3) ||
      (head.isThroat(place(cell)) && Math.abs(difference) < 0.28)
    // Beside white cloth arms are easy to tell.
    const isHand =
      (Math.abs(difference) < 0.09 && unlike > 0.5) ||
      (cloth > 0.78 && cloth - light[cell] > 0.22 && Math.abs(difference) < 0.18)
    if (!isNeck && !isHand) continue
    seeds.skin[cell] = 1
    seeds.clothes[cell] = 0
  }
  return seeds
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
