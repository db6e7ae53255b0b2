import { averagePlane, blurPlane } from '../../sight/plane/blurPlane'
import { rise } from '../../sight/plane/rise'
import type { Raster } from '../kit/Raster'
import { mendSpots } from './mendSpots'

/** How far the colours of an old print lie from its one tone at most (0 to 255): half of them, and most. */
const [HALF, MOST] = [3.4, 5]
/** Plain white and black say nothing; of the rest there must be so much. */
const [NEITHER, ENOUGH] = [[20, 226], 0.3]
const TONES = 64
/** How much more green than red a tone may have. */
const GREEN = 2
/** Colours were stored in squares, and have noise. */
const CALM = 6
/** Within four pixels a stain deepens by so much at its rim. */
const STEEP = 0.09
/** Keeps dark places, where a little noise is much, from counting as stains. */
const DARK = 14
const FULL = [228, 250]
/** Less yellow than this is none, and no stain is smaller than this part of a photo. */
const [FAINT, SMALL] = [0.06, 0.02]

/** For each step from black to white how much green and blue differ from red. */
export type Tone = [green: number, blue: number][]

/** The tone of a print that has only one, whatever stains it has got; nothing for colour photos. */
export function findTone(raster: Raster): Tone | undefined {
  if (isVivid(raster)) return undefined
  const [red, green, blue] = [0, 1, 2].map(channel => calm(raster, channel, CALM))
  const tints: Tone[] = Array.from({ length: TONES }, () => [])
  for (let pixel = 0; pixel < red.length; pixel += 7)
    if (green[pixel] > NEITHER[0] && green[pixel] < NEITHER[1])
      tints[(red[pixel] * TONES) >> 8].push([green[pixel] - red[pixel], blue[pixel] - red[pixel]])
  // Prints fade to brown; what is green all over is a meadow.
  if (middleOf(tints.flatMap(found => found.map(([value]) => value))) > GREEN) return undefined
  const tone = tints.map((found): Tone[number] => [
    middleOf(found.map(([value]) => value)),
    middleOf(found.map(([, value]) => value)),
  ])
  const distances = tints
    .flatMap((found, step) =>
      found.map(([green, blue]) => Math.abs(green - tone[step][0]) + Math.abs(blue - tone[step][1])),
    )
    .sort((a, b) => a - b)
  if (distances.length * 7 < red.length * ENOUGH) return undefined
  const at = (share: number) => distances[Math.floor(distances.length * share)]
  return at(0.5) <= HALF && at(0.7) <= MOST ? tone : undefined
}

/** How much less blue each place lacks than its lightness lets expect: what lies on a print has not got its tone. */
export function findPaleness({ data, width, height }: Raster, tone: Tone): Float32Array {
  const paleness = new Float32Array(width * height)
  for (let pixel = 0; pixel < paleness.length; pixel++) {
    const red = data[pixel * 3]
    const step = Math.min(TONES - 1.001, Math.max(0, (red * TONES) / 256 - 0.5))
    const [first, next] = [tone[Math.floor(step)][1], tone[Math.floor(step) + 1][1]]
    paleness[pixel] = data[pixel * 3 + 2] - red - first - (next - first) * (step % 1)
  }
  return averagePlane(paleness, width, 1)
}

/** No stain is as strong as a red bag before a grey wall. */
const [VIVID, FEW] = [90, 0.01]

function isVivid({ data }: Raster): boolean {
  let [vivid, count] = [0, 0]
  for (let at = 0; at < data.length; at += 51, count++) {
    const [red, green, blue] = [data[at], data[at + 1], data[at + 2]]
    if (Math.max(red, green, blue) - Math.min(red, green, blue) > VIVID) vivid++
  }
  return vivid > count * FEW
}

/** A channel without its grain. */
function calm({ data, width, height }: Raster, channel: number, reach: number): Float32Array {
  const plane = Float32Array.from({ length: width * height }, (_, pixel) => data[pixel * 3 + channel])
  return averagePlane(plane, width, reach)
}

function middleOf(values: number[]): number {
  return values.sort((a, b) => a - b)[values.length >> 1] ?? 0
}

/**
 * Takes stains out of a photo of one tone. They are yellower than the rest; how much darker they are shows where they
 * end: there the photo goes on as if nothing had changed.
 */
