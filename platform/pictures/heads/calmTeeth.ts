import { fillShape } from '../../sight/fillShape'
import { blurPlane } from '../../sight/plane/blurPlane'
import { type ColourPlanes, readLight, splitColours } from '../../sight/plane/colourPlanes'
import { rise } from '../../sight/plane/rise'
import type { Face, Photo, Point } from '../../sight/Seen'
import type { Raster } from '../kit/Raster'

/** Lips that are no further apart than this share of the mouth's width show no teeth. */
const LEAST_OPEN = 0.08
/** How wide a gap between two teeth is at the most, as a share of the mouth's width. */
const GAP = 0.045
/** Lips are marked a little too close. */
const BEYOND = 0.1
/** Teeth are nearly as light as the lightest of them, and have hardly any colour. */
const [DARKEST, LIGHT] = [0.5, 0.72]
const [PALE, RED] = [0.26, 0.44]

/** Beside painted skin, teeth in the colours of the photo look like a tongue. */
const [WHITER, WHITENED] = [1.1, 0.75]

/**
 * Makes one light band of the teeth of everybody who smiles, as people draw them: a brush that follows every edge makes
 * fangs of single ones. A `strength` below 1 leaves some of them.
 */
export function calmTeeth(photo: Photo, strength = 1): Photo {
  const smiles = photo.seen.faces.filter(isOpen)
  if (!smiles.length) return photo
  const raster = { ...photo.raster, data: Uint8Array.from(photo.raster.data) }
  for (const face of smiles) calmMouth(raster, face, strength)
  return { ...photo, raster }
}

/** Whether a mouth shows its teeth. */
export function isOpen({ points }: Face): boolean {
  const [left, right, top, bottom] = [points[60], points[64], points[62], points[66]]
  return distance(top, bottom) > distance(left, right) * LEAST_OPEN
}

const distance = ([x, y]: Point, [toX, toY]: Point) => Math.hypot(toX - x, toY - y)

function calmMouth(raster: Raster, { points }: Face, strength: number) {
  const [left, right] = [points[60], points[64]]
  const wide = distance(left, right)
  const [cos, sin] = [(right[0] - left[0]) / wide, (right[1] - left[1]) / wide]
  const [x0, y0] = [(left[0] + right[0]) / 2, (left[1] + right[1]) / 2]
  const size = { width: Math.ceil(wide * 1.2), height: Math.ceil(wide * 0.9) }
  const [middleX, middleY] = [size.width / 2, size.height / 2]
  // The mouth as if the head were upright: teeth then stand side by side in every row.
  const lips = points.slice(60, 68).map(([x, y]): Point => {
    const [across, down] = [x - x0, y - y0]
    return [across * cos + down * sin + middleX, down * cos - across * sin + middleY]
  })
  const [top, bottom] = [Math.min(...lips.map(([, y]) => y)), Math.max(...lips.map(([, y]) => y))]
  const opened = lips.map(
    ([x, y]): Point => [x + (x - middleX) * BEYOND, y + (y - (top + bottom) / 2) * BEYOND * 3],
  )
  const mouth = fillShape(opened, size, wide / 60).map(share => share * strength)
  const colours = splitColours(raster).map(plane =>
    mouth.map((_, pixel) => {
      const [across, down] = [(pixel % size.width) - middleX, Math.floor(pixel / size.width) - middleY]
      const x = Math.min(raster.width - 2, Math.max(0, x0 + across * cos - down * sin))
      const y = Math.min(raster.height - 2, Math.max(0, y0 + across * sin + down * cos))
      return readBetween(plane, raster.width, x, y) * 255
    }),
  )
  const calm = joinTeeth(colours, mouth, size.width, wide)
  const reach = Math.ceil(Math.hypot(middleX, middleY))
  for (let y = Math.max(0, Math.floor(y0 - reach)); y < Math.min(raster.height, y0 + reach); y++)
    for (let x = Math.max(0, Math.floor(x0 - reach)); x < Math.min(raster.width, x0 + reach); x++) {
      const u = (x - x0) * cos + (y - y0) * sin + middleX
      const v = (y - y0) * cos - (x - x0) * sin + middleY
      if (u < 0 || v < 0 || u >= size.width - 1 || v >= size.height - 1) continue
      const share = readBetween(mouth, size.width, u, v)
      if (!share) continue
      for (let channel = 0, at = (y * raster.width + x) * 3; channel < 3; channel++, at++)
        raster.data[at] += (readBetween(calm[channel], size.width, u, v) - raster.data[at]) * share
    }
}

/** Fills the gaps between teeth, and gives all of them one tone that changes only slowly. */
function joinTeeth(colours: Float32Array[], mouth: Float32Array, width: number, wide: number) {
  const gap = Math.max(1, Math.round(wide * GAP))
  const fill = (plane: Float32Array, choose: typeof Math.max) =>
    stretch(stretch(plane, width, { choose, reach: gap }), width, { choose, reach: gap >> 1, isDown: true })
  const soft = Math.max(1, Math.round(gap / 3))
  const closed = colours.map(plane => blurPlane(fill(fill(plane, Math.max), Math.min), width, soft))
  const [red, green, blue] = closed
  const light = green.map((value, pixel) => value * mouth[pixel])
  const lightest = light.toSorted().at(-Math.ceil(mouth.length * 0.01)) ?? 255
  const teeth = mouth.map((share, pixel) => {
    const colour = (red[pixel] - Math.min(green[pixel], blue[pixel])) / (red[pixel] + 1)
    return share * rise(DARKEST, LIGHT, green[pixel] / lightest) * rise(RED, PALE, colour)
  })
  const around = blurPlane(teeth, width, gap)
  const even = closed.map(plane => {
    const sums = blurPlane(
      plane.map((value, pixel) => value * teeth[pixel]),
      width,
      gap,
    )
    return sums.map((sum, pixel) => sum / Math.max(0.01, around[pixel]))
  })
  const white = readLight(even as ColourPlanes).map(value => Math.min(250, value * WHITER))
  return closed.map((plane, channel) =>
    plane.map((value, pixel) => {
      const tooth = even[channel][pixel] + (white[pixel] - even[channel][pixel]) * WHITENED
      return value + (tooth - value) * teeth[pixel]
    }),
  )
}

type Stretch = { choose: typeof Math.max; reach: number; isDown?: boolean }

/** The highest, or lowest, value up to `reach` away in the same row or column. */
function stretch(plane: Float32Array, width: number, { choose, reach, isDown }: Stretch): Float32Array {
  const step = isDown ? width : 1
  return plane.map((value, pixel) => {
    let chosen = value
    const side = isDown ? 0 : pixel - (pixel % width)
    const end = isDown ? plane.length : side + width
    for (let at = pixel - reach * step; at <= pixel + reach * step; at += step)
      if (at >= side && at < end) chosen = choose(chosen, plane[at])
    return chosen
  })
}

function readBetween(plane: Float32Array, width: number, x: number, y: number): number {
  const [left, top] = [Math.floor(x), Math.floor(y)]
  const at = top * width + left
  const upper = plane[at] + (plane[at + 1] - plane[at]) * (x - left)
  const lower = plane[at + width] + (plane[at + width + 1] - plane[at + width]) * (x - left)
  return upper + (lower - upper) * (y - top)
}
