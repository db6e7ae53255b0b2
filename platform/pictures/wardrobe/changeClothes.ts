import { blurPlane } from '../../sight/plane/blurPlane'
import { rise } from '../../sight/plane/rise'
import type { Face, Photo } from '../../sight/Seen'
import { findClothes } from '../guests/findClothes'
import { channelsOf, lightnessOf } from '../kit/colours'
import { clamp, type Raster } from '../kit/Raster'

/** New cloth for a photo: one colour, or a pattern that repeats. */
type Cloth = string | Raster

type Change = Parameters<typeof findClothes>[1] & {
  /** Rather their own clothes than spots in the hair. */
  isOptional?: boolean
}

/** Dyes what somebody wears. Folds and shadows stay. */
export function changeClothes({ raster, seen }: Photo, cloth: Cloth, change: Change = {}): Photo {
  if (change.isOptional && typeof cloth === 'string' && !seen.faces.every(face => canDye(face, cloth)))
    return { raster, seen }
  return dyeCloth({ raster, seen }, findClothes({ raster, seen }, change), cloth)
}

/** Gives the cloth that `mask` covers another colour or pattern. */
export function dyeCloth({ raster, seen }: Photo, mask: Float32Array, cloth: Cloth): Photo {
  const { data, width } = raster
  const light = new Float32Array(mask.length)
  for (let pixel = 0; pixel < mask.length; pixel++)
    light[pixel] = (data[pixel * 3] * 0.3 + data[pixel * 3 + 1] * 0.59 + data[pixel * 3 + 2] * 0.11) / 255
  // A print on the old clothes is no fold.
  const soft = blurPlane(light, width, Math.max(1, Math.round(width / 220)))
  const radius = Math.round(width / 9)
  const around = blurPlane(mask, width, radius)
  const usual = blurPlane(
    light.map((value, pixel) => value * mask[pixel]),
    width,
    radius,
  )
  const plain = typeof cloth === 'string' ? channelsOf(cloth) : undefined
  const result = Uint8Array.from(data)
  for (let pixel = 0; pixel < mask.length; pixel++) {
    const share = mask[pixel]
    if (share < 0.01) continue
    const own = usual[pixel] / Math.max(0.01, around[pixel])
    // Folds show against what is usual nearby; on black cloth they are faint and get some help.
    const fold = (soft[pixel] - own) / (own + 0.22)
    const shade = Math.min(1.5, Math.max(0.35, 1 + fold * 0.95))
    const [x, y] = [pixel % width, Math.floor(pixel / width)]
    for (let channel = 0; channel < 3; channel++) {
      const at = pixel * 3 + channel
      const dye = plain ? plain[channel] : readTile(cloth as Raster, x + fold * 14, y + fold * 14, channel)
      result[at] = clamp(data[at] + (dye * shade - data[at]) * share)
    }
  }
  return { raster: { ...raster, data: result }, seen }
}

const MOST_DYE = 110

/** Whether clothes can be told from hair and skin, and are about as light as the new ones. */
function canDye({ hair, skin, clothes }: Face, cloth: string): boolean {
  const own = channelsOf(clothes)
  if (likeness(channelsOf(hair), 0, own) > 0.4 || isNear(channelsOf(skin), own)) return false
  return Math.abs(lightnessOf(clothes) - lightnessOf(cloth)) < MOST_DYE
}

function readTile({ data, width, height }: Raster, x: number, y: number, channel: number): number {
  const [column, row] = [
    ((Math.round(x) % width) + width) % width,
    ((Math.round(y) % height) + height) % height,
  ]
  return data[(row * width + column) * 3 + channel]
}

/** Whether one colour may look like the other in the shade of a fold. */
function isNear(colour: number[], other: number[]): boolean {
  const [own, whole] = [colour, other].map(channels => channels.reduce((sum, value) => sum + value, 30))
  const hue = colour.reduce((sum, value, at) => sum + Math.abs(value / own - other[at] / whole), 0)
  return hue < 0.2 && Math.abs(Math.log(own / whole)) < 0.9
}

/** Whether a pixel has the hue of a colour, in light or in shade: 1 if so. */
function likeness(data: ArrayLike<number>, at: number, [red, green, blue]: number[]): number {
  const own = data[at] + data[at + 1] + data[at + 2] + 30
  const other = red + green + blue + 30
  const hue =
    Math.abs(data[at] / own - red / other) +
    Math.abs(data[at + 1] / own - green / other) +
    Math.abs(data[at + 2] / own - blue / other)
  const light = Math.abs(Math.log(own / other))
  // Black has no hue.
  if (own < 190 && other < 190) return rise(1.1, 0.7, light)
  return rise(0.085, 0.045, hue) * rise(0.75, 0.45, light)
}
