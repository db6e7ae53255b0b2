import type { Raster } from '../../pictures/kit/Raster'
import { readRaster, toSharp } from '../../pictures/kit/Raster'
import type { Tensor } from '../nets/Tensor'
import type { Box } from '../Seen'
import { askNet, type Net, toSquare } from './thingsNet'

export type FoundThing = Box & { score: number; kind: number }

/** The side of the square in which the net looks at a photo. */
const SIDE = 416
/** How many pixels of the square a cell of each grid stands for. */
const CELLS = [8, 16, 32]
const KINDS = 80
/** Each side of a box is said as how likely it lies so many cells away. */
const STEPS = 11
const LEAST_SCORE = 0.22
const SAME = 0.6

/** Animals, vehicles, furniture and what lies on tables, the surest first, in pixels of the photo. */
export async function findThings(photo: Raster, net: Net): Promise<FoundThing[]> {
  const scale = SIDE / Math.max(photo.width, photo.height)
  const [width, height] = [Math.round(photo.width * scale), Math.round(photo.height * scale)]
  const small = await readRaster(toSharp(photo).resize(width, height, { fit: 'fill' }))
  const grids = askNet(toSquare(small, SIDE), net)
  const found = grids.flatMap((grid, index) => readBoxes(grid, CELLS[index]))
  return dropDoubles(found).map(({ score, kind, x, y, width: across, height: down }) => {
    const [left, top] = [Math.max(0, x / scale), Math.max(0, y / scale)]
    return {
      score,
      kind,
      x: left,
      y: top,
      width: Math.min(photo.width, (x + across) / scale) - left,
      height: Math.min(photo.height, (y + down) / scale) - top,
    }
  })
}

function readBoxes({ data, width, height, channels }: Tensor, cell: number): FoundThing[] {
  const found: FoundThing[] = []
  for (let at = 0; at < width * height; at++) {
    const said = data.subarray(at * channels, (at + 1) * channels)
    let kind = 0
    for (let other = 1; other < KINDS; other++) if (said[other] > said[kind]) kind = other
    const score = 1 / (1 + Math.exp(-said[kind]))
    if (score < LEAST_SCORE) continue
    const [left, top, right, bottom] = [0, 1, 2, 3].map(side => {
      const start = KINDS + side * STEPS
      return readDistance(said.subarray(start, start + STEPS)) * cell
    })
    const [x, y] = [((at % width) + 0.5) * cell, (Math.floor(at / width) + 0.5) * cell]
    found.push({ score, kind, x: x - left, y: y - top, width: left + right, height: top + bottom })
  }
  return found
}

function readDistance(said: Float32Array): number {
  const most = Math.max(...said)
  let [sum, steps] = [0, 0]
  for (let step = 0; step < said.length; step++) {
    const weight = Math.exp(said[step] - most)
    sum += weight
    steps += weight * step
  }
  return steps / sum
}

/** Of boxes around the same thing the surest stays. */
function dropDoubles(things: FoundThing[]): FoundThing[] {
  const kept: FoundThing[] = []
  for (const thing of things.toSorted((a, b) => b.score - a.score))
    if (!kept.some(other => measureOverlap(thing, other) > SAME)) kept.push(thing)
  return kept
}

function measureOverlap(a: Box, b: Box): number {
  const width = Math.min(a.x + a.width, b.x + b.width) - Math.max(a.x, b.x)
  const height = Math.min(a.y + a.height, b.y + b.height) - Math.max(a.y, b.y)
  const common = Math.max(0, width) * Math.max(0, height)
  return common / (a.width * a.height + b.width * b.height - common)
}
