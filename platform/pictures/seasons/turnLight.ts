import { clamp, type Raster } from '../kit/Raster'
import type { Season } from './readSeason'

/**
 * The light of a season: how light a place is then on average, how much redder and bluer than green, and how much of
 * its own contrasts and colours is left.
 */
type Light = { mean: number; red: number; blue: number; contrast: number; colour: number; share: number }

const LIGHTS: Record<Season, Light> = {
  winter: { mean: 168, red: -7, blue: 10, contrast: 1.02, colour: 0.46, share: 0.8 },
  spring: { mean: 152, red: 3, blue: -6, contrast: 0.96, colour: 0.96, share: 0.66 },
  summer: { mean: 142, red: 10, blue: -12, contrast: 1.08, colour: 1.14, share: 0.35 },
  autumn: { mean: 122, red: 22, blue: -30, contrast: 1, colour: 0.86, share: 0.6 },
}
/** Nights stay nights, and noon stays noon. */
const [DARKER, LIGHTER] = [-18, 44]

/** All of a place stands in the light of a season, as if the photo had been taken then. */
export function turnLight({ data, width, height }: Raster, season: Season, figure: Float32Array): Raster {
  const { mean, red, blue, contrast, colour, share } = LIGHTS[season]
  const [light, ownRed, ownBlue] = measureLight(data, figure)
  const middle = light + Math.max(DARKER, Math.min(LIGHTER, (mean - light) * share))
  const [toRed, toBlue] = [ownRed + (red - ownRed) * share, ownBlue + (blue - ownBlue) * share]
  const result = new Uint8Array(data.length)
  for (let at = 0; at < data.length; at += 3) {
    const own = lightOf(data, at)
    const next = bend(own / 255, light / 255, middle / 255) * 255
    const turned = middle + (next - middle) * contrast
    // Black has no colour to change.
    const body = Math.min(1, own / 60)
    const [aside, below] = [data[at] - data[at + 1], data[at + 2] - data[at + 1]]
    const newRed = aside * (1 - body) + (toRed + (aside - ownRed) * colour) * body
    const newBlue = below * (1 - body) + (toBlue + (below - ownBlue) * colour) * body
    const green = turned - newRed * 0.3 - newBlue * 0.11
    result[at] = clamp(green + newRed)
    result[at + 1] = clamp(green)
    result[at + 2] = clamp(green + newBlue)
  }
  return { data: result, width, height }
}

const lightOf = (data: Uint8Array, at: number) => data[at] * 0.3 + data[at + 1] * 0.59 + data[at + 2] * 0.11

/** Moves one tone to another, while black and white stay where they are. */
const bend = (value: number, from: number, to: number) => value ** (Math.log(to) / Math.log(from))

/** How light a place is, and how much redder and bluer than green; whoever stands there says nothing about it. */
function measureLight(data: Uint8Array, figure: Float32Array): number[] {
  const sums = [0, 0, 0]
  let count = 1
  for (let pixel = 0; pixel < figure.length; pixel += 7) {
    if (figure[pixel] > 0.3) continue
    const at = pixel * 3
    count++
    sums[0] += lightOf(data, at)
    sums[1] += data[at] - data[at + 1]
    sums[2] += data[at + 2] - data[at + 1]
  }
  return sums.map(sum => sum / count)
}
