import { joinColours, readLight, splitColours } from '../../sight/plane/colourPlanes'
import { rise } from '../../sight/plane/rise'
import type { Raster } from '../kit/Raster'

/** So many pixels may be lost to black and to white, and how far the ends of the scale move at most (0 to 1). */
const [LOST, MOST] = [0.002, 0.1]
/** How much of a cast goes: all of it would take the evening out of an evening. */
const CAST = 0.6
/** Shadows open, and pale colours gain more than strong ones. */
const [SHADOWS, PALE] = [0.82, 0.3]

/** What is darker or lighter than this (0 to 1) tells of a cast, and how strong one in the shadows may be. */
const [DARK, WHITE, TINGE] = [0.16, 0.72, 0.05]
/** Less of a photo than this says nothing. */
const ENOUGH = 0.02

/** A photo that has colours gets clean whites, open shadows and fresher colours. */
export function freshenColours(raster: Raster): Raster {
  const planes = splitColours(raster)
  const light = readLight(planes)
  const castOf = (isIn: (value: number) => boolean) => {
    const sums = [0, 0, 0]
    let count = 0
    for (let pixel = 0; pixel < light.length; pixel += 7) {
      if (!isIn(light[pixel])) continue
      count++
      for (const [channel, plane] of planes.entries()) sums[channel] += plane[pixel]
    }
    if (count * 7 < light.length * ENOUGH) return [0, 0, 0]
    const mean = (sums[0] + sums[1] + sums[2]) / 3
    return sums.map(sum => ((sum - mean) / count) * CAST)
  }
  const [whites, shadows] = [castOf(value => value > WHITE), castOf(value => value < DARK)]
  const sorted = light.filter((_, pixel) => pixel % 13 === 0).sort()
  const black = Math.min(MOST, sorted[Math.floor(sorted.length * LOST)])
  const top = Math.max(1 - MOST, sorted[Math.floor(sorted.length * (1 - LOST))])
  const clean = planes.map((plane, channel) => {
    const tinge = Math.min(TINGE, Math.max(-TINGE, shadows[channel]))
    return plane.map((value, pixel) => {
      const own = light[pixel]
      const neutral = value - whites[channel] * own - tinge * rise(0.4, 0.1, own)
      const full = Math.min(1, Math.max(0, (neutral - black) / (top - black)))
      return full + (full ** SHADOWS - full) * (1 - full)
    })
  }) as typeof planes
  const own = readLight(clean)
  const fresh = clean.map(plane =>
    plane.map((value, pixel) => {
      const strongest = Math.max(...clean.map(other => Math.abs(other[pixel] - own[pixel])))
      return own[pixel] + (value - own[pixel]) * (1 + PALE * rise(0.35, 0.05, strongest))
    }),
  ) as typeof planes
  return joinColours(fresh, raster.width)
}
