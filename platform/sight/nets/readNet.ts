import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import type { Weights } from './Tensor'

type Entry = { name: string; shape: number[]; type: string; scale?: number; min?: number }

/** One layer of a net: what it does, with the results or weights that it takes. */
export type Step = { name: string; layer: string; from: string[]; stride?: number; side?: number }

const BYTES: Record<string, number> = { uint8: 1, float16: 2 }

/** Reads a net's weights, by their names, and its layers if they are listed. */
export function readNet(folder: string, name: string): { weights: Record<string, Weights>; steps: Step[] } {
  const list: { weights: Entry[]; steps?: Step[] } = JSON.parse(
    readFileSync(join(folder, `${name}.json`), 'utf8'),
  )
  const bytes = readFileSync(join(folder, `${name}.bin`))
  const weights: Record<string, Weights> = {}
  let at = 0
  for (const entry of list.weights) {
    const length = entry.shape.reduce((product, side) => product * side, 1) * (BYTES[entry.type] ?? 4)
    weights[entry.name] = { shape: entry.shape, data: decode(bytes.subarray(at, at + length), entry) }
    at += length
  }
  return { weights, steps: list.steps ?? [] }
}

/** Weights are stored with fewer bits than they are used with. */
function decode(bytes: Buffer, { type, scale = 1, min = 0 }: Entry): Float32Array {
  const data = new Float32Array(bytes.length / (BYTES[type] ?? 4))
  for (let index = 0; index < data.length; index++) {
    if (type === 'uint8') data[index] = bytes[index] * scale + min
    else if (type === 'float16') data[index] = readHalf(bytes.readUInt16LE(index * 2))
    else data[index] = type === 'int32' ? bytes.readInt32LE(index * 4) : bytes.readFloatLE(index * 4)
  }
  return data
}

function readHalf(bits: number): number {
  const sign = bits & 0x8000 ? -1 : 1
  const exponent = (bits >> 10) & 31
  const fraction = (bits & 1023) / 1024
  return sign * (exponent ? 2 ** (exponent - 15) * (1 + fraction) : 2 ** -14 * fraction)
}
