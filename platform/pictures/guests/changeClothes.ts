import { blurPlane } from '../../sight/plane/blurPlane'
import { rise } from '../../sight/plane/rise'
import type { Face, Photo } from '../../sight/Seen'
import { channelsOf, lightnessOf } from '../kit/colours'
import { clamp, type Raster } from '../kit/Raster'
import { measureFace } from './measureFace'

/** New cloth for a photo: one colour, or a pattern that repeats. */
export type Cloth = string | Raster

type Change = {
  /** How many faces below the chin it reaches. */
  length?: number
  /** Only what is as light as most of the clothes: a white collar stays white. */
  isPartial?: boolean
  /** Rather their own clothes than spots in the hair. */
  isOptional?: boolean
}

/** Dyes what somebody wears. Folds and shadows stay. */
export function changeClothes({ raster, seen }: Photo, cloth: Cloth, change: Change = {}): Photo {
  if (change.isOptional && typeof cloth === 'string' && !seen.faces.every(face => canDye(face, cloth)))
    return { raster, seen }
  const mask = findClothes({ raster, seen }, change)
  const { data, width } = raster
  const light = new Float32Array(mask.length)
  for (let pixel = 0; pixel < mask.length; pixel++)
    light[pixel] = (data[pixel * 3] * 0.3 + data[pixel * 3 + 1] * 0.59 + data[pixel * 3 + 2] * 0.11) / 255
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
    const fold = (light[pixel] - own) / (own + 0.22)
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

/** What belongs to people and is neither head nor skin. */
function findClothes({ raster, seen }: Photo, { length = 4, isPartial }: Change): Float32Array {
  const { width, figure, faces } = seen
  const heads = faces.map(face => {
    const { eyes, chin } = measureFace(face)
    const size = Math.hypot(chin[0] - eyes[0], chin[1] - eyes[1])
    const [hair, clothes] = [face.hair, face.clothes].map(channelsOf)
    // Dark hair over a dark coat can't be told apart far down.
    const skin = channelsOf(face.skin)
    const isLike = (colour: number[]) => likeness(colour, 0, clothes) > 0.4
    const [hairReach, skinReach] = [isLike(hair) ? 0.3 : 2.6, isLike(skin) ? 0.55 : 99]
    return {
      x: chin[0],
      y: chin[1],
      size,
      skin,
      hair,
      hairReach,
      skinReach,
      light: clothes[0] + clothes[1] + clothes[2] + 60,
    }
  })
  const mask = new Float32Array(figure.length)
  if (!heads.length) return mask
  for (let pixel = 0; pixel < mask.length; pixel++) {
    if (figure[pixel] < 0.05) continue
    const [x, y] = [pixel % width, Math.floor(pixel / width)]
    const nearest = heads.reduce((best, head) =>
      Math.abs(head.x - x) / head.size < Math.abs(best.x - x) / best.size ? head : best,
    )
    const below = (y - nearest.y) / nearest.size
    const beside = Math.abs(x - nearest.x) / nearest.size
    // Below the jaw, and higher up where the shoulders are.
    const start = 0.28 - rise(0.4, 1.4, beside) * 0.9
    const reach = rise(start, start + 0.16, below)
    if (!reach) continue
    const at = pixel * 3
    const { hairReach, skinReach } = nearest
    const skin =
      likeness(raster.data, at, nearest.skin) * rise(skinReach, skinReach - 0.3, Math.max(below, beside))
    // Hair falls over the shoulders beside the neck, not lower.
    const side = hairReach < 1 ? 0.68 : 1.7
    const hair =
      likeness(raster.data, at, nearest.hair) *
      rise(hairReach, hairReach - 0.5, below) *
      rise(side, side - 0.3, beside)
    const light = raster.data[at] + raster.data[at + 1] + raster.data[at + 2] + 60
    const alike = isPartial ? rise(1.1, 0.7, Math.abs(Math.log(light / nearest.light))) : 1
    mask[pixel] =
      figure[pixel] * reach * alike * (1 - Math.max(skin, hair)) * rise(length + 0.3, length, below)
  }
  const soft = blurPlane(mask, width, 1)
  return soft.map((value, pixel) => Math.min(figure[pixel], rise(0.25, 0.7, value)))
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
