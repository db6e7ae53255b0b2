import type { Photo } from '../../sight/Seen'
import type { FoundThing } from '../../sight/things/findThings'
import type { Raster } from '../kit/Raster'
import { leafOf } from '../seasons/colourSeason'
import type { Camera, Light } from './traceSolids'

/** How tall furniture is, in metres, by the kinds that the net for things knows. */
const HEIGHTS: Record<number, number> = { 56: 0.84, 57: 0.82, 60: 0.75 }
const CHAIR = 56
const CHAIR_WIDTH = 0.54
/** Where the horizon lies (parts of the height) and the camera (metres), and how much they differ between photos. */
const HORIZON = { usual: 0.42, spread: 0.08 }
const EYE = { usual: 1.2, spread: 0.25 }
const LENS = 0.92
const NOISE = 0.08

/** Furniture whose size everybody knows tells how high the camera was, and where the horizon lies. */
export function readCamera({ width, height }: Raster, things: FoundThing[]): Camera {
  const known = things.filter(
    ({ kind, y, height: tall, score }) =>
      HEIGHTS[kind] && score > 0.35 && y + tall < height * 0.992 && (y > 2 || kind === CHAIR),
  )
  // The lower edge lies at horizon + eye · metre: the likeliest pair for all of them.
  const own = [1 / HORIZON.spread ** 2, 1 / EYE.spread ** 2]
  let [one, both, many] = [own[0], 0, own[1]]
  let [sum, product] = [own[0] * HORIZON.usual, own[1] * EYE.usual]
  for (const { kind, y, height: tall, width: wide } of known) {
    // Of a chair whose back is cut off the width tells the same.
    const metre = (y > 2 ? tall / HEIGHTS[kind] : wide / CHAIR_WIDTH) / height
    const edge = (y + tall) / height
    one += 1 / NOISE ** 2
    both += metre / NOISE ** 2
    many += metre ** 2 / NOISE ** 2
    sum += edge / NOISE ** 2
    product += (edge * metre) / NOISE ** 2
  }
  const whole = one * many - both ** 2
  const horizon = (sum * many - product * both) / whole
  const eye = (product * one - sum * both) / whole
  return {
    height: Math.max(0.6, eye),
    focal: LENS * Math.max(width, height),
    middle: width / 2,
    horizon: Math.min(0.6, horizon) * height,
  }
}

/** Where the floor begins that things can stand on, in parts of the height: some photos end above it. */
export function findFloor({ height }: Raster, things: FoundThing[]): number {
  const standing = things.filter(({ kind, score }) => STANDING.includes(kind) && score > 0.33)
  if (!standing.length) return USUAL_FLOOR
  if (standing.every(({ y }) => y > height * 0.72)) return BELOW
  const edges = standing.map(thing => (thing.y + thing.height) / height)
  // Whatever the photo cuts off stands nearer than its edge.
  if (Math.max(...edges) > 0.985) return 1
  return Math.min(1, Math.max(0.72, edges.toSorted((a, b) => a - b)[edges.length >> 1]))
}

/** Cars, boats and traffic lights. */
const LAST_OF_STREET = 12
const GREEN = 0.12

/** A place under the sky, without any furniture: among trees, in a street, or with blue above. */
export function isOutside({ data, width, height }: Raster, things: FoundThing[]): boolean {
  const sure = things.filter(({ score }) => score > 0.3)
  if (sure.some(({ kind }) => kind >= CHAIR)) return false
  if (sure.some(({ kind }) => kind > 0 && kind <= LAST_OF_STREET)) return true
  let [green, red, blue, count] = [0, 0, 0, 0]
  for (let at = 0; at < data.length; at += 51, count++) {
    green += leafOf(data[at], data[at + 1], data[at + 2])
    if (at > width * height) continue
    red += data[at]
    blue += data[at + 2]
  }
  return green > count * GREEN || blue > red * 1.2
}

