/*
 * Computes the layers of the nets on flat arrays, in which the channels of a pixel lie side by
 * side and pixels follow row by row. Both convolutions let listPlaces work out which runs of
 * pixels meet which filter weight, feed these runs to openSums and read the sums once all are
 * added. The other layers loop over the values themselves and write into new arrays, so a result
 * can be used again beside its input, as addUp in markFace.ts does.
 */
import { openSums } from './openSums'
import type { Tensor, Weights } from './Tensor'

type Options = {
  stride?: number
  isPadded?: boolean
  bias?: Weights
  /** What remains of values below 0; all of them, if nothing is said. */
  slope?: number
}

/** Padded layers keep the size (or halve it evenly); others shrink by what the filter doesn't reach. */
function measure(size: number, filter: number, stride: number, isPadded: boolean) {
  // Only places where the whole filter fits count: size 7, filter 7 and stride 2 give floor(0 / 2)
  // + 1 = 1.
  if (!isPadded) return { length: Math.floor((size - filter) / stride) + 1, padding: 0 }
  const length = Math.ceil(size / stride)
  // This is the padding before the first pixel; an odd total leaves the larger half at the end.
  // Size 112, filter 3 and stride 2 give length 56 and a total of 110 + 3 - 112 = 1, so 0 in
  // front.
  return { length, padding: Math.max(0, (length - 1) * stride + filter - size) >> 1 }
}

export function convolve(
  photo: Tensor,
  { data: weights, shape: [filterHeight, filterWidth, channels, count] }: Weights,
  { bias, slope = 1, ...options }: Options = {},
): Tensor {
  const places = listPlaces(photo, [filterHeight, filterWidth], options)
  const sums = openSums({ data: photo.data, weights, count, pixels: places.height * places.width, bias })
  // Weights are sorted by place, then input channel, then filter, so those of one place start at
  // place * channels * count.
  places.visit((place, from, step, to, pixels) =>
    sums.add(from, step, channels, place * channels * count, to, pixels),
  )
  const data = sums.read()
  // A slope of 0 drops negative values, 0.1 would turn -2 into -0.2, and the default of 1 skips
  // the loop.
  if (slope < 1) for (let at = 0; at < data.length; at++) if (data[at] < 0) data[at] *= slope
  return { data, height: places.height, width: places.width, channels: count }
}

/** Every channel has a filter of its own. */
export function convolveEach(
  photo: Tensor,
  { data: weights, shape: [filterHeight, filterWidth, channels] }: Weights,
  options: Pick<Options, 'stride'> = {},
): Tensor {
  // The channel count comes from the weights and has to match the photo's, since it also sets the
  // size of the result.
  const places = listPlaces(photo, [filterHeight, filterWidth], options)
  const sums = openSums({ data: photo.data, weights, count: channels, pixels: places.height * places.width })
  places.visit((place, from, step, to, pixels) => sums.addEach(from, step, place * channels, to, pixels))
  return { data: sums.read(), height: places.height, width: places.width, channels }
}

/** For each place of a filter, row by row, the pixels that it reaches and those that they count for. */
function listPlaces(
  { height, width, channels }: Tensor,
  [filterHeight, filterWidth]: number[],
  { stride = 1, isPadded = true }: Pick<Options, 'stride' | 'isPadded'>,
) {
  const rows = measure(height, filterHeight, stride, isPadded)
  const columns = measure(width, filterWidth, stride, isPadded)
  type Visit = (place: number, from: number, step: number, to: number, pixels: number) => void
  return {
    height: rows.length,
    width: columns.length,
    // Goes through whole runs instead of single pixels: for one output row and one filter place,
    // the inputs lie `step` numbers apart and the outputs follow each other.
    visit(add: Visit) {
      for (let y = 0; y < rows.length; y++) {
        for (let place = 0; place < filterHeight * filterWidth; place++) {
          const row = y * stride + Math.floor(place / filterWidth) - rows.padding
          // Rows in the padding add nothing, which is the same as if they held zeros.
          if (row < 0 || row >= height) continue
          const right = (place % filterWidth) - columns.padding
          // The first and last output columns whose input column, x * stride + right, lies inside
          // the photo. With width 8, filter 5 and stride 2 there are 4 columns and a padding of 1;
          // for right = 3 the run goes from 0 to 2 and reads columns 3, 5 and 7.
          const first = Math.max(0, Math.ceil(-right / stride))
          const last = Math.min(columns.length - 1, Math.floor((width - 1 - right) / stride))
          const from = (row * width + first * stride + right) * channels
          // In a narrow photo a filter place may miss every column, and then the run is empty.
          if (last >= first) add(place, from, stride * channels, y * columns.length + first, last - first + 1)
        }
      }
    },
  }
}

type Pool = { side: number; stride: number; isPadded?: boolean; isMean?: boolean }

