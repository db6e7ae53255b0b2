import { channelsOf } from '../pictures/kit/colours'
import type { Raster } from '../pictures/kit/Raster'
import { measureSpot } from './judgeFineness'
import { flood } from './pieces'
import { blurPlane } from './plane/blurPlane'
import { rise } from './plane/rise'
import type { Face } from './Seen'

const CELL = 4
/** How far from an outline the wall may show through hair, in heights of the face. */
const REACH = 0.22
/** Below so little of the wall nearby, a place lies within the head. */
const LEAST_WALL = 0.015
/** Further down there are clothes; the chin is at 1. */
const LOWEST = 1.75

/**
 * Between loose locks one sees the wall behind somebody. Where that is plain and unlike the hair, it leaves the figure:
 * otherwise it would go along into every other picture as a coloured rim.
 */
export function freeHair({ data, width, height }: Raster, figure: Float32Array, faces: Face[]) {
  const [columns, rows] = [Math.ceil(width / CELL), Math.ceil(height / CELL)]
  for (const { points, ...face } of faces) {
    const { x, y, across, down } = measureSpot(points.slice(0, 27))
    const radius = Math.max(2, Math.round((down * 2 * REACH) / CELL))
    const inside = new Float32Array(columns * rows)
    for (let cell = 0; cell < inside.length; cell++)
      inside[cell] = figure[placeOf(cell, columns, width, height)]
    const near = blurPlane(inside, columns, 1)
    const spread = (weights: Float32Array) => {
      const sum = blurPlane(weights, columns, radius)
      const mean = (read: (at: number) => number) => {
        const values = weights.map((weight, cell) =>
          weight ? weight * read(placeOf(cell, columns, width, height) * 3) : 0,
        )
        return blurPlane(values, columns, radius).map((value, cell) => value / Math.max(1e-4, sum[cell]))
      }
      const square = (at: number) => data[at] ** 2 + data[at + 1] ** 2 + data[at + 2] ** 2
      return { sum, colours: [0, 1, 2].map(channel => mean(at => data[at + channel])), square: mean(square) }
    }
    const wall = spread(near.map(value => (value < 0.02 ? 1 : 0)))
    const head = spread(near.map(value => (value > 0.98 ? 1 : 0)))
    const box = {
      left: Math.max(0, Math.round(x - across * 3.4)),
      top: Math.max(0, Math.round(y - down * 3.2)),
      right: Math.min(width, Math.round(x + across * 3.4)),
      bottom: Math.min(height, Math.round(y + down * LOWEST)),
    }
    const [wide, tall] = [box.right - box.left, box.bottom - box.top]
    const hair = channelsOf(face.hair)
    const others = [face.skin, face.clothes].map(channelsOf)
    const covers = new Float32Array(Math.max(0, wide * tall)).fill(1)
    const starts: number[] = []
    for (let at = 0; at < covers.length; at++) {
      const [column, row] = [box.left + (at % wide), box.top + Math.floor(at / wide)]
      const pixel = row * width + column
      if (figure[pixel] < 0.02) {
        covers[at] = 0
        if (column % CELL === 0 && row % CELL === 0) starts.push(at)
        continue
      }
      const cell = Math.floor(row / CELL) * columns + Math.floor(column / CELL)
      if (wall.sum[cell] < LEAST_WALL || head.sum[cell] < LEAST_WALL) continue
      // A forehead may be like the wall.
      const isFace = Math.hypot((column - x) / across, (row - y) / (row < y ? down * 1.5 : down)) < 1
      if (isFace) continue
      let [apart, along, away, mean, unlike] = [0, 0, 0, 0, 0]
      for (let channel = 0; channel < 3; channel++) {
        const ground = wall.colours[channel][cell]
        const [here, other] = [data[pixel * 3 + channel] - ground, head.colours[channel][cell] - ground]
        apart += other * other
        along += here * other
        away += here * here
        mean += ground * ground
        unlike += (hair[channel] - ground) ** 2
      }
      // Arms and shoulders are no hair, whatever they have in common with the wall.
      const isOther = (row > y + down * 0.9 ? others : others.slice(0, 1)).some(
        other =>
          other.reduce((sum, value, channel) => sum + (data[pixel * 3 + channel] - value) ** 2, 0) < away,
      )
      if (isOther) continue
      const unrest = Math.sqrt(Math.max(0, wall.square[cell] - mean))
      const trust =
        rise(1.6, 3.2, Math.sqrt(apart) / (unrest + 14)) *
        rise(60, 100, Math.sqrt(unlike)) *
        rise(LOWEST, LOWEST - 0.3, (row - y) / down)
      const cover = Math.max(rise(0.12, 0.72, along / apart), rise(0.7, 1.1, Math.sqrt(away / apart)))
      covers[at] = 1 - trust * (1 - cover)
    }
    // What is like the wall without touching it is a label, an earring or an ear.
    const open = flood(starts, wide, covers.length, at => covers[at] < 0.8)
    for (let at = 0; at < covers.length; at++)
      if (open[at]) figure[(box.top + Math.floor(at / wide)) * width + box.left + (at % wide)] *= covers[at]
  }
}

/** The pixel in the middle of a cell. */
function placeOf(cell: number, columns: number, width: number, height: number): number {
  const x = Math.min(width - 1, (cell % columns) * CELL + CELL / 2)
  return Math.min(height - 1, Math.floor(cell / columns) * CELL + CELL / 2) * width + x
}
