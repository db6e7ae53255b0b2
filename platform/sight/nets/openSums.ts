import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { folders } from '../folders'
import type { Weights } from './Tensor'

type Layer = { data: Float32Array; weights: Float32Array; count: number; pixels: number; bias?: Weights }
type Products = {
  memory: WebAssembly.Memory
  add: (
    from: number,
    step: number,
    run: number,
    weights: number,
    to: number,
    size: number,
    pixels: number,
  ) => void
  addEach: (from: number, step: number, weights: number, to: number, size: number, pixels: number) => void
}

const PAGE = 65_536
const BYTES = 4
/** So many values are summed up at once. */
const GROUP = 4
let products: Products | undefined

/**
 * Room in which a layer's sums grow: for each pixel `count` of them, which begin with the bias. The processor adds four
 * at a time, in a sixth of the time that a loop written here takes.
 */
export function openSums({ data, weights, count, pixels, bias }: Layer) {
  products ??= new WebAssembly.Instance(
    new WebAssembly.Module(readFileSync(join(folders.nets, 'products.wasm'))),
  ).exports as Products
  const { memory, add, addEach } = products
  const size = Math.ceil(count / GROUP) * GROUP
  const firstWeight = Math.ceil(data.length / GROUP) * GROUP
  const firstSum = firstWeight + (weights.length / count) * size
  const missing = (firstSum + pixels * size) * BYTES - memory.buffer.byteLength
  if (missing > 0) memory.grow(Math.ceil(missing / PAGE))
  const room = new Float32Array(memory.buffer)
  room.set(data)
  if (size === count) room.set(weights, firstWeight)
  else
    for (let from = 0, to = firstWeight; from < weights.length; from += count, to += size)
      room.set(weights.subarray(from, from + count), to)
  const sums = room.subarray(firstSum, firstSum + pixels * size)
  sums.fill(0)
  if (bias) for (let at = 0; at < sums.length; at += size) sums.set(bias.data, at)
  const weightAt = (weight: number) => (firstWeight + (weight / count) * size) * BYTES
  const sumAt = (pixel: number) => (firstSum + pixel * size) * BYTES
  return {
    /** So many pixels from `to` on get the products of `run` values with the weights; each begins a `step` later. */
    add(from: number, step: number, run: number, weight: number, to: number, pixels: number) {
      add(from * BYTES, step * BYTES, run * BYTES, weightAt(weight), sumAt(to), size * BYTES, pixels)
    },
    /** The same where each sum has a value and a weight of its own. */
    addEach(from: number, step: number, weight: number, to: number, pixels: number) {
      addEach(from * BYTES, step * BYTES, weightAt(weight), sumAt(to), size * BYTES, pixels)
    },
    read(): Float32Array {
      if (size === count) return sums.slice()
      const result = new Float32Array(pixels * count)
      for (let pixel = 0; pixel < pixels; pixel++)
        result.set(sums.subarray(pixel * size, pixel * size + count), pixel * count)
      return result
    },
  }
}
