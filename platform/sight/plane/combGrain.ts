import type { Raster } from '../../pictures/kit/Raster'
import { createGrain } from './createGrain'
import { findFlow, smearPlane } from './findFlow'
import { resizePlane } from './resizePlane'

/** How far strokes run on along hair and folds, in a picture whose long side is 1024. */
const STRAND = 15

/** Unevenness that is drawn out along hair and folds, and how clearly these have a direction. */
export function combGrain({ width, height }: Raster, light: Float32Array, unit: number) {
  const half = { width: width >> 1, height: height >> 1 }
  const small = resizePlane(light, { width, height }, half).map(value => Math.sqrt(value))
  const flow = findFlow(small, half.width, Math.max(2, Math.round(5 * unit)))
  const length = Math.round((STRAND * unit) / 2)
  const combed = smearPlane(createGrain(half.width, half.height, 0, 8), flow, half.width, length)
  // The mean of many values hardly differs from a half.
  const strength = Math.sqrt(length * 2 + 1) * 0.8
  const strands = combed.map(value => Math.min(1, Math.max(0, 0.5 + (value - 0.5) * strength)))
  const [full, clarity] = [strands, flow.clarity].map(plane => resizePlane(plane, half, { width, height }))
  return { strands: full, clarity }
}
