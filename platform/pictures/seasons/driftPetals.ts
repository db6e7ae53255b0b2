import type { Photo } from '../../sight/Seen'
import type { Colour } from '../kit/colours'
import { darken } from '../kit/colours'
import { Pen } from '../kit/Pen'
import { type Raster, readRaster, toSharp } from '../kit/Raster'
import type { Season } from './readSeason'

const PETALS: Partial<Record<Season, Colour[]>> = {
  spring: ['#fbd5e0', '#f6bccd', '#fde9ef', '#f2a6bd'],
  autumn: ['#d2752a', '#b8452a', '#e0a13a', '#c98a34'],
}
/** Far ones are small, near ones out of focus: how many there are, how long, and how blurred, in parts of the height. */
const LAYERS = [
  { count: 26, from: 0.024, to: 0.038, blur: 0.0008 },
  { count: 14, from: 0.045, to: 0.065, blur: 0.002 },
  { count: 7, from: 0.1, to: 0.14, blur: 0.011 },
]
/** Nobody has one before the face: so far around it, in parts of its size. */
const AROUND = 0.25

/** From a tree that the photo doesn't show the wind brings petals in spring, and leaves in autumn. */
export async function driftPetals(raster: Raster, { faces }: Photo['seen'], season: Season): Promise<Raster> {
  const { width, height } = raster
  const colours = PETALS[season]
  if (!colours) return raster
  const pen = new Pen(17, width, height)
  const isFree = (x: number, y: number, long: number) =>
    faces.every(({ box }) => {
      const [aside, above] = [box.width * AROUND + long, box.height * AROUND * 2 + long]
      return (
        x < box.x - aside ||
        x > box.x + box.width + aside ||
        y < box.y - above ||
        y > box.y + box.height + long
      )
    })
  for (const { count, from, to, blur } of LAYERS)
    pen.blur(height * blur, () =>
      pen.times(count, () => {
        const [x, y, long] = [pen.between(0, width), pen.between(0, height), height * pen.between(from, to)]
        const [turn, flat, colour] = [pen.between(0, 360), pen.between(0.45, 1), pen.pick(colours)]
        if (isFree(x, y, long))
          pen.place({ x, y, turn, scale: long / 36, scaleY: (long / 36) * flat }, () => {
            pen.path('M0 0C8 -14 28 -13 36 0C26 11 8 11 0 0Z', colour)
            pen.path('M0 0C8 11 26 11 36 0Z', darken(colour, 0.1))
          })
      }),
    )
  return readRaster(toSharp(raster).composite([{ input: pen.svg('all', width, height) }]))
}
