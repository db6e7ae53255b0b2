import { averagePlane, blurPlane } from '../../sight/plane/blurPlane'
import { splitColours } from '../../sight/plane/colourPlanes'
import { createGrain } from '../../sight/plane/createGrain'
import { guidePlane } from '../../sight/plane/guidePlane'
import { rise } from '../../sight/plane/rise'
import { clamp, type Raster } from '../kit/Raster'
import { findLedges } from './findLedges'

export type Season = 'winter' | 'spring' | 'summer' | 'autumn'

/** Snow on a roof or a snowman make no winter where another season was chosen. */
export function readSeason(wish: string): Season {
  const named = (['winter', 'spring', 'summer', 'autumn'] as const).find(season => wish.includes(season))
  return named ?? (/snow/.test(wish) ? 'winter' : 'summer')
}

type Spot = {
  colour: number[]
  light: number
  /** How much it is a leaf or grass, the ground, or lies open to the sky below something darker: 0 to 1. */
  leaf: number
  ground: number
  edge: number
  /** How much lighter it is than all around it. */
  relief: number
  /** How light the lightest parts of the whole photo are. */
  brightest: number
  /** Chance that changes slowly, and from pixel to pixel. */
  drift: number
  speck: number
}

const SEASONS: Record<Season, (spot: Spot) => number[]> = {
  winter: ({ colour, light, leaf, ground, edge, relief, brightest }) => {
    // Between leaves it stays dark.
    const crown = rise(0.04, 0.62, leaf) * (0.36 + 0.54 * rise(-30, -2, relief))
    const snow = Math.min(0.95, Math.max(edge * 0.92, crown, ground * 0.92))
    // Snow takes the shape of what it covers, and is no lighter than the sky.
    const white = 30 + brightest * 0.74 + light * 0.1 + Math.max(-60, Math.min(26, relief * 0.7))
    const grey = light * 0.93 + 12
    // A blue sky is one of summer.
    const own = 0.54 - rise(20, 110, colour[2] - colour[0]) * 0.3
    return colour.map((value, channel) => {
      const cold = value * own + grey * (1 - own) + [-8, 0, 11][channel]
      return cold + (white + [-8, 0, 10][channel] - cold) * snow
    })
  },
  autumn: ({ colour, light, leaf, drift }) => {
    const gold = drift > 0.5 ? [1.5, 0.92, 0.3] : [1.42, 0.62, 0.26]
    return colour.map((value, channel) => {
      const turned = value + (light * gold[channel] + 8 - value) * leaf * 0.9
      return turned * [1.05, 0.99, 0.88][channel]
    })
  },
  spring: ({ colour, light, leaf, drift, speck }) => {
    const bloom = rise(0.62, 0.7, speck) * rise(0.5, 0.62, drift) * rise(30, 70, light)
    return colour.map((value, channel) => {
      const fresh = value + (light * [0.94, 1.26, 0.52][channel] + 6 - value) * leaf * 0.7
      return fresh + ([255, 214, 226][channel] * (0.6 + light / 400) - fresh) * leaf * bloom * 0.9
    })
  },
  summer: ({ colour, light, leaf }) => {
    // The sun is warm, skies and water stay blue.
    const warm = rise(50, -10, colour[2] - colour[0])
    return colour.map((value, channel) => {
      const lush = value + (light * [0.84, 1.2, 0.42][channel] + 8 - value) * leaf * 0.4
      const strong = light + (lush - light) * 1.16
      return (strong - 128) * 1.1 + 136 + [11, 5, -10][channel] * warm
    })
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
 * Leaves turn, and snow lies on the ground and on whatever has the sky above it. Where a place has no `openness`, as in
 * a room, only the light changes.
 */
export function colourSeason(raster: Raster, season: Season, ground: Float32Array, openness = 1): Raster {
  const { data, width, height } = raster
  const result = new Uint8Array(data.length)
  const drifts = createGrain(width, height, 7, 3)
  const specks = createGrain(width, height, 1, 5)
  const lights = Float32Array.from({ length: width * height }, (_, pixel) =>
    lightOf(data[pixel * 3], data[pixel * 3 + 1], data[pixel * 3 + 2]),
  )
  const around = blurPlane(lights, width, Math.max(4, Math.round(height / 90)))
  const ledges = season === 'winter' ? findLedges(lights, width) : undefined
  // Photos know colours only in blocks of pixels.
  const leaves = blurPlane(
    lights.map((_, pixel) => leafOf(data[pixel * 3], data[pixel * 3 + 1], data[pixel * 3 + 2])),
    width,
    Math.round(height / 250),
  )
  const brightest = lights.filter((_, pixel) => pixel % 97 === 0).sort()
  for (const [pixel, light] of lights.entries()) {
    const at = pixel * 3
    const colour = SEASONS[season]({
      colour: [data[at], data[at + 1], data[at + 2]],
      light,
      // In the dark colours say little.
      leaf: leaves[pixel] * openness * rise(16, 46, around[pixel]),
      edge: (ledges?.[pixel] ?? 0) * openness,
      ground: ground[pixel] * openness,
      relief: light - around[pixel],
      brightest: brightest[Math.floor(brightest.length * 0.95)],
      drift: drifts[pixel],
      speck: specks[pixel],
    })
    for (const channel of [0, 1, 2]) result[at + channel] = clamp(colour[channel])
  }
  return { data: result, width, height }
}
