/*
 * Treats pictures as flat arrays of three bytes per pixel, so that effects can be plain loops
 * between one sharp pipeline and the next. `readRaster` and `toSharp` are the way in and out, and
 * functions that change a picture return a new raster and leave the given one alone. Spots for
 * `wobble` come from square noise tiles, which are built from a fixed seed and kept per size for
 * the life of the module. The same size therefore bends a picture the same way each time.
 */
import sharp, { type Sharp } from 'sharp'
import { createRandom } from './chance'

/** Pixels of a picture: red, green and blue, row by row. */
export type Raster = { data: Uint8Array; width: number; height: number }

const TILE_SIDE = 512
/**
 * Works as a remainder because the side is a power of two, and wraps negatives too: -1 & 511 is
 * 511. The shift by 9 in `noiseOf` stands for the same 512, so the three must change together.
 */
const TILE_MASK = TILE_SIDE - 1
const noises = new Map<number, Float32Array>()

export async function readRaster(picture: Sharp): Promise<Raster> {
  // The loops below step three bytes per pixel, so alpha has to be gone before the raw bytes are
  // taken.
  const { data, info } = await picture
    .removeAlpha()
    .toColourspace('srgb')
    .raw()
    .toBuffer({ resolveWithObject: true })
  return { data, width: info.width, height: info.height }
}

export function toSharp({ data, width, height }: Raster): Sharp {
  return sharp(data, { raw: { width, height, channels: 3 } })
}

export function blurRaster(raster: Raster, sigma: number): Promise<Raster> {
  return readRaster(toSharp(raster).blur(sigma))
}

/** The first picture with a share of the second, 0 to 1. */
export function mixRasters(first: Raster, second: Raster, share: number): Raster {
  // Bytes are paired by index alone, so both pictures need the same size. Storing cuts fractions:
  // 100 and 201 at a share of 0.5 give 150.
  return { ...first, data: first.data.map((value, at) => value + (second.data[at] - value) * share) }
}

/** Unevenness between about -1 and 1 that repeats without seams; a bigger `size` gives bigger spots. */
export function noiseOf(size: number): (x: number, y: number) => number {
  let tile = noises.get(size)
  if (!tile) {
    tile = createNoise(size)
    noises.set(size, tile)
  }
  const values = tile
  return (x, y) => values[((y & TILE_MASK) << 9) | (x & TILE_MASK)] as number
}

function createNoise(size: number): Float32Array {
  const random = createRandom(size + 77)
  let tile: Float32Array = Float32Array.from({ length: TILE_SIDE * TILE_SIDE }, () => random() - 0.5)
  // Each pass also swaps rows and columns, so an even number is needed: four passes blur twice in
  // both directions and leave the tile upright. Size 0 keeps the raw grain.
  if (size > 0) for (let pass = 0; pass < 4; pass++) tile = blurRows(tile, size)
  let sum = 0
  for (const value of tile) sum += value * value
  // Blurring flattens the noise, more so for big sizes. Dividing by twice the root mean square
  // brings it back to a typical swing of 0.5, whatever the size.
  const strength = 1 / (2 * Math.sqrt(sum / tile.length))
  return tile.map(value => Math.max(-1.4, Math.min(1.4, value * strength)))
}

/** Blurs along the rows and turns the tile, so that the next pass blurs the other way. */
function blurRows(tile: Float32Array, radius: number): Float32Array {
  const result = new Float32Array(tile.length)
  const at = (row: number, column: number) => tile[row * TILE_SIDE + (column & TILE_MASK)] as number
  for (let row = 0; row < TILE_SIDE; row++) {
    let sum = 0
    for (let column = -radius; column <= radius; column++) sum += at(row, column)
    for (let column = 0; column < TILE_SIDE; column++) {
      result[column * TILE_SIDE + row] = sum / (2 * radius + 1)
      // The window slides by taking in one value and dropping one, so the cost doesn't grow with
      // the radius. Columns wrap in `at`, which is what makes the tile seamless.
      sum += at(row, column + radius + 1) - at(row, column - radius)
    }
  }
  return result
}

/** Moves every pixel a little, as a hand or wet paper would. */
export function wobble(raster: Raster, distance: number, size = 8): Raster {
  const { data, width, height } = raster
  const result = new Uint8Array(data.length)
  const noise = noiseOf(size)
  for (let y = 0, to = 0; y < height; y++) {
    for (let x = 0; x < width; x++, to += 3) {
      const fromX = Math.min(width - 1, Math.max(0, Math.round(x + noise(x, y) * distance)))
      // The offset reads another spot of the same tile; without it both shifts would be equal and
      // pixels would move along one diagonal only.
      const fromY = Math.min(height - 1, Math.max(0, Math.round(y + noise(x + 201, y + 97) * distance)))
      const from = (fromY * width + fromX) * 3
      result[to] = data[from] as number
      result[to + 1] = data[from + 1] as number
      result[to + 2] = data[from + 2] as number
    }
  }
  return { data: result, width, height }
}

/** How much the colour changes around each pixel, 0 to 255. */
export function findEdges({ data, width, height }: Raster, reach: number): Uint8Array {
  // A border as wide as `reach` stays 0, because its neighbours would lie outside the picture.
  const edges = new Uint8Array(width * height)
  for (let y = reach; y < height - reach; y++) {
    for (let x = reach; x < width - reach; x++) {
      const at = (y * width + x) * 3
      const across = reach * 3
      const down = reach * width * 3
      let most = 0
      for (let channel = 0; channel < 3; channel++) {
        const here = at + channel
        const sideways = Math.abs((data[here - across] as number) - (data[here + across] as number))
        const upwards = Math.abs((data[here - down] as number) - (data[here + down] as number))
        most = Math.max(most, sideways, upwards)
      }
      edges[y * width + x] = most
    }
  }
  return edges
}

/** Gives paint a body: light from the upper left on every ridge. */
export function emboss(raster: Raster, strength: number): Raster {
  const { data, width, height } = raster
  const result = Uint8Array.from(data)
  // One row and one pixel in bytes: the distance to the upper left neighbour.
  const back = (width + 1) * 3
  for (let at = back; at < width * height * 3 - back; at += 3) {
    // Green stands in for lightness. With 140 here and 100 before, the rise of 40 is cut to 22,
    // and a strength of 0.5 adds 11 to all three channels.
    const rise = (data[at + 1] as number) - (data[at + 1 - back] as number)
    const light = Math.max(-22, Math.min(22, rise)) * strength
    for (let channel = 0; channel < 3; channel++)
      result[at + channel] = clamp((data[at + channel] as number) + light)
  }
  return { data: result, width, height }
}

export function mapPixels(
  raster: Raster,
  change: (value: number, channel: number, x: number, y: number) => number,
): Raster {
  const { data, width, height } = raster
  const result = new Uint8Array(data.length)
  for (let y = 0, at = 0; y < height; y++) {
    for (let x = 0; x < width; x++) {
      for (let channel = 0; channel < 3; channel++, at++)
        result[at] = clamp(change(data[at] as number, channel, x, y))
    }
  }
  return { data: result, width, height }
}

export function clamp(value: number): number {
  // A `Uint8Array` wraps instead of stopping, so 256 would turn into 0 and -1 into 255.
  return Math.min(255, Math.max(0, value))
}
