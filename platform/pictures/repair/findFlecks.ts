import { listPieces } from '../../sight/pieces'
import type { Size } from '../../sight/plane/resizePlane'
import { findGround } from './findGround'

/** How much lighter than the ground a fleck is at least (0 to 255), and how much of the ground's own grain. */
const [LEAST, GRAINS] = [6, 4.5]
/** Where the ground itself changes as much within so many pixels, an edge or a fold lies. */
const [NEAR, CHANGE] = [7, 0.6]
/** What is smaller is grain, and what is larger belongs to the picture; in parts of the longer side, squared. */
const SIZE = [6e-6, 1.2e-3]
const EDGE = 3
/** How fine faces are, and how strong and how large dots on them. */
const FACE = 0.5
const DOT = { least: 11, most: 1.8e-4 }

/** Finds what lies lightly on calm ground, such as skin and walls, and is no part of it. */
export async function findFlecks(
  size: Size,
  light: Float32Array,
  { own, fine }: { own: Uint8Array; fine: Float32Array },
): Promise<number[]> {
  const { width, height } = size
  const ground = await findGround(light, size)
  const difference = light.map((value, pixel) => value - ground[pixel])
  const grain = await findGround(
    difference.map(value => Math.min(255, Math.abs(value) * 8)),
    size,
  )
  const isFleck = (pixel: number) => {
    const strength = difference[pixel]
    if (own[pixel] || strength < LEAST || strength < (grain[pixel] / 8) * GRAINS) return false
    const [x, y] = [pixel % width, Math.floor(pixel / width)]
    if (x < NEAR || y < NEAR || x >= width - NEAR || y >= height - NEAR) return false
    const across = Math.abs(ground[pixel + NEAR] - ground[pixel - NEAR])
    const down = Math.abs(ground[pixel + NEAR * width] - ground[pixel - NEAR * width])
    return Math.max(across, down) < strength * CHANGE
  }
  const whole = Math.max(width, height) ** 2
  const flecks = listPieces(width, light.length, isFleck).filter(
    ({ length }) => length > whole * SIZE[0] && length < whole * SIZE[1],
  )
  // On a face one sees the smallest dot, also where its light changes.
  const dots = [1, -1].flatMap(sign =>
    listPieces(
      width,
      light.length,
      pixel => fine[pixel] > FACE && !own[pixel] && difference[pixel] * sign > DOT.least,
    ).filter(
      piece => piece.length > whole * SIZE[0] && piece.length < whole * DOT.most && isRound(piece, width),
    ),
  )
  return [...flecks, ...dots]
    .flat()
    .flatMap(pixel => EDGES.map(([column, row]) => pixel + row * width + column))
}

/** As wide as high, and full. */
function isRound(piece: number[], width: number): boolean {
  const columns = piece.map(pixel => pixel % width)
  const across = Math.max(...columns) - Math.min(...columns) + 1
  const down = Math.floor(Math.max(...piece) / width) - Math.floor(Math.min(...piece) / width) + 1
  return Math.max(across, down) < Math.min(across, down) * 1.7 && piece.length > across * down * 0.6
}

/** The edge of a fleck has something of it, too. */
const EDGES = Array.from({ length: 49 }, (_, at) => [(at % 7) - EDGE, Math.floor(at / 7) - EDGE]).filter(
  ([x, y]) => x * x + y * y <= EDGE * EDGE + 1,
)
