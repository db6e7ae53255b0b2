import { averagePlane, blurPlane } from '../../sight/plane/blurPlane'
import { splitColours } from '../../sight/plane/colourPlanes'
import { createGrain } from '../../sight/plane/createGrain'
import { guidePlane } from '../../sight/plane/guidePlane'
import { rise } from '../../sight/plane/rise'
import { clamp, type Raster } from '../kit/Raster'
import { findLedges } from './findLedges'
import type { Season } from './readSeason'
import { turnLight } from './turnLight'

type Spot = {
  colour: number[]
  light: number
  /** How much it is a leaf or grass, smooth ground, rocks and soil, or open to the sky below an edge: 0 to 1. */
  leaf: number
  ground: number
  earth: number
  edge: number
  /** How much lighter it is than all around it. */
  relief: number
  /** How light the lightest parts of the whole photo are. */
  brightest: number
  /** Chance that changes slowly. */
  drift: number
}

const SEASONS: Record<Season, (spot: Spot) => number[]> = {
  winter: ({ colour, light, leaf, ground, earth, edge, relief, brightest }) => {
    // Between leaves and stones it stays dark.
    const crown = rise(0.04, 0.62, leaf) * (0.36 + 0.54 * rise(-30, -2, relief))
    const crust = earth * rise(-7, 5, relief) * 0.85
    const snow = Math.min(0.95, Math.max(edge * 0.92, crown, crust, ground * 0.92))
    // Snow takes the shape of what it covers, and is no lighter than the sky.
    const white = 30 + brightest * 0.74 + light * 0.1 + Math.max(-60, Math.min(26, relief * 0.7))
    return colour.map((value, channel) => value + (white + [-8, 0, 10][channel] - value) * snow)
  },
  autumn: ({ colour, light, leaf, drift }) => {
    const red = rise(0.7, 0.3, drift)
    return colour.map((value, channel) => {
      const gold = [1.5, 0.92, 0.3][channel] + [-0.08, -0.3, -0.04][channel] * red
      return value + (light * gold + 8 - value) * leaf * 0.85
    })
  },
  spring: ({ colour, light, leaf, earth }) => {
    // Moss and the first grass grow where it was brown.
    const green = Math.max(leaf * 0.85, earth * 0.5)
    return colour.map((value, channel) => value + (light * [0.88, 1.24, 0.42][channel] + 8 - value) * green)
  },
  summer: ({ colour, light, leaf, earth }) => {
    const green = Math.max(leaf * 0.5, earth * 0.3)
    return colour.map((value, channel) => value + (light * [0.84, 1.2, 0.42][channel] + 8 - value) * green)
  },
}

const DARK = 25

/** The lower part of a photo, where it is not the wall of a house. */
export function findGround({ data, width, height }: Raster, figure: Float32Array): Float32Array {
  const light = Float32Array.from({ length: width * height }, (_, pixel) => data[pixel * 3 + 1])
  const around = blurPlane(light, width, Math.round(height / 60))
  const rough = blurPlane(
    light.map((value, pixel) => Math.abs(value - around[pixel])),
    width,
    Math.round(height / 40),
  )
  // In the dark the same roughness makes smaller differences.
  const ground = rough.map(
    (value, pixel) =>
      rise(0.6, 0.8, Math.floor(pixel / width) / height) *
      rise(0.19, 0.12, value / (around[pixel] + DARK)) *
      rise(24, 64, around[pixel]),
  )
  return followEdges({ data, width, height }, joinFoot(ground, figure, width))
}

/** So much of the height may lie between two parts of the ground: beyond more begins a house. */
const KERB = 0.05

/** Ground goes on from the foot of the photo, also behind people. */
function joinFoot(ground: Float32Array, figure: Float32Array, width: number): Float32Array {
  const height = ground.length / width
  const joined = new Float32Array(ground.length)
  const near = new Float32Array(width).fill(1)
  for (let y = height - 1; y >= 0; y--)
    for (let x = 0; x < width; x++) {
      const pixel = y * width + x
      const step = (Math.max(ground[pixel], figure[pixel]) - 0.5) / (height * KERB * 0.5)
      near[x] = near[x] && Math.min(1, Math.max(0, near[x] + step))
      joined[pixel] = ground[pixel] * rise(0, 0.3, near[x])
    }
  return averagePlane(joined, width, Math.round(height / 150))
}

