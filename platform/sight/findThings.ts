/*
 * Finds things of 80 kinds in a photo with a convolutional net and gives back their boxes in photo
 * pixels. The photo is shrunk into a square and normalised, and the net answers with three grids,
 * from fine to coarse. Each cell that is sure enough yields one box in pixels of the square. Boxes
 * from the three grids are then thinned out together, as a thing may show up in several of them,
 * and only the survivors are scaled back and cut to the photo.
 */
import type { Raster } from '../pictures/kit/Raster'
import { readRaster, toSharp } from '../pictures/kit/Raster'
import { combine, convolve, pool } from './nets/layers'
import type { Tensor, Weights } from './nets/Tensor'
import type { Box } from './Seen'

/**
 * The box is in pixels of the square until findThings scales it back; kind is an index from 0 to
 * 79, score a likelihood from 0 to 1.
 */
export type FoundThing = Box & { score: number; kind: number }

type Net = Record<string, Weights>

/** The side of the square in which the net looks at a photo. */
const SIDE = 416
const LEAK = 0.1
/**
 * In the order red, green, blue: they are picked by the photo's channel, before blue and red
 * change places.
 */
const MEANS = [123.675, 116.28, 103.53]
const SPREADS = [58.395, 57.12, 57.375]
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
  const { data } = await readRaster(toSharp(photo).resize(width, height, { fit: 'fill' }))
  // The photo lies in the upper left and what it does not fill stays 0, the same as the mean
  // colour. Boxes therefore need no shift later, only a division by the scale.
  const square = new Float32Array(SIDE * SIDE * 3)
  for (let y = 0; y < height; y++) {
    for (let x = 0; x < width; x++) {
      for (let channel = 0; channel < 3; channel++) {
        const value = data[(y * width + x) * 3 + channel]
        // The net takes blue first.
        square[(y * SIDE + x) * 3 + 2 - channel] = (value - MEANS[channel]) / SPREADS[channel]
      }
    }
  }
  const grids = askNet({ data: square, height: SIDE, width: SIDE, channels: 3 }, net)
  const found = grids.flatMap((grid, index) => readBoxes(grid, CELLS[index]))
  // The size is measured from the corner after cutting, so the right and lower edges stay put. At
  // a scale of 1/3, an x of -4 with 40 across becomes 0 with a width of 108.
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

/** What the net says of cells of three sizes. */
function askNet(photo: Tensor, net: Net): Tensor[] {
  // The weights of a layer lie under its number, its bias under the number with a plus. A slope of
  // 1 leaves negative values as they are.
  const look = (input: Tensor, layer: number, slope = LEAK) =>
    convolve(input, net[layer], { bias: net[`${layer}+`], slope })
  const halve = (input: Tensor, layer: number) =>
    convolve(frame(input, 0), net[layer], {
      bias: net[`${layer}+`],
      slope: LEAK,
      stride: 2,
      isPadded: false,
    })
  // Uses up two layers, the given one and the next, so callers count on by two. The newer channels
  // come first, and the weights of the following layer depend on that order.
  const lookTwice = (input: Tensor, layer: number) => {
    const first = look(input, layer)
    return join(look(first, layer + 1), first)
  }
  // Padding with minus infinity can never be the largest value in a pool, while 0 could beat the
  // negative values at the border.
  const start = pool(frame(halve(photo, 0), Number.NEGATIVE_INFINITY), { side: 3, stride: 2 })
  const first = look(start, 1)
  const second = halve(join(look(lookTwice(first, 2), 4), first), 5)
  const fine = join(look(lookTwice(lookTwice(second, 6), 8), 10), second)
  const third = halve(fine, 11)
  const middle = join(look(lookTwice(lookTwice(third, 12), 14), 16), third)
  const fourth = halve(middle, 17)
  const coarse = join(look(lookTwice(lookTwice(lookTwice(fourth, 18), 20), 22), 24), fourth)
  // What the coarse grid knows flows to the finer ones and then back, so each of the three results
  // draws on all sizes. The grids are 52, 26 and 13 cells wide, in the order of CELLS.
  const far = look(coarse, 27, 1)
  const half = add(look(middle, 26, 1), far)
  const near = add(look(fine, 25, 1), half)
  const lowHalf = add(half, near)
  const grids = [near, lowHalf, add(far, lowHalf)]
  return grids.map((grid, index) => look(look(grid, 28 + index * 2), 29 + index * 2, 1))
}