const STANDING = [56, 57, 59, 60]
const BELOW = 1.2
const USUAL_FLOOR = 0.92

/** How wide things are of which people have one size, in metres. */
const WIDTHS: Record<number, number> = { 0: 0.5, 26: 0.35, 63: 0.34, 64: 0.08, 66: 0.42 }
const SMALL: Record<number, number> = { ...WIDTHS, 39: 0.08, 41: 0.09, 73: 0.2 }
const NARROW = 1.4

/** A photo that shows less than a man's length of the room has no place for furniture. */
export function isCloseUp({ width }: Raster, things: FoundThing[]): boolean {
  return showsLittle(width, things, WIDTHS, 0.5)
}

const showsLittle = (width: number, things: FoundThing[], widths: Record<number, number>, sure: number) =>
  things.some(({ kind, score, width: own }) => score > sure && (width * widths[kind]) / own < NARROW)

/** Benches, chairs, sofas, beds, screens and fridges, and how surely one makes a room. */
const FURNITURE = [13, 56, 57, 59, 62, 72]
const SURE = 0.34
/** How tall the face of a portrait is at least, in parts of the photo. */
const PORTRAIT = 0.2

/** What also stands in a room that is empty otherwise: plants, kitchens, clocks and vases. */
const FITTINGS = [58, 60, 61, 68, 69, 70, 71, 74, 75]

/**
 * A face, a desk from close by or a cup has no corner to furnish, and nobody in front of the sea wants an armchair there.
 * Rooms may well be empty.
 */
export function showsNoRoom({ raster, seen }: Photo, things: FoundThing[]): boolean {
  if (seen.faces.some(({ box }) => box.height > raster.height * PORTRAIT)) return true
  const sure = things.filter(({ score }) => score > SURE)
  if (sure.some(({ kind }) => FURNITURE.includes(kind))) return false
  return sure.some(({ kind }) => !FITTINGS.includes(kind)) || showsLittle(raster.width, things, SMALL, SURE)
}

/** From which side the light comes, how bright it is, and its tint. */
export function readLight(raster: Raster, x: number): Omit<Light, 'lamp'> {
  const { data, width, height } = raster
  const sides = [0, 0]
  const lights: [number, number][] = []
  for (let y = 0; y < height; y += 6) {
    for (let column = 0; column < width; column += 6) {
      const at = (y * width + column) * 3
      const light = toLight(data[at] * 0.3 + data[at + 1] * 0.59 + data[at + 2] * 0.11)
      sides[column < width / 2 ? 0 : 1] += light
      lights.push([light, at])
    }
  }
  lights.sort(([a], [b]) => a - b)
  const mean = (sides[0] + sides[1]) / lights.length
  const bright = lights.slice(Math.floor(lights.length * 0.7), Math.floor(lights.length * 0.95))
  const sums = [0, 1, 2].map(channel => bright.reduce((sum, [, at]) => sum + toLight(data[at + channel]), 0))
  const middle = (sums[0] + sums[1] + sums[2]) / 3 || 1
  return {
    side: sides[0] >= sides[1] ? -1 : 1,
    strength: Math.min(1.05, 0.3 + mean * 2.1),
    tint: sums.map(sum => 1 + Math.min(0.3, Math.max(-0.3, sum / middle - 1)) * 0.6),
    floor: readFloor(raster, x),
  }
}

/** The colour below a place on the lower edge, as light. */
function readFloor({ data, width, height }: Raster, x: number): number[] {
  const sums = [0, 0, 0]
  let count = 0
  for (let y = Math.round(height * 0.85); y < height; y += 4) {
    for (
      let column = Math.max(0, Math.round(x - width * 0.15));
      column < Math.min(width, x + width * 0.15);
      column += 4
    ) {
      for (const channel of [0, 1, 2]) sums[channel] += toLight(data[(y * width + column) * 3 + channel])
      count++
    }
  }
  return sums.map(sum => sum / Math.max(1, count))
}

const toLight = (value: number) => (value / 255) ** 2.2
