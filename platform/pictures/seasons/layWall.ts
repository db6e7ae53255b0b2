import { rise } from '../../sight/plane/rise'
import type { Photo } from '../../sight/Seen'
import { clamp, noiseOf, type Raster } from '../kit/Raster'
import { leafOf } from './colourSeason'
import type { Season } from './readSeason'

/** Where the wall begins, and how much ground a photo needs below that so that things can stand there without it. */
const [EDGE, LEAST_GROUND] = [0.825, 0.42]
const ASIDE = 0.13
/** So much more blue than red is in water under any sky. */
const BLUE = 1.12
const STONE = [176, 168, 156]
const SNOW = [222, 229, 240]
const SLABS = 5
const rough = noiseOf(1)
const lumps = noiseOf(14)

/**
 * From a tower or a cliff one looks down at a place: nothing could stand in front of it. Also tells that of the part
 * around `x`, in pixels.
 */
export function hasGround({ data, width, height }: Raster, ground: Float32Array, x?: number): boolean {
  const [from, to] =
    x === undefined ? [0, width] : [Math.max(0, x - width * ASIDE), Math.min(width, x + width * ASIDE)]
  let [sum, count] = [0, 0]
  for (let y = Math.round(height * EDGE); y < height; y++) {
    for (let column = Math.round(from); column < to; column++, count++) {
      const pixel = y * width + column
      const [red, green, blue] = data.subarray(pixel * 3, pixel * 3 + 3)
      sum += Math.max(ground[pixel], leafOf(red, green, blue))
    }
  }
  return sum / count > LEAST_GROUND
}

/** What lies at the foot of a picture carries nothing. */
export function isWater({ data, width, height }: Raster): boolean {
  const foot = data.subarray(Math.round(height * EDGE) * width * 3)
  let [red, blue] = [0, 0]
  for (let at = 0; at < foot.length; at += 3) {
    red += foot[at]
    blue += foot[at + 2]
  }
  return blue > red * BLUE
}

/** Snow is as light as the place where it lies, 0 to 1. */
export const lightOfSnow = ({ data }: Raster) =>
  rise(0, 118, data.reduce((sum, value) => sum + value, 0) / data.length)

/** The top of a terrace wall along the foot of a picture, as light as the place behind it. */
function layWall({ data, width, height }: Raster, season: Season, from = EDGE): Raster {
  const result = Uint8Array.from(data)
  const light = data.reduce((sum, value) => sum + value, 0) / data.length
  const isSnowy = season === 'winter'
  const strength = isSnowy ? lightOfSnow({ data, width, height }) : Math.min(1.08, 0.35 + light / 190)
  const unit = height / 600
  for (let x = 0; x < width; x++) {
    const edge = height * from + (isSnowy ? lumps(x / unit / 3, 7) * 3.5 * unit : 0)
    for (let y = Math.floor(edge); y < height; y++) {
      const depth = (y - edge) / unit
      // Joints between the slabs run towards the middle of the horizon.
      const slab = ((x / width - 0.5) / (1 + depth / 160)) * SLABS + 0.3
      const joint = rise(0.011, 0.004, Math.abs(slab - Math.round(slab)))
      const shade = isSnowy
        ? 1.06 - rise(0, 34, depth) * 0.08 + lumps(x / unit / 2, y / unit) * 0.022 + rough(x, y) * 0.008
        : 1 + rise(5, 1, depth) * 0.16 - joint * 0.42 + lumps(x / unit, y / unit) * 0.05 + rough(x, y) * 0.05
      const share = Math.min(1, y + 1 - edge)
      for (const channel of [0, 1, 2]) {
        const at = (y * width + x) * 3 + channel
        const own = (isSnowy ? SNOW : STONE)[channel] * shade * strength
        result[at] = clamp(result[at] + (own - result[at]) * share)
      }
    }
  }
  return { data: result, width, height }
}

/** A wall is laid behind people. */
export function layWallBehind({ raster, seen }: Photo, season: Season, from?: number): Raster {
  const wall = layWall(raster, season, from)
  const data = wall.data.map(
    (value, at) => value + (raster.data[at] - value) * seen.figure[Math.floor(at / 3)],
  )
  return { ...wall, data }
}

/** Less of a photo is a swan or a stone. */
const LEAST_PEOPLE = 0.03

/** Whoever stands there has something to stand on. */
export const hasPeople = ({ figure }: Pick<Photo['seen'], 'figure'>) =>
  figure.reduce((sum, value) => sum + value, 0) > figure.length * LEAST_PEOPLE
