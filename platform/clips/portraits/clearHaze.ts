import type { Raster } from '../../pictures/kit/Raster'
import { blurPlane } from '../../sight/plane/blurPlane'
import { stretchRows } from '../../sight/plane/resizePlane'
import type { Photo } from '../../sight/Seen'

/** So much of somebody is darker than what counts as their black, and how dark that is in another place. */
const [DARKEST, BLACK] = [0.02, 14]
/** From there on the sun shone into the lens. It does so from one side: places differ by up to so many times the least of it. */
const [HAZY, FLARE] = [38, 2.3]
/** It is looked for in squares of so many pixels, and in their neighbours. */
const [CELL, AROUND] = [24, 2]

/** Sun and mist before a lens lie on everything, in their colour: they stay where the photo was taken. */
export function clearHaze({ raster, seen }: Photo): Raster {
  const { data, width, height } = raster
  const least = findBlack(data, seen.figure)
  if (!least.some(value => value > BLACK)) return raster
  const isFlare = Math.max(...least) > HAZY
  const grid = { width: Math.ceil(width / CELL) + 1, height: Math.ceil(height / CELL) + 1 }
  const hazes = least.map((value, channel) =>
    isFlare
      ? findFlare({ raster, seen }, channel, value, grid)
      : new Float32Array(grid.width * grid.height).fill(value),
  )
  const [readRow, rows] = [stretchRows(grid, raster), hazes.map(() => new Float32Array(width))]
  const result = new Uint8Array(data.length)
  for (let y = 0, at = 0; y < height; y++) {
    for (const [channel, haze] of hazes.entries()) readRow(haze, y, rows[channel])
    for (let x = 0; x < width; x++)
      for (let channel = 0; channel < 3; channel++, at++) {
        const haze = Math.max(0, rows[channel][x] - BLACK)
        result[at] = (Math.max(0, data[at] - haze) * 255) / (255 - haze)
      }
  }
  return { ...raster, data: result }
}

/** The darkest red, green and blue of somebody. */
function findBlack(data: Uint8Array, figure: Float32Array): number[] {
  const counts = [0, 1, 2].map(() => new Uint32Array(256))
  let total = 0
  for (const [pixel, cover] of figure.entries()) {
    if (cover < 0.9) continue
    total++
    for (const [channel, count] of counts.entries()) count[data[pixel * 3 + channel]]++
  }
  return counts.map(count => {
    let [value, sum] = [0, 0]
    while (value < 84 && sum + count[value] < total * DARKEST) sum += count[value++]
    return value
  })
}

type Grid = { width: number; height: number }

/** What even the darkest places of a neighbourhood have is light from elsewhere. */
function findFlare({ raster, seen }: Photo, channel: number, least: number, grid: Grid): Float32Array {
  const { data, width } = raster
  const cells = new Float32Array(grid.width * grid.height).fill(255)
  for (const [pixel, cover] of seen.figure.entries()) {
    if (cover < 0.9) continue
    const [x, y] = [pixel % width, Math.floor(pixel / width)]
    const cell = Math.floor(y / CELL) * grid.width + Math.floor(x / CELL)
    cells[cell] = Math.min(cells[cell], data[pixel * 3 + channel])
  }
  const lowest = cells.map((_, cell) => {
    let value = least * FLARE
    const [column, row] = [cell % grid.width, Math.floor(cell / grid.width)]
    for (let y = Math.max(0, row - AROUND); y <= Math.min(grid.height - 1, row + AROUND); y++)
      for (let x = Math.max(0, column - AROUND); x <= Math.min(grid.width - 1, column + AROUND); x++)
        value = Math.min(value, cells[y * grid.width + x])
    return value
  })
  return blurPlane(lowest, grid.width, AROUND)
}
