import { averagePlane } from '../../sight/plane/blurPlane'
import { createGrain } from '../../sight/plane/createGrain'
import type { Raster } from '../kit/Raster'
import { fillMissing } from './fillMissing'

/** How wide the specks of grain are, in pixels, and how far around a corner it is measured, in parts of the width. */
const [SPECK, AROUND] = [1, 0.03]
/** `createGrain` spreads so much more than the middle of all differences. */
const SPREAD = 2.4

/** Fills torn corners (0 in `known`) with the colours next to them, and as much grain as there is. */
export function fillCorners(photo: Raster, known: Uint8Array): Raster {
  const { data, width, height } = fillMissing(photo, known)
  const light = Float32Array.from(known, (_, pixel) => photo.data[pixel * 3 + 1])
  const calm = averagePlane(light, width, 3)
  const near = averagePlane(Float32Array.from(known), width, Math.round(width * AROUND))
  const differences: number[] = []
  for (let pixel = 0; pixel < known.length; pixel += 3)
    if (known[pixel] && near[pixel] < 0.98) differences.push(Math.abs(light[pixel] - calm[pixel]))
  const strength = (differences.sort((a, b) => a - b)[differences.length >> 1] ?? 0) * SPREAD
  const grain = createGrain(width, height, SPECK, 3)
  for (let pixel = 0; pixel < known.length; pixel++) {
    if (known[pixel]) continue
    for (let at = pixel * 3; at < pixel * 3 + 3; at++)
      data[at] = Math.min(255, Math.max(0, data[at] + (grain[pixel] - 0.5) * 2 * strength))
  }
  return { data, width, height }
}