/** The net was taught with a row and a column more at the start. */
function frame({ data, height, width, channels }: Tensor, value: number): Tensor {
  const row = (width + 1) * channels
  const result = new Float32Array((height + 1) * row).fill(value)
  for (let y = 0; y < height; y++)
    result.set(data.subarray(y * width * channels, (y + 1) * width * channels), (y + 1) * row + channels)
  return { data: result, height: height + 1, width: width + 1, channels }
}

/** The channels of both, one after the other. */
function join(first: Tensor, second: Tensor): Tensor {
  const channels = first.channels + second.channels
  const data = new Float32Array(first.width * first.height * channels)
  for (let pixel = 0; pixel < first.width * first.height; pixel++) {
    data.set(first.data.subarray(pixel * first.channels, (pixel + 1) * first.channels), pixel * channels)
    data.set(
      second.data.subarray(pixel * second.channels, (pixel + 1) * second.channels),
      pixel * channels + first.channels,
    )
  }
  return { ...first, data, channels }
}

/**
 * The result takes the size of the first, so the two cannot change places.
 */
const add = (first: Tensor, second: Tensor) => combine(first, stretch(second, first), false)

/** Another size, with the corners where they were. */
function stretch({ data, height, width, channels }: Tensor, to: Tensor): Tensor {
  const result = new Float32Array(to.height * to.width * channels)
  for (let y = 0, at = 0; y < to.height; y++) {
    // From 13 rows to 26, row 25 reads exactly row 12, and row 10 reads 4.8, a blend of rows 4 and
    // 5. The target needs at least two rows and columns, as its last index is the divisor.
    const fromY = (y * (height - 1)) / (to.height - 1)
    const top = Math.floor(fromY)
    const bottom = Math.min(height - 1, top + 1)
    for (let x = 0; x < to.width; x++) {
      const fromX = (x * (width - 1)) / (to.width - 1)
      const left = Math.floor(fromX)
      const right = Math.min(width - 1, left + 1)
      const [across, down] = [fromX - left, fromY - top]
      const corners = [top * width + left, top * width + right, bottom * width + left, bottom * width + right]
      const [a, b, c, d] = corners.map(corner => corner * channels)
      for (let channel = 0; channel < channels; channel++, at++) {
        const upper = data[a + channel] + (data[b + channel] - data[a + channel]) * across
        const lower = data[c + channel] + (data[d + channel] - data[c + channel]) * across
        result[at] = upper + (lower - upper) * down
      }
    }
  }
  return { data: result, height: to.height, width: to.width, channels }
}

function readBoxes({ data, width, height, channels }: Tensor, cell: number): FoundThing[] {
  const found: FoundThing[] = []
  for (let at = 0; at < width * height; at++) {
    const said = data.subarray(at * channels, (at + 1) * channels)
    let kind = 0
    for (let other = 1; other < KINDS; other++) if (said[other] > said[kind]) kind = other
    const score = 1 / (1 + Math.exp(-said[kind]))
    if (score < LEAST_SCORE) continue
    // The four sides follow the kinds, 11 values each. A side reaches 10 cells at most, so 80
    // pixels in the finest grid and 320 in the coarsest.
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
  // Taking off the largest value keeps the exponentials from overflowing and leaves the mean
  // unchanged. If steps 2 and 3 are equally likely and the others hardly at all, the distance is
  // about 2.5 cells.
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
  // Kinds are not compared, so a surer box also drops one of another kind. Of two boxes 10 by 10,
  // a shift of 2 shares 80 of 120 and drops one; a shift of 3 shares 70 of 130 and keeps both.
  const kept: FoundThing[] = []
  for (const thing of things.toSorted((a, b) => b.score - a.score))
    if (!kept.some(other => measureOverlap(thing, other) > SAME)) kept.push(thing)
  return kept
}

function measureOverlap(a: Box, b: Box): number {
  const width = Math.min(a.x + a.width, b.x + b.width) - Math.max(a.x, b.x)
  const height = Math.min(a.y + a.height, b.y + b.height) - Math.max(a.y, b.y)
  // Each side is held at 0 by itself, since two negative ones would multiply to a common area for
  // boxes that lie apart.
  const common = Math.max(0, width) * Math.max(0, height)
  return common / (a.width * a.height + b.width * b.height - common)
}
