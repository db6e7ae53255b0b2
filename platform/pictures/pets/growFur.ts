import { createGrain } from '../../sight/plane/createGrain'
import type { Raster } from '../kit/Raster'

const SIDE = 512
/** Far from the edges, where one pattern ends and the next begins. */
const [MIDDLE, TOP] = [SIDE / 2, 100]
/** How much of what is seen in fur comes from single hairs, from tufts and from its pattern. */
const [HAIR, TUFT, PATTERN] = [0.38, 0.3, 0.34]
/** How many hairs stand side by side along half a head, and how long they are. */
const [DENSE, LONG] = [190, 34]

/** The fur of an animal beyond its photo: `across` and `along` its hairs, in halves of its head's width. */
export type Fur = (across: number, along: number) => number[]

/** Fur as dark, light and spotted as that of the places in the photo, which are pixels. */
export function growFur({ data }: Raster, places: number[]): Fur {
  const lightOf = (pixel: number) => data[pixel * 3] + data[pixel * 3 + 1] * 2 + data[pixel * 3 + 2]
  const sorted = [...places].sort((a, b) => lightOf(a) - lightOf(b))
  const third = Math.ceil(sorted.length / 3)
  const [dark, light] = [sorted.slice(0, third), sorted.slice(-third)].map(pixels =>
    [0, 1, 2].map(
      channel => pixels.reduce((sum, pixel) => sum + data[pixel * 3 + channel], 0) / pixels.length,
    ),
  )
  const [hairs, spots] = [createGrain(SIDE, SIDE, 1, 11), createGrain(SIDE, SIDE, 14, 12)]
  return (across, along) => {
    const hair = readGrain(hairs, MIDDLE + across * DENSE, TOP + along * LONG)
    const tuft = readGrain(hairs, MIDDLE + across * DENSE * 0.22, TOP + along * LONG * 0.5)
    const spot = readGrain(spots, MIDDLE + across * 60, TOP + along * 130)
    const share = 0.55 + (hair - 0.5) * HAIR * 2 + (tuft - 0.5) * TUFT * 2 + (spot - 0.5) * PATTERN * 2
    return [0, 1, 2].map(channel => dark[channel] + (light[channel] - dark[channel]) * share)
  }
}

/** Smooth between its values, and the same again beyond its edge. */
function readGrain(grain: Float32Array, x: number, y: number): number {
  const [left, top] = [Math.floor(x), Math.floor(y)]
  const at = (column: number, row: number) => grain[(row & (SIDE - 1)) * SIDE + (column & (SIDE - 1))]
  const mix = (from: number, to: number, share: number) => from + (to - from) * share
  return mix(
    mix(at(left, top), at(left + 1, top), x - left),
    mix(at(left, top + 1), at(left + 1, top + 1), x - left),
    y - top,
  )
}
