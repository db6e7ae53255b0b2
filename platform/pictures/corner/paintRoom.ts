import { type Colour, collectGroups, countNearest, toColour } from '../../sight/colourGroups'
import { flood } from '../../sight/pieces'
import { blurPlane } from '../../sight/plane/blurPlane'
import { followEdges } from '../../sight/plane/followEdges'
import { rise } from '../../sight/plane/rise'
import type { FoundThing } from '../../sight/things/findThings'
import { channelsOf, type Colour as Paint } from '../kit/colours'
import { clamp, type Raster, readRaster, toSharp } from '../kit/Raster'

/** In how many pixels across walls and floors are looked for. */
const SMALL = 360
/** Where a wall begins and where a floor does, in parts of the height. */
const [ABOVE, BELOW] = [0.12, 0.94]
/** How unlike the main colour of a wall its other parts are at most: its shadows count less than its hue. */
const [UNLIKE, SHADOW] = [30, 0.25]
/** From which strength on a colour tells a floor from all else, and how much of it may differ for its light. */
const [STRONG, HUE] = [32, 0.36]
/** Of less there is nothing to paint, in parts of the photo. */
const LEAST = 0.06
/** Chairs, sofas, beds and people stand in front of what is painted. */
const STANDING = [0, 15, 16, 56, 57, 59]
const SURE = 0.3
/** How much of its own colour a surface keeps, and how much lighter or darker it becomes at most. */
const OWN = 0.1
const [DARKER, LIGHTER] = [0.6, 2]
/** How much of a surface is darker than what counts as its own light. */
const LIT = 0.8
/** What lies in the dark shows no paint. */
const DARK = 52

/** A room with other paint on its walls and another floor, in the light that falls on them. */
export async function paintRoom(
  raster: Raster,
  things: FoundThing[],
  { wall, floor }: { wall: Paint; floor: Paint },
): Promise<Raster> {
  const small = await readRaster(toSharp(raster).resize(SMALL))
  const scale = small.width / raster.width
  const standing = things
    .filter(({ kind, score }) => score > SURE && STANDING.includes(kind))
    .map(({ x, y, width, height }) => ({
      x: x * scale,
      y: y * scale,
      width: width * scale,
      height: height * scale,
    }))
  const isFree = (pixel: number) => {
    const [x, y] = [pixel % small.width, Math.floor(pixel / small.width)]
    return !standing.some(box => x > box.x && x < box.x + box.width && y > box.y && y < box.y + box.height)
  }
  const colours = Array.from({ length: small.width * small.height }, (_, pixel) =>
    toColour(small.data, pixel * 3),
  )
  const walls = findSurface(colours, small, isFree, row => row < ABOVE)
  const floors = findSurface(colours, small, isFree, row => row > BELOW)
  const painted = walls ? paint(raster, followEdges(raster, small, walls, { tolerance: 1e-3 }), wall) : raster
  if (!floors) return painted
  const free = floors.map((value, pixel) => value * (1 - (walls?.[pixel] ?? 0)))
  return paint(painted, followEdges(raster, small, free, { tolerance: 1e-3 }), floor)
}

/** All that is like most of what lies at an edge of a photo, and hangs together with it. */
function findSurface(
  colours: Colour[],
  { width, height }: Raster,
  isFree: (pixel: number) => boolean,
  isEdge: (row: number) => boolean,
): Float32Array | undefined {
  const edge = colours.flatMap((_, pixel) =>
    isEdge(Math.floor(pixel / width) / height) && isFree(pixel) ? [pixel] : [],
  )
  if (edge.length < width) return undefined
  const own = edge.map(pixel => colours[pixel])
  const groups = collectGroups(own, 3)
  const counts = countNearest(own, groups)
  const main = groups[counts.indexOf(Math.max(...counts))]
  const isStrong = Math.hypot(main[1], main[2]) > STRONG
  const hueOf = ([light, red, yellow]: Colour) => [red / (light + 8), yellow / (light + 8)]
  const [red, yellow] = hueOf(main)
  const isAlike = (pixel: number) => {
    const own = colours[pixel]
    if (!isFree(pixel)) return false
    if (!isStrong) return Math.hypot((own[0] - main[0]) * SHADOW, own[1] - main[1], own[2] - main[2]) < UNLIKE
    // Boards of red wood are as red in the shade as in the sun.
    const [ownRed, ownYellow] = hueOf(own)
    return Math.hypot(ownRed - red, ownYellow - yellow) < HUE
  }
  // Such a floor is also known between the legs of a table.
  const lower = Array.from(colours.keys()).slice(colours.length / 2)
  const starts = isStrong && isEdge(1) ? lower : edge
  const surface = flood(starts, width, colours.length, isAlike)
  const whole = surface.reduce((sum, value) => sum + value, 0)
  // Joints and small shadows are painted over.
  return whole > colours.length * LEAST
    ? blurPlane(Float32Array.from(surface), width, 1).map(value => rise(0.25, 0.75, value))
    : undefined
}

function paint(raster: Raster, mask: Float32Array, colour: Paint): Raster {
  const { data, width, height } = raster
  const paints = channelsOf(colour)
  const lights = mask.map(
    (_, pixel) => data[pixel * 3] * 0.3 + data[pixel * 3 + 1] * 0.59 + data[pixel * 3 + 2] * 0.11,
  )
  const sorted = lights.filter((_, pixel) => pixel % 7 === 0 && mask[pixel] > 0.6).sort()
  // White paint is no lighter than white, where most light falls on it.
  const middle = sorted[Math.floor(sorted.length * LIT)] ?? 0
  if (middle < DARK) return raster
  const mean = paints[0] * 0.3 + paints[1] * 0.59 + paints[2] * 0.11
  // In a dim room white paint is grey.
  const strength = Math.min(1, Math.max(DARKER, (middle * LIGHTER) / mean))
  const result = data.map((value, at) => {
    const pixel = Math.floor(at / 3)
    const share = mask[pixel] * (1 - OWN)
    if (!share) return value
    const next = paints[at % 3] * strength * Math.min(1.1, lights[pixel] / middle)
    return clamp(value + (next - value) * share)
  })
  return { data: result, width, height }
}
