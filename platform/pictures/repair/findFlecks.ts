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

/** Finds what lies lightly on calm ground, such as skin and walls, and is no part of it. */
export async function findFlecks(size: Size, light: Float32Array, own: Uint8Array): Promise<number[]> {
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
  return listPieces(width, light.length, isFleck)
    .filter(({ length }) => length > whole * SIZE[0] && length < whole * SIZE[1])
    .flat()
    .flatMap(pixel => EDGES.map(([column, row]) => pixel + row * width + column))
}

/** The edge of a fleck has something of it, too. */
const EDGES = Array.from({ length: 49 }, (_, at) => [(at % 7) - EDGE, Math.floor(at / 7) - EDGE]).filter(
  ([x, y]) => x * x + y * y <= EDGE * EDGE + 1,
)
