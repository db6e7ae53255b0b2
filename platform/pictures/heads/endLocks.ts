import { blurPlane } from '../../sight/plane/blurPlane'
import { rise } from '../../sight/plane/rise'
import type { Photo } from '../../sight/Seen'
import { spreadColours } from '../../sight/spreadColours'
import { clamp } from '../kit/Raster'

// All in lengths from the eyes to the chin.

/** How far the outline of a lock may move to where the photo shows its edge. */
const EDGE = 0.05
/** How unlike what it lies on hair must be for that, in shares of white, squared. */
const CALM = 0.0012
/** Over so much locks grow thin at their ends, in the middle and at their sides. */
const [ENDS, SIDES] = [0.18, 0.36]
/** How wide single strands are, for how long one sees them, and what they hang on. */
const [STRAND, LONG, LOCK] = [0.035, 0.12, 0.13]

/** How much lighter than the hair around it a place is that shows a shirt between locks, in shares of white, and how far one looks. */
const [SHIRT, AROUND] = [[0.42, 0.3], 0.22]

/** Hair that hangs down ends strand by strand, wherever it was cut off; `loose` says how much of a place is such hair. */
export function endLocks({ raster, seen }: Photo, loose: Float32Array, length: number): Photo {
  const { width, height } = seen
  const light = new Float32Array(loose.length)
  for (let pixel = 0; pixel < light.length; pixel++) {
    const at = pixel * 3
    light[pixel] = (raster.data[at] * 0.3 + raster.data[at + 1] * 0.59 + raster.data[at + 2] * 0.11) / 255
  }
  const edge = followEdges(seen.figure, light, width, Math.max(1, Math.round(length * EDGE)))
  const [wide, long] = [STRAND, LONG].map(share => Math.max(1, Math.round(length * share)))
  const strands = findStrands(smearDown(light, width, long), width, wide)
  const core = blurPlane(seen.figure, width, Math.round(length * LOCK))
  const isHair = findShirts(seen.figure, light, width, Math.round(length * AROUND))
  const figure = Float32Array.from(seen.figure)
  const below = new Float32Array(width)
  for (let y = height - 1; y >= 0; y--)
    for (let x = 0; x < width; x++) {
      const pixel = y * width + x
      below[x] = figure[pixel] > 0.4 ? below[x] + 1 / length : 0
      if (!figure[pixel] || !loose[pixel]) continue
      const end = ENDS * strands[pixel] + SIDES * rise(1, 0.5, core[pixel])
      const own = edge[pixel] * isHair[pixel] * rise(end * 0.3, end + 0.14, below[x])
      figure[pixel] += (Math.min(seen.figure[pixel], own) - figure[pixel]) * loose[pixel]
    }
  return { raster: { ...raster, data: keepColours(raster, figure, loose) }, seen: { ...seen, figure } }
}

/** An outline that follows the edges in a photo: in each neighbourhood it is a share of the light there. */
function followEdges(mask: Float32Array, light: Float32Array, width: number, radius: number): Float32Array {
  const mean = (plane: Float32Array) => blurPlane(plane, width, radius)
  const [cover, usual, both, squares] = [
    mask,
    light,
    mask.map((value, pixel) => value * light[pixel]),
    light.map(value => value * value),
  ].map(mean)
  const slope = both.map(
    (value, pixel) =>
      (value - cover[pixel] * usual[pixel]) / (Math.max(0, squares[pixel] - usual[pixel] ** 2) + CALM),
  )
  const start = cover.map((value, pixel) => value - slope[pixel] * usual[pixel])
  const [slopes, starts] = [slope, start].map(mean)
  return starts.map((value, pixel) => rise(0.25, 0.75, value + slopes[pixel] * light[pixel]))
}

/** 0 where something much lighter shows between locks, else 1. */
function findShirts(mask: Float32Array, light: Float32Array, width: number, radius: number): Float32Array {
  const cover = blurPlane(mask, width, radius)
  const usual = blurPlane(
    mask.map((value, pixel) => value * light[pixel]),
    width,
    radius,
  )
  return light.map((value, pixel) => rise(SHIRT[0], SHIRT[1], value - usual[pixel] / (cover[pixel] + 1e-3)))
}

/** Hanging hair as long strands: single dots of light would leave holes in its ends. */
function smearDown(plane: Float32Array, width: number, radius: number): Float32Array {
  const result = new Float32Array(plane.length)
  const sums = new Float64Array(width)
  const last = plane.length / width - 1
  const rowAt = (y: number) => Math.min(last, Math.max(0, y)) * width
  for (let y = -radius; y <= radius; y++) for (let x = 0; x < width; x++) sums[x] += plane[rowAt(y) + x]
  for (let y = 0; y <= last; y++) {
    const [next, gone] = [rowAt(y + radius + 1), rowAt(y - radius)]
    for (let x = 0; x < width; x++) {
      result[y * width + x] = sums[x] / (radius * 2 + 1)
      sums[x] += plane[next + x] - plane[gone + x]
    }
  }
  return result
}

/** How soon each strand ends, 0 to 1: those in the light are the longest. */
function findStrands(light: Float32Array, width: number, radius: number): Float32Array {
  const around = blurPlane(light, width, radius)
  const fine = light.map((value, pixel) => value - around[pixel])
  const usual = blurPlane(
    fine.map(value => value * value),
    width,
    radius * 2,
  )
  return fine.map((value, pixel) => rise(1.6, -1.6, value / Math.sqrt(usual[pixel] + 1e-5)))
}

/** Along its edge hair keeps nothing of the clothes it lay on. */
function keepColours(raster: Photo['raster'], figure: Float32Array, loose: Float32Array): Uint8Array {
  const rim = spreadColours(raster, figure)
  const data = Uint8Array.from(raster.data)
  for (let pixel = 0; pixel < figure.length; pixel++) {
    const share = loose[pixel] * (1 - figure[pixel])
    if (!share || !figure[pixel]) continue
    for (let channel = 0; channel < 3; channel++) {
      const at = pixel * 3 + channel
      data[at] = clamp(data[at] + (rim[channel][pixel] - data[at]) * share)
    }
  }
  return data
}
