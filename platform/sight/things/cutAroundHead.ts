import { type Colour, listColours } from '../colourGroups'
import { cropPhoto } from '../cropPhoto'
import { keepMain } from '../pieces'
import { blurPlane } from '../plane/blurPlane'
import { resizePlane } from '../plane/resizePlane'
import { rise } from '../plane/rise'
import type { Box, Photo } from '../Seen'
import { cutAlongEdges } from './cutAlongEdges'
import { isClose } from './isClose'
import { modelColours } from './modelColours'

const SIDE = 180
/** How much is looked at, in widths of the head; in halves of that from its middle, what must be fur, and what hardly is. */
const [AROUND, FUR, GROUND] = [2.4, 0.62, 1.5]
const ROUNDS = 3
/** How much of a face must stay. */
const LEAST = 0.9
/** Half as wide as a chest, in widths of the head. */
const CHEST = 0.24

/** Takes away from the outline of an animal whatever beside its head has other colours: chairs, and shelves behind its ears. */
export async function cutAroundHead(photo: Photo, head: Box): Promise<Float32Array> {
  const { width, figure } = photo.seen
  const side = head.width * AROUND
  const [left, top] = [head.x + (head.width - side) / 2, head.y + (head.height - side) / 2].map(Math.round)
  const near = await cropPhoto(photo, { x: left, y: top, width: side, height: side }, SIDE, SIDE)
  const colours = listColours(near.raster)
  const guess = colours.map((_, pixel) => {
    const [x, y] = [pixel % SIDE, Math.floor(pixel / SIDE)].map(at => (at / SIDE - 0.5) * AROUND * 2)
    // Ears reach further than cheeks.
    const far = Math.hypot(x * (y < 0 ? 1 : 1.1), y < 0 ? y * 0.86 : y)
    const between = rise(0.5, 0.25, Math.abs(x)) * rise(-0.6, -0.85, y)
    return near.seen.figure[pixel] < 0.3 ? 0 : (0.97 - 0.94 * rise(FUR, GROUND, far)) * (1 - 0.8 * between)
  })
  const cut = cutAlongEdges(colours, SIDE)
  let mask = Float32Array.from(guess)
  for (let round = 0; round < ROUNDS; round++) {
    const pick = (isIn: (pixel: number) => boolean): Colour[] => colours.filter((_, pixel) => isIn(pixel))
    const fur = modelColours(
      pick(pixel => mask[pixel] > 0.5 && guess[pixel] > 0.6),
      5,
    )
    const rest = modelColours(
      pick(pixel => mask[pixel] < 0.5 && guess[pixel] < 0.4),
      10,
    )
    if (!fur || !rest) return figure
    mask = cut(
      Float32Array.from(guess, (value, pixel) => {
        const colour = Math.min(3, Math.max(-3, fur(colours[pixel]) - rest(colours[pixel])))
        return value ? 0.05 * colour + 0.1 * Math.log(value / (1 - value)) : -1
      }),
    )
  }
  const main = keepMain(mask, SIDE)
  const sure = Array.from(guess.keys()).filter(pixel => guess[pixel] > 0.9)
  // Whose fur is like the ground would lose half a face.
  if (!main || sure.filter(pixel => main[pixel] > 0.5).length < sure.length * LEAST) return figure
  const isNear = isClose(photo.seen)
  const size = { width: Math.round(side), height: Math.round(side) }
  const own = resizePlane(blurPlane(main, SIDE, 1), { width: SIDE, height: SIDE }, size)
  return figure.map((value, pixel) => {
    const [x, y] = [(pixel % width) - left, Math.floor(pixel / width) - top]
    if (!value || x < 0 || y < 0 || x >= size.width || y >= size.height) return isNear ? 0 : value
    // Further down are its chest and legs; of those who are close, no more than a chest.
    const aside = Math.abs(x / size.width - 0.5) * AROUND
    const isBody = rise(0.6, 0.66, y / size.height) * (isNear ? rise(CHEST, CHEST - 0.03, aside) : 1)
    return value * Math.max(isBody, rise(0.3, 0.7, own[y * size.width + x]))
  })
}
