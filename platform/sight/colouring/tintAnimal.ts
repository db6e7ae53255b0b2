import { blurPlane } from '../plane/blurPlane'
import { rise } from '../plane/rise'
import { compareGrain } from './compareGrain'
import { type Canvas, GREY, type Shades, SKY, type Tint, WARM } from './tints'

/** Meadows; trees and hills behind them; and what is light up there, rocks or haze. */
const GRASS: Shades = [
  [-0.028, 0.028, -0.055],
  [0.006, 0.034, -0.105],
]
const TREES: Shades = [
  [-0.034, 0.024, -0.03],
  [-0.02, 0.022, -0.045],
]
const STONE: Tint = [0.014, 0.002, -0.024]
/** Indoors what lies behind a pet is cooler than its fur. */
const ROOM: Shades = [
  [-0.022, 0.01, -0.005],
  [-0.012, 0.01, -0.014],
]
/** So much does the light change from pixel to pixel in grass. */
const GRASSY = 0.022
/** Wool is as rough as grass. */
const SHEEP = 18
/** Birds and sheep are white all over if they are so for the most part; cats have spots. */
const WHITE = [14, SHEEP]

/** An animal, and the meadow or the room around it. */
export function tintAnimal({ light, figure, width, lay, shade }: Canvas, kind: number) {
  const everywhere = new Float32Array(light.length).fill(1)
  const isOutdoors = measureUnrest(light, figure, width) > GRASSY
  shade(everywhere, isOutdoors ? GRASS : ROOM)
  if (isOutdoors) {
    const far = everywhere.map((_, pixel) => rise(0.68, 0.5, pixel / light.length))
    shade(far, TREES)
    const around = blurPlane(light, width, Math.round(width / 90))
    const pale = far.map((value, pixel) => value * rise(0.4, 0.62, around[pixel]))
    lay(pale, STONE, 0.9)
    const rough = blurPlane(
      light.map((value, pixel) => Math.abs(value - around[pixel])),
      width,
      Math.round(width / 60),
    )
    lay(
      pale.map((value, pixel) => value * rise(0.05, 0.025, rough[pixel])),
      SKY,
      0.8,
    )
  }
  const own = !isOutdoors
    ? leaveWall(figure, light, width)
    : kind === SHEEP
      ? figure
      : leaveGrass(figure, light, width)
  shade(own, WARM)
  // White fur is white, black fur black, and so is what lies around a pet indoors.
  const pale = light.map(value => Math.max(rise(0.6, 0.84, value), rise(0.3, 0.14, value)))
  lay(isOutdoors ? own.map((value, pixel) => value * pale[pixel]) : pale, GREY, 0.75)
  if (WHITE.includes(kind)) lay(own, GREY, 0.6 * measureWhite(own, light))
}

/** How surely an animal is white: then its shadows are no brown spots. */
function measureWhite(own: Float32Array, light: Float32Array): number {
  let [white, all] = [0, 0]
  for (let pixel = 0; pixel < own.length; pixel += 5) {
    if (own[pixel] < 0.5) continue
    all++
    if (light[pixel] > 0.62) white++
  }
  return rise(0.3, 0.5, white / Math.max(1, all))
}

/** What is as light and as smooth as the wall next to it is wall, whatever was taken for fur. */
function leaveWall(figure: Float32Array, light: Float32Array, width: number): Float32Array {
  const radius = Math.round(width / 8)
  const behind = figure.map(value => (value < 0.05 ? 1 : 0))
  const near = blurPlane(behind, width, radius)
  const wall = blurPlane(
    behind.map((value, pixel) => value * light[pixel]),
    width,
    radius,
  )
  const around = blurPlane(light, width, 3)
  const rough = blurPlane(
    light.map((value, pixel) => Math.abs(value - around[pixel])),
    width,
    4,
  )
  const kept = figure.map((value, pixel) => {
    if (!value || near[pixel] < 0.02) return value
    const unlike = Math.abs(around[pixel] - wall[pixel] / near[pixel])
    return value * Math.max(rise(0.05, 0.12, unlike), rise(0.004, 0.009, rough[pixel]))
  })
  return blurPlane(kept, width, 2)
}

/** Between the legs of an animal and under its belly grass is as rough as beside it, if darker. Fur is smoother. */
function leaveGrass(figure: Float32Array, light: Float32Array, width: number): Float32Array {
  const rows = Array.from({ length: figure.length / width }, (_, row) => row).filter(row =>
    figure.subarray(row * width, (row + 1) * width).some(value => value > 0.5),
  )
  const [top = 0, bottom = 0] = [rows[0], rows.at(-1)]
  const { near, share } = compareGrain(figure, light, width)
  const kept = figure.map((value, pixel) => {
    const low = rise(0.5, 0.62, (pixel / width - top) / Math.max(1, bottom - top))
    if (!value || !low || near[pixel] < 0.02) return value
    return value * (1 - low * rise(0.5, 0.75, share[pixel]))
  })
  return blurPlane(kept, width, Math.max(2, Math.round(width / 150)))
}

/** How much the light changes from pixel to pixel in the lower half, beside what stands there. */
function measureUnrest(light: Float32Array, figure: Float32Array, width: number): number {
  let [sum, count] = [0, 0]
  for (let pixel = light.length >> 1; pixel < light.length - width; pixel += 3) {
    if (figure[pixel] > 0.05) continue
    sum += Math.abs(light[pixel] - light[pixel + width])
    count++
  }
  return sum / Math.max(1, count)
}
