import { createRandom } from '../kit/chance'
import type { Raster } from '../kit/Raster'
import { findTexture } from './findTexture'
import { growInwards } from './growInwards'

/** How far a piece reaches from its middle. */
const REACH = 3
const SIDE = REACH * 2 + 1
/** Smaller than this, a photo shows where its lines and edges go on. */
const SMALLEST = 64
/** How often pieces are chosen and laid: less often in a large photo, where most are right from the start. */
const [ROUNDS, FEW, LARGE] = [5, 2, 500]
/** How often better ones are looked for each time. */
const SEARCHES = 2
/** The same photo gets the same corner each time. */
const CHANCE = 15838
/** What has been guessed counts less than what is known. */
const GUESSED = 0.5
/** Smooth pieces fit everywhere a little. Where a photo is as rough as hair or leaves, it counts that pieces are, too. */
const [HAIRY, DEMAND] = [3, 4]

/** A picture with a margin, so that pieces may reach beyond its edges. */
type Field = {
  data: Float32Array
  across: number
  /** How much each pixel counts: nothing beyond the edges. */
  weights: Float32Array
  /** For each pixel near what is missing the middle of the piece that fits there, else -1. */
  pieces: Int32Array
  texture: Float32Array
}

/** Fills what is missing (0 in `known`) with pieces of the same photo: edges, folds and leaves go on there. */
export function fillWithPieces(photo: Raster, known: Uint8Array): Raster {
  if (known.every(Boolean)) return photo
  const texture = findTexture(photo, known)
    .filter((_, pixel) => !known[pixel])
    .sort()
  return fill(photo, known, texture[texture.length >> 1] > HAIRY ? DEMAND : 0).picture
}

function fill(photo: Raster, known: Uint8Array, demand: number): { picture: Raster; field?: Field } {
  const { width, height } = photo
  if (Math.min(width, height) < SMALLEST * 2) return { picture: growInwards(photo, known, demand) }
  const [small, rest] = halve(photo, known)
  const coarse = fill(small, rest, demand)
  const field = prepare(photo, known, coarse, demand)
  const { across, pieces, weights, data, texture } = field
  const isSource = findSources(field, known, photo)
  const sources = Int32Array.from(isSource.keys()).filter(pixel => isSource[pixel])
  if (!sources.length) return { picture: growInwards(photo, known, demand) }
  const near = Int32Array.from(pieces.keys()).filter(pixel => pieces[pixel] >= 0)
  const missing = near.filter(pixel => weights[pixel] === GUESSED)
  const random = createRandom(width + CHANCE)
  for (const pixel of near)
    if (!isSource[pieces[pixel]]) pieces[pixel] = sources[Math.floor(random() * sources.length)]
  const steps = Array.from({ length: SIDE * SIDE }, (_, at) => [
    (at % SIDE) - REACH,
    Math.floor(at / SIDE) - REACH,
  ]).map(([column, row]) => row * across + column)
  const compare = (pixel: number, piece: number, most: number) => {
    let sum = demand * steps.length * Math.max(0, texture[pixel] - texture[piece]) ** 2
    for (const step of steps) {
      const weight = weights[pixel + step]
      if (!weight) continue
      const [one, other] = [(pixel + step) * 3, (piece + step) * 3]
      sum +=
        weight *
        ((data[one] - data[other]) ** 2 +
          (data[one + 1] - data[other + 1]) ** 2 +
          (data[one + 2] - data[other + 2]) ** 2)
      if (sum >= most) break
    }
    return sum
  }
  const costs = new Float32Array(pieces.length)
  for (let round = 0; round < (width > LARGE ? FEW : ROUNDS); round++) {
    for (const pixel of near) costs[pixel] = compare(pixel, pieces[pixel], Number.POSITIVE_INFINITY)
    const attempt = (pixel: number, piece: number) => {
      if (!isSource[piece]) return
      const cost = compare(pixel, piece, costs[pixel])
      if (cost >= costs[pixel]) return
      costs[pixel] = cost
      pieces[pixel] = piece
    }
    for (let search = 0; search < SEARCHES; search++) {
      const way = search % 2 ? -1 : 1
      for (let index = 0; index < near.length; index++) {
        const pixel = near[way > 0 ? index : near.length - 1 - index]
        // What fits beside a piece goes on from there.
        for (const step of [way, way * across])
          if (pieces[pixel - step] >= 0) attempt(pixel, pieces[pixel - step] + step)
        for (let reach = Math.max(width, height); reach >= 1; reach /= 2) {
          const column = Math.round((random() * 2 - 1) * reach)
          const row = Math.round((random() * 2 - 1) * reach)
          attempt(pixel, pieces[pixel] + row * across + column)
        }
      }
    }
    lay(field, missing, steps, costs)
  }
  return { picture: readField(field, photo, known), field }
}

