import { averagePlane } from '../../sight/plane/blurPlane'
import { joinColours, splitColours } from '../../sight/plane/colourPlanes'
import type { Raster } from '../kit/Raster'

/** Lines on which the photo is looked for on both sides of a spot. */
const LINES = [
  [1, 0],
  [0, 1],
  [1, 1],
  [1, -1],
  [2, 1],
  [1, 2],
  [2, -1],
  [1, -2],
]
const FARTHEST = 26
/** Beyond its edge, a spot still colours what is next to it. */
const HOP = 5
/** More unevenness than that is something that the photo shows. */
const GRAIN = 0.025

/** Fills small spots (1 in `mask`): what goes on beyond them on both sides goes on in them, with the grain from there. */
export function mendSpots(raster: Raster, mask: Uint8Array): Raster {
  const { width, height } = raster
  const planes = splitColours(raster)
  const grains = planes.map(plane => {
    const soft = averagePlane(plane, width, 2)
    return plane.map((value, pixel) => Math.max(-GRAIN, Math.min(GRAIN, value - soft[pixel])))
  })
  const ends = new Int32Array(2)
  for (let pixel = 0; pixel < mask.length; pixel++) {
    if (!mask[pixel]) continue
    const [x, y] = [pixel % width, Math.floor(pixel / width)]
    const sums = [0, 0, 0]
    let [weights, best, source] = [0, 0, -1]
    for (const [right, below] of LINES) {
      const steps = [0, 0]
      for (const side of [0, 1]) {
        const sign = side * 2 - 1
        let step = 1
        while (step < FARTHEST) {
          const [column, row] = [x + right * step * sign, y + below * step * sign]
          if (column < 0 || row < 0 || column >= width || row >= height) step = FARTHEST
          else if (!mask[row * width + column]) break
          else step++
        }
        if (step >= FARTHEST) break
        steps[side] = step
        ends[side] = pixel + (below * width + right) * step * sign
      }
      if (!steps[0] || !steps[1]) continue
      const length = Math.hypot(right, below)
      const difference = planes.reduce((sum, plane) => sum + Math.abs(plane[ends[0]] - plane[ends[1]]), 0)
      const weight = 1 / (((steps[0] + steps[1]) * length) ** 2 * (0.02 + difference) ** 2)
      const share = steps[0] / (steps[0] + steps[1])
      for (const [channel, plane] of planes.entries())
        sums[channel] += (plane[ends[0]] * (1 - share) + plane[ends[1]] * share) * weight
      weights += weight
      if (weight <= best) continue
      best = weight
      const sign = steps[0] < steps[1] ? -1 : 1
      const far = pixel + (below * width + right) * (Math.min(steps[0], steps[1]) + HOP) * sign
      source = far >= 0 && far < mask.length && !mask[far] ? far : -1
    }
    if (!weights) continue
    for (const [channel, plane] of planes.entries())
      plane[pixel] = sums[channel] / weights + (source < 0 ? 0 : grains[channel][source])
  }
  return joinColours(planes, width)
}
