import sharp from 'sharp'
import { blurPlane } from '../../sight/plane/blurPlane'
import { rise } from '../../sight/plane/rise'
import type { Box } from '../../sight/Seen'
import type { Sheet } from '../kit/Pen'
import type { Raster } from '../kit/Raster'

const PNG = { compressionLevel: 1 }

/** The box around everything that a mask shows, with some air but never beyond its edges. */
export function findBounds(mask: Float32Array, width: number, air = 0): Box {
  const height = mask.length / width
  let [left, right, top, bottom] = [width, 0, height, 0]
  for (let y = 0, pixel = 0; y < height; y++) {
    for (let x = 0; x < width; x++, pixel++) {
      if (mask[pixel] < 0.5) continue
      left = Math.min(left, x)
      right = Math.max(right, x)
      top = Math.min(top, y)
      bottom = y
    }
  }
  const [x, y] = [Math.max(0, left - air), Math.max(0, top - air)]
  return { x, y, width: Math.min(width, right + air + 1) - x, height: Math.min(height, bottom + air + 1) - y }
}

const RIM = 0.014
const RIM_SCALE = 2

/** The shape of a mask, grown by a steady border; at half the size, which nobody sees in plain white. */
export async function cutRim(mask: Float32Array, width: number, part: Box): Promise<Sheet> {
  const height = mask.length / width
  const radius = Math.round(Math.max(part.width, part.height) * RIM)
  const grown = blurPlane(mask, width, radius)
  const [left, top] = [Math.floor(part.x), Math.floor(part.y)]
  const across = Math.max(1, Math.floor((Math.min(width, Math.ceil(part.x + part.width)) - left) / RIM_SCALE))
  const down = Math.max(1, Math.floor((Math.min(height, Math.ceil(part.y + part.height)) - top) / RIM_SCALE))
  const data = new Uint8Array(across * down * 2).fill(255)
  for (let y = 0, to = 0; y < down; y++) {
    for (let x = 0; x < across; x++, to++)
      data[to * 2 + 1] = rise(0.04, 0.14, grown[(top + y * RIM_SCALE) * width + left + x * RIM_SCALE]) * 255
  }
  const raw = { width: across, height: down, channels: 2 } as const
  return { file: await sharp(data, { raw }).png(PNG).toBuffer(), width: across, height: down }
}

/** As fine as people are at least, also where they were found late. */
const PEOPLE = 0.25

/** A part of a photo as a mask shows it, with how fine each place must stay. */
export async function cutSheet(
  { data, width, height }: Raster,
  mask: Float32Array,
  fineness: Float32Array,
  part: Box,
): Promise<Sheet> {
  const [left, top] = [Math.max(0, Math.floor(part.x)), Math.max(0, Math.floor(part.y))]
  const across = Math.max(1, Math.min(width, Math.ceil(part.x + part.width)) - left)
  const down = Math.max(1, Math.min(height, Math.ceil(part.y + part.height)) - top)
  const colours = new Uint8Array(across * down * 4)
  const fine = new Uint8Array(across * down * 2)
  for (let y = 0, to = 0; y < down; y++) {
    for (let x = 0; x < across; x++, to++) {
      const from = (top + y) * width + left + x
      colours[to * 4] = data[from * 3]
      colours[to * 4 + 1] = data[from * 3 + 1]
      colours[to * 4 + 2] = data[from * 3 + 2]
      const cover = Math.round(mask[from] * 255)
      colours[to * 4 + 3] = cover
      fine[to * 2] = Math.max(fineness[from], mask[from] * PEOPLE) * 255
      fine[to * 2 + 1] = cover
    }
  }
  const raw = { width: across, height: down }
  const [file, grey] = await Promise.all([
    sharp(colours, { raw: { ...raw, channels: 4 } })
      .png(PNG)
      .toBuffer(),
    sharp(fine, { raw: { ...raw, channels: 2 } })
      .png(PNG)
      .toBuffer(),
  ])
  return { file, fine: grey, ...raw }
}
