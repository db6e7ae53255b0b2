import type { Raster } from '../pictures/kit/Raster'
import { type Colour, collectGroups, distance, nearest, toColour } from './colourGroups'
import { listPieces } from './pieces'
import { blurPlane } from './plane/blurPlane'
import { resizePlane } from './plane/resizePlane'
import { rise } from './plane/rise'

/** So many pixels are looked at as one. */
const CELL = 4
/** A plain wall is hardly anywhere further from what is around it, and somebody before it hardly anywhere nearer. */
const PLAIN = { near: 14, least: 0.96, mostOwn: 0.02 }
/** How far a colour is from the wall: up to the one it is the wall, from the other on it isn't. */
const [LIKE, UNLIKE] = [8, 18]

/** The same for the colours that somebody has elsewhere. */
const [OWN, STRANGE] = [14, 24]
const GROUPS = 12
/** As far from a plain wall there are clothes, and in any colour. */
const VIVID = [50, 80] as const
const SMOOTH = 7

/**
 * What the net saw by half over a wider place than an outline belongs to somebody only if it has their colours: lights
 * behind loose hair have none of them. Before a plain wall that nobody looks like, whatever is unlike the wall is theirs.
 */
export function judgeHalf({ data, width, height }: Raster, figure: Float32Array) {
  const size = { width: Math.ceil(width / CELL), height: Math.ceil(height / CELL) }
  const cells = Array.from({ length: size.width * size.height }, (_, cell) => {
    const [x, y] = [cell % size.width, Math.floor(cell / size.width)].map(place => place * CELL + CELL / 2)
    return Math.min(height - 1, y) * width + Math.min(width - 1, x)
  })
  const mask = Float32Array.from(cells, pixel => figure[pixel])
  const half = findHalf(mask, size.width)
  if (!half.some(value => value > 0)) return
  const colours = cells.map(pixel => toColour(data, pixel * 3))
  const near = blurPlane(mask, size.width, 2)
  const wall = spreadWall(
    colours,
    near.map(value => (value < 0.01 ? 1 : 0)),
    size.width,
  )
  const isPlain = checkWall(near, colours, wall)
  const own = collectGroups(
    colours.filter((_, cell) => near[cell] > 0.99),
    GROUPS,
  )
  const shares = resizePlane(half, size, { width, height })
  const clear = figure.slice()
  for (let pixel = 0; pixel < figure.length; pixel++) {
    if (!shares[pixel]) continue
    const cell = Math.floor(pixel / width / CELL) * size.width + Math.floor((pixel % width) / CELL)
    const colour = toColour(data, pixel * 3)
    const away = isPlain ? distance(colour, wall[cell]) : 0
    const seen = isPlain ? rise(LIKE, UNLIKE, away) : figure[pixel]
    clear[pixel] = seen * Math.max(rise(STRANGE, OWN, nearest(colour, own)), rise(...VIVID, away))
  }
  const stray = findStray(half, size.width, cell => [clear[cells[cell]], isPlain ? 1 : mask[cell]])
  for (let pixel = 0; pixel < figure.length; pixel++) {
    const cell = Math.floor(pixel / width / CELL) * size.width + Math.floor((pixel % width) / CELL)
    if (stray[cell]) clear[pixel] = 0
  }
  // Whatever is decided for single pixels alone looks torn.
  const smooth = blurPlane(clear, width, SMOOTH)
  for (let pixel = 0; pixel < figure.length; pixel++)
    if (shares[pixel]) figure[pixel] += (rise(0.3, 0.7, smooth[pixel]) - figure[pixel]) * shares[pixel]
}

/** Of a place that was seen by half so much must be somebody's, or none of it is. */
const LEAST_OWN = 0.45

/** Laptops and passers-by have a few colours in common with somebody: what they leave would be scraps. */
function findStray(
  half: Float32Array,
  columns: number,
  judge: (cell: number) => [kept: number, most: number],
) {
  const stray = new Uint8Array(half.length)
  for (const piece of listPieces(columns, half.length, cell => half[cell] > 0.1)) {
    let [kept, most] = [0, 0]
    for (const cell of piece) {
      const judged = judge(cell)
      kept += judged[0]
      most += judged[1]
    }
    if (kept < most * LEAST_OWN) for (const cell of piece) stray[cell] = 1
  }
  return stray
}

/** Whether a wall is the same all over, and nobody before it has its colour. */
function checkWall(near: Float32Array, colours: Colour[], wall: Colour[]): boolean {
  const counts = { wall: [0, 0], own: [0, 0] }
  for (const [cell, value] of near.entries()) {
    if (value >= 0.01 && value <= 0.99) continue
    const count = value < 0.01 ? counts.wall : counts.own
    count[0]++
    if (distance(colours[cell], wall[cell]) < PLAIN.near) count[1]++
  }
  const [ground, own] = [counts.wall, counts.own].map(([all, like]) => like / Math.max(1, all))
  return ground > PLAIN.least && own < PLAIN.mostOwn
}

/** Where a mask is neither here nor there over a wider place than an outline. */
function findHalf(mask: Float32Array, columns: number): Float32Array {
  const half = mask.map(value => (value > 0.06 && value < 0.94 ? 1 : 0))
  const wide = blurPlane(half, columns, 2).map(value => rise(0.6, 0.8, value))
  return blurPlane(wide, columns, 1).map(value => rise(0.05, 0.4, value))
}

/** The colour of the wall around each cell. Far places count where there are no near ones. */
function spreadWall(colours: Colour[], isWall: Float32Array, columns: number): Colour[] {
  const planes = [0, 1, 2, 3].map(channel =>
    isWall.map((value, cell) => value * (channel < 3 ? colours[cell][channel] : 1)),
  )
  const sums = planes.map(plane => {
    const sum = new Float32Array(plane.length)
    for (const [radius, share] of [
      [4, 1],
      [12, 0.02],
      [40, 0.0004],
    ]) {
      const part = blurPlane(plane, columns, radius)
      for (let cell = 0; cell < sum.length; cell++) sum[cell] += part[cell] * share
    }
    return sum
  })
  return colours.map((_, cell): Colour => {
    const all = Math.max(1e-7, sums[3][cell])
    return [sums[0][cell] / all, sums[1][cell] / all, sums[2][cell] / all]
  })
}
