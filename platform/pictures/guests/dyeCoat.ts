import { rise } from '../../sight/plane/rise'
import type { Photo, Seen } from '../../sight/Seen'
import { channelsOf, lightnessOf } from '../kit/colours'
import { clamp } from '../kit/Raster'
import { findShoulders } from './findShoulders'

/** How strong a remembered colour comes out. */
const STRENGTH = 0.62
/** Clothes whose light differs from that of the face by more than this can be told from hands. */
const LEAST_DIFFERENCE = 0.22

/** Tints what the person in front wears in an old photo, as a hand would: black stays black, and white stays white. */
export function dyeCoat({ raster, seen }: Photo, colour: string): Photo {
  const [face] = seen.faces
  if (!face) return { raster, seen }
  const { cover } = findShoulders({ raster, seen }, face)
  const own = ownPart(seen)
  const dye = channelsOf(colour)
  const [tone, skin] = [colour, face.skin].map(hex => lightnessOf(hex) / 255)
  const light = cover.map((_, pixel) => {
    const at = pixel * 3
    return (raster.data[at] * 0.3 + raster.data[at + 1] * 0.59 + raster.data[at + 2] * 0.11) / 255
  })
  const worn = Array.from(light.filter((_, pixel) => pixel % 37 === 0 && cover[pixel] > 0.9 && own(pixel)))
  const usual = worn.sort((a, b) => a - b)[worn.length >> 1] ?? skin
  const isApart = Math.abs(usual - skin) > LEAST_DIFFERENCE
  const data = Uint8Array.from(raster.data)
  for (let pixel = 0; pixel < cover.length; pixel++) {
    if (cover[pixel] < 0.02 || !own(pixel)) continue
    const hand = isApart ? rise(0.05, 0.11, Math.abs(light[pixel] - skin)) : 1
    const share = cover[pixel] * hand
    const depth = Math.sqrt(Math.max(0, 4 * light[pixel] * (1 - light[pixel]))) * STRENGTH
    for (let channel = 0; channel < 3; channel++) {
      const at = pixel * 3 + channel
      const tinted = light[pixel] * 255 + (dye[channel] - tone * 255) * depth
      data[at] = clamp(data[at] + (tinted - data[at]) * share)
    }
  }
  return { raster: { ...raster, data }, seen }
}

/** What is nearer to the first face than to any other. */
function ownPart({ faces, width }: Seen): (pixel: number) => boolean {
  const middles = faces.map(({ box }) => box.x + box.width / 2)
  return pixel => {
    const x = pixel % width
    return middles.every(middle => Math.abs(x - middle) >= Math.abs(x - middles[0]))
  }
}
