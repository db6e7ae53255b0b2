import type { Raster } from '../pictures/kit/Raster'
import { type Colour, distance, toColour } from './colourGroups'
import { flood } from './pieces'
import { blurPlane } from './plane/blurPlane'
import { rise } from './plane/rise'
import type { Face } from './Seen'

/** How far below the edge of a photo the net ends hair that goes on to it, in parts of the height. */
const GAP = 0.09
/** How far from the middle of a face its hair is looked for, in heights of the face. */
const SIDE = 0.7
/** How near to its usual colour hair is. */
const ALIKE = 26
/** So much of the edge must be hair, and so much of what is above somebody the wall, in parts of the head's width. */
const [LEAST_HAIR, LEAST_WALL] = [0.12, 0.2]

/** Gaps in it close, and locks go, that are narrower than this, in parts of that gap. */
const LOCK = 0.12

/** The net lets everybody's hair end before the photo does. Where it goes on up to the edge, it is cut off and no flat cap. */
export function regainTop({ data, width, height }: Raster, figure: Float32Array, [face]: Face[]) {
  const middle = face.points[27][0]
  const from = Math.max(0, Math.round(middle - SIDE * face.box.height))
  const to = Math.min(width, Math.round(middle + SIDE * face.box.height))
  const most = Math.round(height * GAP)
  const tops = Array.from({ length: to - from }, (_, index) => {
    for (let y = 0; y < most; y++) if (figure[y * width + from + index] > 0.9) return y
    return most
  })
  const near = tops.flatMap((top, index) => (top < most ? [(top + 3) * width + from + index] : []))
  if (near.length < tops.length * 0.3 || Math.min(...tops) < 2) return
  const usual = [0, 1, 2].map(channel => {
    const values = near.map(pixel => toColour(data, pixel * 3)[channel])
    return values.toSorted((a, b) => a - b)[values.length >> 1]
  }) as Colour
  const isHair = (pixel: number) => distance(toColour(data, pixel * 3), usual) < ALIKE
  let [edge, wall, above] = [0, 0, 0]
  for (const [index, top] of tops.entries()) {
    if (isHair(from + index)) edge++
    for (let y = 0; y < top; y += 2) {
      above++
      if (!isHair(y * width + from + index)) wall++
    }
  }
  if (edge < tops.length * LEAST_HAIR || wall < above * LEAST_WALL) return
  const starts = near.map(pixel => pixel - 3 * width)
  const isAbove = (pixel: number) => {
    const x = pixel % width
    return x >= from && x < to && pixel <= tops[x - from] * width + x && isHair(pixel)
  }
  const found = flood(starts, width, figure.length, isAbove)
  // Single locks that stand up would be scraps: around them there is wall.
  const hair = blurPlane(
    figure.map((value, pixel) => Math.max(value, found[pixel])),
    width,
    Math.round(most * LOCK),
  )
  for (let pixel = 0; pixel < most * width; pixel++)
    if (figure[pixel] < 0.9) figure[pixel] = Math.max(figure[pixel], rise(0.45, 0.65, hair[pixel]))
}
