/*
 * Runs a convolutional net on a photo, with tensors that hold the channels of a pixel side by
 * side. A picture is first normalised into a square, then feelSurfaces halves it step by step down
 * to cells of 8 and 16 pixels. The full answer goes on to cells of 32 and passes what it finds
 * between the three sizes, while other code can stop at the surfaces. Layer numbers pick the
 * weights, so they have to stay with the steps they belong to.
 */
import type { Raster } from '../../pictures/kit/Raster'
import { combine, convolve, pool } from '../nets/layers'
import type { Tensor, Weights } from '../nets/Tensor'

/**
 * Weights lie under the number of their layer, biases under the same number with a plus: "17" and
 * "17+".
 */
export type Net = Record<string, Weights>

const LEAK = 0.1
/**
 * In the photo's own order of channels, before they are turned round.
 */
const MEANS = [123.675, 116.28, 103.53]
const SPREADS = [58.395, 57.12, 57.375]

/** A picture as the net for things takes it, in the upper left of a square. */
export function toSquare({ data, width, height }: Raster, side: number): Tensor {
  // The picture has to fit into the square. What it doesn't cover stays 0, which after normalising
  // is the same as the mean colour.
  const square = new Float32Array(side * side * 3)
  for (let y = 0; y < height; y++) {
    for (let x = 0; x < width; x++) {
      for (let channel = 0; channel < 3; channel++) {
        const value = data[(y * width + x) * 3 + channel]
        // The net takes blue first.
        square[(y * side + x) * 3 + 2 - channel] = (value - MEANS[channel]) / SPREADS[channel]
      }
    }
  }
  return { data: square, height: side, width: side, channels: 3 }
}

/** What the net says of cells of three sizes. */
export function askNet(photo: Tensor, net: Net): Tensor[] {
  // Layers 0 to 16 are used up by feelSurfaces, so this goes on from 17.
  const { look, lookTwice, halve } = openLayers(net)
  const { fine, middle } = feelSurfaces(photo, net)
  const fourth = halve(middle, 17)
  const coarse = join(look(lookTwice(lookTwice(lookTwice(fourth, 18), 20), 22), 24), fourth)
  const far = look(coarse, 27, 1)
  const half = add(look(middle, 26, 1), far)
  const near = add(look(fine, 25, 1), half)
  // What the finer cells found goes back to the coarser ones: near is brought to the size of half
  // here, and the result to that of far below.
  const lowHalf = add(half, near)
  const grids = [near, lowHalf, add(far, lowHalf)]
  // Each size has two layers of its own: 28 and 29, 30 and 31, 32 and 33.
  return grids.map((grid, index) => look(look(grid, 28 + index * 2), 29 + index * 2, 1))
}

/** What the net makes of surfaces and edges before it names anything, in cells of 8 and of 16 pixels. */
export function feelSurfaces(photo: Tensor, net: Net): { fine: Tensor; middle: Tensor } {
  const { look, lookTwice, halve } = openLayers(net)
  // Negative infinity can't win a maximum, so the added border never shows in the pooled values,
  // as a 0 could.
  const start = pool(frame(halve(photo, 0), Number.NEGATIVE_INFINITY), { side: 3, stride: 2 })
  const first = look(start, 1)
  const second = halve(join(look(lookTwice(first, 2), 4), first), 5)
  const fine = join(look(lookTwice(lookTwice(second, 6), 8), 10), second)
  const third = halve(fine, 11)
  const middle = join(look(lookTwice(lookTwice(third, 12), 14), 16), third)
  return { fine, middle }
}

function openLayers(net: Net) {
  const look = (input: Tensor, layer: number, slope = LEAK) =>
    convolve(input, net[layer], { bias: net[`${layer}+`], slope })
  // The border comes from frame, at the top and left only, so the convolution must not pad again.
  const halve = (input: Tensor, layer: number) =>
    convolve(frame(input, 0), net[layer], {
      bias: net[`${layer}+`],
      slope: LEAK,
      stride: 2,
      isPadded: false,
    })
  // Keeps the first result behind the second, so later layers get both. It uses up two layer
  // numbers.
  const lookTwice = (input: Tensor, layer: number) => {
    const first = look(input, layer)
    return join(look(first, layer + 1), first)
  }
  return { look, lookTwice, halve }
}

/** The net was taught with a row and a column more at the start. */
function frame({ data, height, width, channels }: Tensor, value: number): Tensor {
  // A 4 by 4 input becomes 5 by 5, and its first pixel moves to column 1 of row 1.
  const row = (width + 1) * channels
  const result = new Float32Array((height + 1) * row).fill(value)
  for (let y = 0; y < height; y++)
    result.set(data.subarray(y * width * channels, (y + 1) * width * channels), (y + 1) * row + channels)
  return { data: result, height: height + 1, width: width + 1, channels }
}

/** The channels of both, one after the other. */
export function join(first: Tensor, second: Tensor): Tensor {
  // Both need the same width and height. Their order matters, too, since the weights of the next
  // layer go by channel.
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
 * The result has the size of the first, so swapping the two changes the grid.
 */
const add = (first: Tensor, second: Tensor) => combine(first, stretch(second, first), false)

/** Another size, with the corners where they were. */
export function stretch({ data, height, width, channels }: Tensor, to: Tensor): Tensor {
  const result = new Float32Array(to.height * to.width * channels)
  for (let y = 0, at = 0; y < to.height; y++) {
    const fromY = (y * (height - 1)) / (to.height - 1)
    const top = Math.floor(fromY)
    // From 20 rows to 40, row 39 comes from exactly 19: there is no row 20, so the last one stands
    // in for it. Row 20 comes from 9.74, a mix of rows 9 and 10.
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