export function clearStains(raster: Raster, tone: Tone): Raster {
  const { data, width, height } = raster
  const [red, blue] = [0, 2].map(channel => calm(raster, channel, 1).map(value => Math.log(value + DARK)))
  const usual = Float32Array.from({ length: 256 }, (_, value) => {
    const [, tint] = tone[(value * TONES) >> 8]
    return Math.log((value + DARK) / Math.max(4, value + tint + DARK))
  })
  const soft = Math.max(1, Math.round(width / 500))
  const yellow = red.map((value, pixel) => {
    const own = data[pixel * 3]
    // Where red can't become any lighter, white things look yellow.
    return (value - blue[pixel] - usual[own]) * rise(FULL[1], FULL[0], own)
  })
  // Faint stains have no edges: there the grain may be left out.
  const calmer = blurPlane(yellow, width, Math.round(width / 90))
  if (calmer.filter(depth => depth > FAINT).length < calmer.length * SMALL) return raster
  const stain = blurPlane(
    yellow.map((value, pixel) => {
      const depth = calmer[pixel] + (value - calmer[pixel]) * rise(0.04, 0.09, value)
      return depth * rise(0.012, 0.03, depth)
    }),
    width,
    soft,
  )
  const darkening = measureStain(blurPlane(red, width, soft), stain, width)
  const result = Uint8Array.from(data)
  for (let pixel = 0; pixel < width * height; pixel++) {
    const share = rise(0.01, 0.04, stain[pixel]) * rise(FULL[1], FULL[0], data[pixel * 3])
    if (!share) continue
    const light = Math.min(255, (data[pixel * 3] + DARK) * Math.exp(darkening(stain[pixel])) - DARK)
    // Scratches have a white of their own.
    const [green, blue] = tone[(Math.min(FULL[0], Math.max(0, light)) * TONES) >> 8]
    for (const [channel, tint] of [0, green, blue].entries()) {
      const at = pixel * 3 + channel
      result[at] = Math.min(255, Math.max(0, data[at] + (light + tint - data[at]) * share))
    }
  }
  return mendSpots({ data: result, width, height }, findRims(stain, width))
}

/** Where a stain has dried last it has a thin dark rim. */
function findRims(stain: Float32Array, width: number): Uint8Array {
  const rims = new Uint8Array(stain.length)
  for (let pixel = 2 * width; pixel < stain.length - 2 * width; pixel++) {
    const across = stain[pixel + 2] - stain[pixel - 2]
    const down = stain[pixel + 2 * width] - stain[pixel - 2 * width]
    if (Math.hypot(across, down) > STEEP) rims[pixel] = 1
  }
  return rims
}

/** How far from a stain the photo is compared with what it has become in it, in parts of the width. */
const APART = [0.012, 0.022, 0.035, 0.06]
const [STEPS, DEEPEST] = [32, 0.8]
/** So much darker is a stain at most; what the photo shows differs by chance by so much. */
const [DARKEST, UNEVEN] = [1.2, 0.06]
const LEAST_PAIRS = 150

/** By how much the photo has darkened for each depth of a stain: as much as most places differ from clean ones nearby. */
function measureStain(plane: Float32Array, stain: Float32Array, width: number): (depth: number) => number {
  const changes: number[][] = Array.from({ length: STEPS + 1 }, () => [])
  for (const apart of APART) {
    const step = Math.round(apart * width)
    for (const way of [step, -step, step * width, -step * width])
      for (let pixel = 0; pixel < plane.length; pixel += 2) {
        if (stain[pixel] > 0.015 && stain[pixel + way] < 0.005)
          changes[Math.min(STEPS, Math.round((stain[pixel] / DEEPEST) * STEPS))].push(
            plane[pixel + way] - plane[pixel],
          )
      }
  }
  const steps = [0]
  for (const found of changes.slice(1))
    steps.push(found.length < LEAST_PAIRS ? steps[steps.length - 1] : findMost(found))
  return depth => {
    const at = Math.min(STEPS - 0.001, (depth / DEEPEST) * STEPS)
    const step = Math.floor(at)
    return steps[step] + (steps[step + 1] - steps[step]) * (at - step)
  }
}

/** The value around which most lie. */
function findMost(values: number[]): number {
  let [best, most] = [0, 0]
  for (let tried = 0; tried <= DARKEST; tried += 0.02) {
    let sum = 0
    for (const value of values) sum += 1 / (1 + ((value - tried) / UNEVEN) ** 2)
    if (sum > best) [best, most] = [sum, tried]
  }
  return most
}