/** The largest value, or the mean, of every square. */
export function pool(
  { data, height, width, channels }: Tensor,
  { side, stride, isPadded = false, isMean = false }: Pool,
): Tensor {
  const rows = measure(height, side, stride, isPadded)
  const columns = measure(width, side, stride, isPadded)
  // The largest value starts at minus infinity, so that squares with only negative values keep
  // their own maximum instead of 0.
  const result = new Float32Array(rows.length * columns.length * channels).fill(
    isMean ? 0 : Number.NEGATIVE_INFINITY,
  )
  for (let y = 0, to = 0; y < rows.length; y++) {
    for (let x = 0; x < columns.length; x++, to += channels) {
      const top = Math.max(0, y * stride - rows.padding)
      const bottom = Math.min(height, y * stride - rows.padding + side)
      const left = Math.max(0, x * stride - columns.padding)
      const right = Math.min(width, x * stride - columns.padding + side)
      // Squares are cut off at the borders, and the mean is taken over the pixels that are left,
      // so padding doesn't pull it towards 0.
      const share = 1 / ((bottom - top) * (right - left))
      for (let row = top; row < bottom; row++) {
        for (let column = left; column < right; column++) {
          const from = (row * width + column) * channels
          for (let channel = 0; channel < channels; channel++) {
            const value = data[from + channel]
            if (isMean) result[to + channel] += value * share
            else if (value > result[to + channel]) result[to + channel] = value
          }
        }
      }
    }
  }
  return { data: result, height: rows.length, width: columns.length, channels }
}

/** Doubles a picture with learned filters of two by two pixels. */
export function unfold({ data, height, width, channels }: Tensor, { data: weights, shape }: Weights): Tensor {
  // The third size is the number of output channels; the input channels come last, the other way
  // round than in convolve.
  const [, , count] = shape
  const result = new Float32Array(height * width * 4 * count)
  for (let y = 0; y < height * 2; y++) {
    for (let x = 0; x < width * 2; x++) {
      const from = ((y >> 1) * width + (x >> 1)) * channels
      for (let index = 0; index < count; index++) {
        // Each output pixel depends on one input pixel, and whether its row and column are odd
        // picks one of four sets of weights: an odd row and an even column take set 2.
        const weight = (((y & 1) * 2 + (x & 1)) * count + index) * channels
        let sum = 0
        for (let channel = 0; channel < channels; channel++)
          sum += data[from + channel] * weights[weight + channel]
        result[(y * width * 2 + x) * count + index] = sum
      }
    }
  }
  return { data: result, height: height * 2, width: width * 2, channels: count }
}

/**
 * Doubles a picture without weights, by blending the four nearest pixels.
 */
export function double({ data, height, width, channels }: Tensor): Tensor {
  const result = new Float32Array(height * width * 4 * channels)
  for (let y = 0, to = 0; y < height * 2; y++) {
    // Pixel centres are matched: output row 3 lies at 1.25, so it takes three quarters of row 1
    // and a quarter of row 2. Row 0 would lie at -0.25 and is held at 0.
    const fromY = Math.max(0, y / 2 - 0.25)
    const top = Math.floor(fromY)
    // Past the last row there is none to blend with, so the last one is used twice.
    const bottom = Math.min(height - 1, top + 1)
    for (let x = 0; x < width * 2; x++, to += channels) {
      const fromX = Math.max(0, x / 2 - 0.25)
      const left = Math.floor(fromX)
      const right = Math.min(width - 1, left + 1)
      for (let channel = 0; channel < channels; channel++) {
        const at = (row: number, column: number) => data[(row * width + column) * channels + channel]
        const upper = at(top, left) + (at(top, right) - at(top, left)) * (fromX - left)
        const lower = at(bottom, left) + (at(bottom, right) - at(bottom, left)) * (fromX - left)
        result[to + channel] = upper + (lower - upper) * (fromY - top)
      }
    }
  }
  return { data: result, height: height * 2, width: width * 2, channels }
}

/** Adds or multiplies two layers; the smaller one is repeated, as a value for each channel. */
export function combine(first: Tensor, second: Tensor, isProduct: boolean): Tensor {
  // The order of the arguments doesn't matter; with equal lengths the loop below runs once, value
  // by value.
  const [large, small] = first.data.length < second.data.length ? [second, first] : [first, second]
  const data = large.data.slice()
  // A small layer of one pixel has one value per channel, so each step of the loop covers one
  // pixel of the large one. Its length must divide that of the large layer.
  const period = small.data.length
  for (let start = 0; start < data.length; start += period) {
    if (isProduct) for (let at = 0; at < period; at++) data[start + at] *= small.data[at]
    else for (let at = 0; at < period; at++) data[start + at] += small.data[at]
  }
  return { ...large, data }
}

/** Nothing stays below 0, or above `most`. */
export function clip(tensor: Tensor, most = Number.POSITIVE_INFINITY): Tensor {
  // Works on a copy, because the caller may still need the unclipped values.
  const data = tensor.data.slice()
  for (let at = 0; at < data.length; at++) data[at] = Math.min(most, Math.max(0, data[at]))
  return { ...tensor, data }
}
