import { fillShape } from '../../sight/fillShape'
import type { Face, Photo, Point } from '../../sight/Seen'
import { measureGain } from '../guests/evenLight'
import { type Colour, channelsOf, lightnessOf, mix } from '../kit/colours'
import type { Raster } from '../kit/Raster'

/** Skin in even daylight, from dark to light. */
const NATURAL = [
  '#3b2118',
  '#54301f',
  '#6f4029',
  '#8d5636',
  '#a96c46',
  '#c68a60',
  '#dda780',
  '#edc09d',
  '#f8d6ba',
]
const NATURE = 0.5
/** Cheeks and nose: no beard, no brows, no shade of the hair. */
export const CHEEKS = [1, 3, 5, 31, 33, 35, 11, 13, 15, 45, 42, 27, 39, 36]

/** The colour of somebody's cheeks as the photo shows them: a neck in it is a little darker. */
export function readCheeks(photo: Photo, face: Face): number[] {
  return meanOf(sortCheeks(photo, face), 0.3, 0.7) ?? channelsOf(face.skin)
}

/** The colour of somebody's skin where light falls on it. Lamps and tired cameras may tint it, but not make it grey. */
export function readSkin(photo: Photo, face: Face): Colour {
  const mean = meanOf(sortCheeks(photo, face), 0.48, 0.72)
  if (!mean) return toNatural(face.skin)
  const gain = measureGain(photo, face)
  const lit = mean.map(value => Math.round(Math.min(250, value * gain)))
  return toNatural(`#${lit.map(value => value.toString(16).padStart(2, '0')).join('')}`)
}

/** The colours of both cheeks and the nose, the darkest first. */
function sortCheeks({ raster, seen }: Photo, { points }: Face): number[][] {
  const shape = fillShape(
    CHEEKS.map(index => points[index]),
    seen,
  )
  const colours: number[][] = []
  for (let pixel = 0; pixel < shape.length; pixel += 2)
    if (shape[pixel]) colours.push(Array.from(raster.data.subarray(pixel * 3, pixel * 3 + 3)))
  return colours.sort((a, b) => lightOf(a) - lightOf(b))
}

function meanOf(colours: number[][], from: number, to: number): number[] | undefined {
  const part = colours.slice(Math.floor(colours.length * from), Math.ceil(colours.length * to))
  if (colours.length < 20) return undefined
  return [0, 1, 2].map(channel => part.reduce((sum, colour) => sum + colour[channel], 0) / part.length)
}

/** As light as before, in a hue that skin has. */
function toNatural(skin: Colour): Colour {
  const light = lightnessOf(skin)
  const next = NATURAL.findIndex(colour => lightnessOf(colour) > light)
  if (next < 0) return mix(skin, NATURAL[NATURAL.length - 1], NATURE)
  if (!next) return mix(skin, NATURAL[0], NATURE)
  const [low, high] = [NATURAL[next - 1], NATURAL[next]]
  const share = (light - lightnessOf(low)) / (lightnessOf(high) - lightnessOf(low))
  return mix(skin, mix(low, high, share), NATURE)
}

export const lightOf = (colour: ArrayLike<number>) => colour[0] * 0.3 + colour[1] * 0.59 + colour[2] * 0.11

/** Chin and upper lip must both be this much darker than the cheeks: shade falls on one of them. */
const BEARD = { chin: 0.86, lip: 0.78 }
const FULL_BEARD = { chin: 0.82, jaw: 0.5 }

export function hasBeard({ raster }: Photo, { points }: Face): boolean {
  const between = (from: number, to: number, share: number): Point => [
    points[from][0] + (points[to][0] - points[from][0]) * share,
    points[from][1] + (points[to][1] - points[from][1]) * share,
  ]
  const reach = Math.max(1, Math.abs(points[54][0] - points[48][0]) / 14)
  const read = (...places: Point[]) => Math.max(...places.map(place => readLight(raster, place, reach)))
  const left = read(between(3, 31, 0.45), between(2, 31, 0.6))
  const cheeks = Math.min(left, read(between(13, 35, 0.45), between(14, 35, 0.6)))
  const lip = read(between(33, 51, 0.55), between(32, 50, 0.6), between(34, 52, 0.6))
  const chin = read(between(57, 8, 0.6))
  if (lip < cheeks * BEARD.lip && chin < cheeks * BEARD.chin) return true
  // In the sun only the cheeks tell it.
  const jaw = Math.max(read(between(4, 48, 0.3)), read(between(12, 54, 0.3)))
  return chin < cheeks * FULL_BEARD.chin && jaw < left * FULL_BEARD.jaw
}

function readLight({ data, width, height }: Raster, [x, y]: Point, reach: number): number {
  let [sum, count] = [0, 0]
  for (let row = Math.round(y - reach); row <= y + reach; row++)
    for (let column = Math.round(x - reach); column <= x + reach; column++) {
      if (row < 0 || column < 0 || row >= height || column >= width) continue
      sum += lightOf(data.subarray((row * width + column) * 3, (row * width + column) * 3 + 3))
      count++
    }
  return count ? sum / count + 1 : 128
}
