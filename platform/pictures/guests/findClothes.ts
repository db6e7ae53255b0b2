import { toColour } from '../../sight/colourGroups'
import { blurPlane } from '../../sight/plane/blurPlane'
import { followEdges } from '../../sight/plane/followEdges'
import { resizePlane, type Size } from '../../sight/plane/resizePlane'
import { rise } from '../../sight/plane/rise'
import type { Photo } from '../../sight/Seen'
import { findHair } from '../heads/findHair'
import { measureFace } from '../heads/measureFace'
import { channelsOf } from '../kit/colours'
import type { Raster } from '../kit/Raster'

/** Cloth is looked for in so small a picture; the photo itself says where its edges run. */
const LONG_SIDE = 420
export const EDGES = { tolerance: 8e-4 }

/** Hues nearer than this are skin for certain. */
const SURE = 10

type Wishes = {
  /** How many faces below the chin it may reach. */
  length?: number
}

/** What belongs to people and is neither head nor hair nor skin, 0 to 1. */
export function findClothes(photo: Photo, { length = 4 }: Wishes = {}): Float32Array {
  const { raster, seen } = photo
  const scale = Math.min(1, LONG_SIDE / Math.max(raster.width, raster.height))
  const size = { width: Math.round(raster.width * scale), height: Math.round(raster.height * scale) }
  const small = shrink(raster, size)
  const heads = seen.faces.map(face => {
    const { chin, length } = measureFace(face)
    const cloth = channelsOf(face.clothes)
    const field = findHair(photo, face)
    return {
      x: chin[0],
      y: chin[1],
      reach: length,
      field,
      // A sand-coloured coat is nearly like hands.
      most: field.isBare(toColour(cloth, 0)) ? 11 : 21,
    }
  })
  if (!heads.length) return new Float32Array(raster.width * raster.height)
  const mask = new Float32Array(size.width * size.height)
  const doubtful: number[] = []
  const figure = resizePlane(seen.figure, seen, size)
  for (let pixel = 0; pixel < mask.length; pixel++) {
    if (figure[pixel] < 0.05) continue
    const x = ((pixel % size.width) + 0.5) / scale
    const y = (Math.floor(pixel / size.width) + 0.5) / scale
    const { field, most, ...head } = heads.reduce((best, other) =>
      Math.abs(other.x - x) / other.reach < Math.abs(best.x - x) / best.reach ? other : best,
    )
    const below = (y - head.y) / head.reach
    const beside = Math.abs(x - head.x) / head.reach
    // Below the jaw, and higher up where the shoulders are.
    const start = 0.2 - rise(0.4, 1.4, beside) * 0.9
    if (below < start || below > length + 0.3) continue
    const colour = toColour(small.data, pixel * 3)
    if (field.isBare(colour, SURE) || field.at(...field.place(x, y)) > 0.4) continue
    if (field.isHairy(colour) || field.isBare(colour, most)) {
      doubtful.push(pixel)
      continue
    }
    mask[pixel] = figure[pixel] * rise(length + 0.3, length, below)
  }
  // A braid hangs alone, as an arm does; a dark or warm print lies amid cloth.
  const near = blurPlane(mask, size.width, Math.round(size.width / 40))
  for (const pixel of doubtful) mask[pixel] = near[pixel] > 0.3 ? figure[pixel] : 0
  return followEdges(raster, small, dropSpecks(mask, size.width), EDGES).map((value, pixel) =>
    Math.min(seen.figure[pixel], value),
  )
}

export function shrink({ data, width, height }: Raster, size: Size): Raster {
  const result = new Uint8Array(size.width * size.height * 3)
  const step = width / size.width
  for (let pixel = 0; pixel < size.width * size.height; pixel++) {
    const [left, top] = [(pixel % size.width) * step, Math.floor(pixel / size.width) * step]
    let [red, green, blue] = [0, 0, 0]
    for (const [dx, dy] of [
      [0.25, 0.25],
      [0.75, 0.25],
      [0.25, 0.75],
      [0.75, 0.75],
    ]) {
      const row = Math.min(height - 1, Math.floor(top + dy * step))
      const at = (row * width + Math.min(width - 1, Math.floor(left + dx * step))) * 3
      red += data[at]
      green += data[at + 1]
      blue += data[at + 2]
    }
    result.set([red / 4, green / 4, blue / 4], pixel * 3)
  }
  return { data: result, ...size }
}

/** A print on a shirt may have the colour of skin or hair, but it is small, and cloth lies all around it. */
export function dropSpecks(mask: Float32Array, width: number): Float32Array {
  const reach = Math.max(1, Math.round(width / 90))
  const steps = [-reach * width, -reach, 0, reach, reach * width, reach * (width + 1), reach * (width - 1)]
  steps.push(-reach * (width + 1), -reach * (width - 1))
  return mask.map((_, pixel) => {
    const near = steps.map(step => mask[pixel + step] ?? 0).sort((a, b) => a - b)
    return near[near.length >> 1]
  })
}