/** Ends at the edges of what stands there. */
function followEdges(raster: Raster, mask: Float32Array): Float32Array {
  const [byRed, byGreen, byBlue, rest] = guidePlane(raster, mask, Math.round(raster.height / 40), 2e-3)
  const [red, green, blue] = splitColours(raster)
  return mask.map((value, pixel) =>
    Math.min(
      value * 1.6,
      1,
      Math.max(
        0,
        byRed[pixel] * red[pixel] + byGreen[pixel] * green[pixel] + byBlue[pixel] * blue[pixel] + rest[pixel],
      ),
    ),
  )
}

const lightOf = (red: number, green: number, blue: number) => red * 0.3 + green * 0.59 + blue * 0.11

/** How much a colour is that of leaves or grass, 0 to 1. */
export function leafOf(red: number, green: number, blue: number): number {
  const light = lightOf(red, green, blue)
  // In sunny haze everything is a little green.
  const haze = 22 * rise(110, 180, light)
  return rise(2, 30, green - blue) * rise(haze - 24, haze + 8, green - red * 0.92) * rise(235, 190, light)
}

/**
 * Light and leaves turn, and snow lies on the ground and on whatever has the sky above it. Where a place has no
 * `openness`, as in a room, only the light changes.
 */
export function colourSeason(
  raster: Raster,
  season: Season,
  { ground, figure, openness = 1 }: { ground: Float32Array; figure: Float32Array; openness?: number },
): Raster {
  const { data, width, height } = raster
  const turned = turnLight(raster, season, figure)
  const result = new Uint8Array(data.length)
  const drifts = createGrain(width, height, Math.round(height / 40), 3)
  const lights = lightsOf(raster)
  const around = blurPlane(lights, width, Math.max(4, Math.round(height / 90)))
  const ledges = season === 'winter' ? findLedges(lights, width) : undefined
  const leaves = followEdges(
    raster,
    lights.map((_, pixel) => leafOf(data[pixel * 3], data[pixel * 3 + 1], data[pixel * 3 + 2])),
  )
  const rough = findRough(lights, around, width)
  const earth = findEarth(raster, rough)
  // What people stand on was made by people: nothing grows there.
  const isWild = !figure.some(value => value > 0.5)
  const brightest = lightsOf(turned)
    .filter((_, pixel) => pixel % 97 === 0)
    .sort()
  for (const [pixel, own] of lights.entries()) {
    const at = pixel * 3
    const colour = [turned.data[at], turned.data[at + 1], turned.data[at + 2]]
    // In the dark colours say little.
    const leaf = leaves[pixel] * openness * rise(16, 46, around[pixel]) * rough[pixel]
    const next = SEASONS[season]({
      colour,
      light: lightOf(colour[0], colour[1], colour[2]),
      leaf,
      edge: (ledges?.[pixel] ?? 0) * openness,
      ground: ground[pixel] * openness,
      earth:
        earth[pixel] *
        openness *
        (1 - leaf) *
        (season === 'winter' ? 1 : isWild ? meadowAt(raster, pixel) : 0),
      relief: own - around[pixel],
      brightest: brightest[Math.floor(brightest.length * 0.95)],
      drift: drifts[pixel],
    })
    for (const channel of [0, 1, 2]) result[at + channel] = clamp(next[channel])
  }
  return { data: result, width, height }
}

/** Dry grass is pale; what is as red as bricks or as dark as lava has no meadow on it. */
const meadowAt = ({ data }: Raster, pixel: number) =>
  rise(78, 50, data[pixel * 3] - data[pixel * 3 + 2]) * rise(52, 88, data[pixel * 3 + 1])

const lightsOf = ({ data, width, height }: Raster) =>
  Float32Array.from({ length: width * height }, (_, pixel) =>
    lightOf(data[pixel * 3], data[pixel * 3 + 1], data[pixel * 3 + 2]),
  )

/** How much each place has what leaves and stones have, and haze, water and skies don't: small lights and shadows. */
function findRough(lights: Float32Array, around: Float32Array, width: number): Float32Array {
  const change = blurPlane(
    lights.map((value, pixel) => Math.abs(value - around[pixel])),
    width,
    Math.round(lights.length / width / 50),
  )
  return change.map((value, pixel) => rise(0.03, 0.1, value / (around[pixel] + DARK)))
}

/** Rocks, soil and dry grass: rough, and browner than water, in the lower part of a photo. */
function findEarth({ data, width, height }: Raster, rough: Float32Array): Float32Array {
  const earth = rough.map(
    (value, pixel) =>
      value *
      rise(6, 30, data[pixel * 3] - data[pixel * 3 + 2]) *
      rise(0.42, 0.6, Math.floor(pixel / width) / height),
  )
  return blurPlane(earth, width, Math.round(height / 200))
}
