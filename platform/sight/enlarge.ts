import { type Raster, readRaster, toSharp } from '../pictures/kit/Raster'
import { cutRaster } from './cutRaster'
import { averagePlane } from './plane/blurPlane'
import { type ColourPlanes, joinColours, readLight, splitColours } from './plane/colourPlanes'
import { softenPlane } from './plane/drawContours'
import { findFlow, smearPlane } from './plane/findFlow'
import { rise } from './plane/rise'
import { readUpright } from './readUpright'

const MAX_SIDE = 4096
const FACTOR = 2
/** Very small pictures grow up to this side, four times at most. */
const LEAST_SIDE = 1024
/** Larger results have enough details of their own, and would take too long. */
const MOST_PIXELS = 5_000_000
const JPEG = { quality: 93 }

/** A larger and clearer picture: blocks and noise go, edges become fine lines again. */
export async function enlarge(file: Uint8Array): Promise<Uint8Array> {
  const upright = await readUpright(file)
  const { width, height } = upright
  const long = Math.max(width, height)
  const factor = Math.min(MAX_SIDE / long, Math.max(FACTOR, Math.min(4, LEAST_SIDE / long)))
  const size = { width: Math.round(width * factor), height: Math.round(height * factor) }
  const large = toSharp(upright).resize({ ...size, fit: 'fill', kernel: 'lanczos3' })
  if (size.width * size.height > MOST_PIXELS) return large.sharpen({ sigma: 1.2 }).jpeg(JPEG).toBuffer()
  return toSharp(clearStrips(await readRaster(large), factor))
    .jpeg(JPEG)
    .toBuffer()
}

const STRIP = 400
const OVERLAP = 24

/** Large pictures would take too much memory at once. */
function clearStrips(picture: Raster, factor: number): Raster {
  const { width, height } = picture
  const data = new Uint8Array(picture.data.length)
  for (let top = 0; top < height; top += STRIP) {
    const start = Math.max(0, top - OVERLAP)
    const end = Math.min(height, top + STRIP + OVERLAP)
    const part = cutRaster(picture, { x: 0, y: start, width, height: end - start })
    const skipped = (top - start) * width * 3
    const rows = Math.min(STRIP, height - top)
    data.set(clearPicture(part, factor).data.subarray(skipped, skipped + rows * width * 3), top * width * 3)
  }
  return { data, width, height }
}

/** More of it draws outlines around people and makes fangs of their teeth. */
const SHARPNESS = 0.4

/** Makes a picture clear that was enlarged by a factor: smooths along its long edges, and sharpens it a little. */
export function clearPicture(picture: Raster, factor: number): Raster {
  const { width } = picture
  const colours = splitColours(picture)
  const light = readLight(colours)
  const flow = findFlow(light, width, Math.round(3 * factor))
  const along = smearPlane(light, flow, width, Math.round(2 * factor))
  const calm = averagePlane(light, width, Math.max(1, Math.round(factor / 2)))
  const smooth = along.map((value, pixel) => {
    // Beards and teeth have short edges in many directions: they stay what they are.
    const isEdge = rise(0.6, 0.9, flow.clarity[pixel])
    const difference = Math.abs(light[pixel] - calm[pixel])
    // Faint unevenness beside edges is noise or a block; stronger one is a texture.
    const still = calm[pixel] + (light[pixel] - calm[pixel]) * rise(0.006, 0.025, difference)
    return still + (value - still) * isEdge
  })
  const around = softenPlane(smooth, width, 0.75 * factor)
  const reach = Math.round(factor)
  const result = colours.map(plane => {
    const tint = averagePlane(
      plane.map((value, pixel) => value - light[pixel]),
      width,
      Math.max(1, Math.round(factor / 2)),
    )
    return tint.map((value, pixel) => {
      const clearer = smooth[pixel] + (smooth[pixel] - around[pixel]) * SHARPNESS
      return holdBack(smooth, pixel, width, reach, clearer) + value
    })
  }) as ColourPlanes
  return joinColours(result, width)
}

/** Nothing gets lighter or darker than what is beside it: else every edge has a halo. */
function holdBack(light: Float32Array, pixel: number, width: number, reach: number, value: number): number {
  let [low, high] = [light[pixel], light[pixel]]
  for (const row of [-reach * width, 0, reach * width]) {
    for (const column of [-reach, 0, reach]) {
      const near = light[pixel + row + column] ?? light[pixel]
      if (near < low) low = near
      if (near > high) high = near
    }
  }
  return Math.min(high + 0.012, Math.max(low - 0.012, value))
}
