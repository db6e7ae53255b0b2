import type { Tensor, Weights } from './Tensor'

type Activate = (value: number) => number
type Options = { stride?: number; isPadded?: boolean; bias?: Weights; activate?: Activate }

/** Padded layers keep the size (or halve it evenly); others shrink by what the filter doesn't reach. */
function measure(size: number, filter: number, stride: number, isPadded: boolean) {
  if (!isPadded) return { length: Math.floor((size - filter) / stride) + 1, padding: 0 }
  const length = Math.ceil(size / stride)
  return { length, padding: Math.max(0, (length - 1) * stride + filter - size) >> 1 }
}

export function convolve(
  { data, height, width, channels }: Tensor,
  { data: weights, shape: [filterHeight, filterWidth, , count] }: Weights,
  { stride = 1, isPadded = true, bias, activate }: Options = {},
): Tensor {
  const rows = measure(height, filterHeight, stride, isPadded)
  const columns = measure(width, filterWidth, stride, isPadded)
  const result = new Float32Array(rows.length * columns.length * count)
  const sums = new Float32Array(count)
  for (let y = 0, to = 0; y < rows.length; y++) {
    for (let x = 0; x < columns.length; x++, to += count) {
      if (bias) sums.set(bias.data)
      else sums.fill(0)
      for (let down = 0; down < filterHeight; down++) {
        const row = y * stride + down - rows.padding
        if (row < 0 || row >= height) continue
        for (let right = 0; right < filterWidth; right++) {
          const column = x * stride + right - columns.padding
          if (column < 0 || column >= width) continue
          const from = (row * width + column) * channels
          addProducts(sums, data, from, channels, weights, (down * filterWidth + right) * channels * count)
        }
      }
      for (let index = 0; index < count; index++)
        result[to + index] = activate ? activate(sums[index]) : sums[index]
    }
  }
  return { data: result, height: rows.length, width: columns.length, channels: count }
}

/** The innermost loop of all nets. Four channels at a time take half as long as one. */
function addProducts(
  sums: Float32Array,
  data: Float32Array,
  start: number,
  channels: number,
  weights: Float32Array,
  firstWeight: number,
) {
  const count = sums.length
  const end = start + channels
  let from = start
  let first = firstWeight
  for (; from + 3 < end; from += 4, first += 4 * count) {
    const [a, b, c, d] = [data[from], data[from + 1], data[from + 2], data[from + 3]]
    const second = first + count
    const third = second + count
    const fourth = third + count
    for (let index = 0; index < count; index++) {
      sums[index] +=
        a * weights[first + index] +
        b * weights[second + index] +
        c * weights[third + index] +
        d * weights[fourth + index]
    }
  }
  for (; from < end; from++, first += count) {
    const value = data[from]
    for (let index = 0; index < count; index++) sums[index] += value * weights[first + index]
  }
}

/** Every channel has a filter of its own. */
export function convolveEach(
  { data, height, width, channels }: Tensor,
  { data: weights, shape: [filterHeight, filterWidth] }: Weights,
  { stride = 1 }: Options = {},
): Tensor {
  const rows = measure(height, filterHeight, stride, true)
  const columns = measure(width, filterWidth, stride, true)
  const result = new Float32Array(rows.length * columns.length * channels)
  for (let y = 0, to = 0; y < rows.length; y++) {
    for (let x = 0; x < columns.length; x++, to += channels) {
      for (let down = 0; down < filterHeight; down++) {
        const row = y * stride + down - rows.padding
        if (row < 0 || row >= height) continue
        for (let right = 0; right < filterWidth; right++) {
          const column = x * stride + right - columns.padding
          if (column < 0 || column >= width) continue
          const from = (row * width + column) * channels
          const weight = (down * filterWidth + right) * channels
          for (let channel = 0; channel < channels; channel++)
            result[to + channel] += data[from + channel] * weights[weight + channel]
        }
      }
    }
  }
  return { data: result, height: rows.length, width: columns.length, channels }
}

type Pool = { side: number; stride: number; isPadded?: boolean; isMean?: boolean }

/** The largest value, or the mean, of every square. */
export function pool(
  { data, height, width, channels }: Tensor,
  { side, stride, isPadded = false, isMean = false }: Pool,
): Tensor {
  const rows = measure(height, side, stride, isPadded)
  const columns = measure(width, side, stride, isPadded)
  const result = new Float32Array(rows.length * columns.length * channels).fill(
    isMean ? 0 : Number.NEGATIVE_INFINITY,
  )
  for (let y = 0, to = 0; y < rows.length; y++) {
    for (let x = 0; x < columns.length; x++, to += channels) {
      const top = Math.max(0, y * stride - rows.padding)
      const bottom = Math.min(height, y * stride - rows.padding + side)
      const left = Math.max(0, x * stride - columns.padding)
      const right = Math.min(width, x * stride - columns.padding + side)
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
  const [, , count] = shape
  const result = new Float32Array(height * width * 4 * count)
  for (let y = 0; y < height * 2; y++) {
    for (let x = 0; x < width * 2; x++) {
      const from = ((y >> 1) * width + (x >> 1)) * channels
      for (let index = 0; index < count; index++) {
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

export function double({ data, height, width, channels }: Tensor): Tensor {
  const result = new Float32Array(height * width * 4 * channels)
  for (let y = 0, to = 0; y < height * 2; y++) {
    const fromY = Math.max(0, y / 2 - 0.25)
    const top = Math.floor(fromY)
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
export function combine(first: Tensor, second: Tensor, change: (a: number, b: number) => number): Tensor {
  const [large, small] = first.data.length < second.data.length ? [second, first] : [first, second]
  const result = new Float32Array(large.data.length)
  const period = small.data.length
  for (let index = 0, at = 0; index < result.length; index++) {
    result[index] = change(large.data[index], small.data[at])
    if (++at === period) at = 0
  }
  return { ...large, data: result }
}

export function mapValues(tensor: Tensor, change: Activate): Tensor {
  return { ...tensor, data: tensor.data.map(change) }
}