function halve({ data, width, height }: Raster, known: Uint8Array): [Raster, Uint8Array] {
  const [across, down] = [width >> 1, height >> 1]
  const small = new Uint8Array(across * down * 3)
  const rest = new Uint8Array(across * down)
  for (let y = 0, to = 0; y < down; y++)
    for (let x = 0; x < across; x++, to++) {
      const from = y * 2 * width + x * 2
      const parts = [from, from + 1, from + width, from + width + 1]
      rest[to] = parts.every(pixel => known[pixel]) ? 1 : 0
      for (let channel = 0; channel < 3; channel++)
        small[to * 3 + channel] = parts.reduce((sum, pixel) => sum + data[pixel * 3 + channel], 0) / 4
    }
  return [{ data: small, width: across, height: down }, rest]
}

/** Begins with what a smaller picture has shown. */
function prepare(
  { data: own, width, height }: Raster,
  known: Uint8Array,
  { picture, field }: ReturnType<typeof fill>,
  demand: number,
): Field {
  const across = width + REACH * 2
  const count = across * (height + REACH * 2)
  const result = {
    data: new Float32Array(count * 3),
    across,
    weights: new Float32Array(count),
    pieces: new Int32Array(count).fill(-1),
    texture: new Float32Array(count),
  }
  const texture = demand ? findTexture({ data: own, width, height }, known) : new Float32Array(known.length)
  for (let y = 0; y < height; y++)
    for (let x = 0; x < width; x++) {
      const [from, to] = [y * width + x, (y + REACH) * across + x + REACH]
      const [column, row] = [Math.min(picture.width - 1, x >> 1), Math.min(picture.height - 1, y >> 1)]
      result.texture[to] = texture[from]
      result.weights[to] = known[from] ? 1 : GUESSED
      for (let channel = 0; channel < 3; channel++)
        result.data[to * 3 + channel] = known[from]
          ? own[from * 3 + channel]
          : picture.data[(row * picture.width + column) * 3 + channel]
      if (!isNear(known, x, y, width, height)) continue
      const piece = field ? field.pieces[(row + REACH) * field.across + column + REACH] : 0
      const [right, below] = field
        ? [(piece % field.across) - REACH, Math.floor(piece / field.across) - REACH]
        : [0, 0]
      result.pieces[to] = Math.max(0, (below * 2 + (y & 1) + REACH) * across + right * 2 + (x & 1) + REACH)
    }
  return result
}

/** Whether a piece around a pixel has something that is missing. */
function isNear(known: Uint8Array, x: number, y: number, width: number, height: number): boolean {
  for (const row of [-REACH, 0, REACH])
    for (const column of [-REACH, 0, REACH]) {
      const [across, down] = [x + column, y + row]
      if (across >= 0 && down >= 0 && across < width && down < height && !known[down * width + across])
        return true
    }
  return false
}

/** Pieces are taken from where all of them is known. */
function findSources({ across, weights }: Field, known: Uint8Array, { width, height }: Raster): Uint8Array {
  const sources = new Uint8Array(weights.length)
  const sums = new Int32Array((width + 1) * (height + 1))
  for (let y = 0; y < height; y++)
    for (let x = 0; x < width; x++) {
      const at = (y + 1) * (width + 1) + x + 1
      sums[at] = (known[y * width + x] ? 0 : 1) + sums[at - 1] + sums[at - width - 1] - sums[at - width - 2]
    }
  for (let y = REACH; y < height - REACH; y++)
    for (let x = REACH; x < width - REACH; x++) {
      const [first, last] = [(y - REACH) * (width + 1) + x - REACH, (y + REACH + 1) * (width + 1) + x - REACH]
      if (sums[last + SIDE] - sums[last] - sums[first + SIDE] + sums[first] === 0)
        sources[(y + REACH) * across + x + REACH] = 1
    }
  return sources
}

/** Each missing pixel becomes what the pieces that cover it say, most of all those that fit. */
function lay({ data, pieces }: Field, missing: Int32Array, steps: number[], costs: Float32Array) {
  const usual = Float32Array.from(missing, pixel => costs[pixel]).sort()[missing.length >> 1] + 1
  const next = new Float32Array(missing.length * 3)
  for (const [index, pixel] of missing.entries()) {
    let weights = 0
    for (const step of steps) {
      const piece = pieces[pixel + step]
      if (piece === undefined || piece < 0) continue
      const weight = Math.exp((-costs[pixel + step] / usual) * 2) + 1e-6
      weights += weight
      for (let channel = 0; channel < 3; channel++)
        next[index * 3 + channel] += data[(piece - step) * 3 + channel] * weight
    }
    for (let channel = 0; channel < 3; channel++) next[index * 3 + channel] /= weights
  }
  for (const [index, pixel] of missing.entries())
    for (let channel = 0; channel < 3; channel++) data[pixel * 3 + channel] = next[index * 3 + channel]
}

function readField({ data, across }: Field, photo: Raster, known: Uint8Array): Raster {
  const { width, height } = photo
  const result = Uint8Array.from(photo.data)
  for (let pixel = 0; pixel < known.length; pixel++) {
    if (known[pixel]) continue
    const from = (Math.floor(pixel / width) + REACH) * across + (pixel % width) + REACH
    for (let channel = 0; channel < 3; channel++) result[pixel * 3 + channel] = data[from * 3 + channel]
  }
  return { data: result, width, height }
}
