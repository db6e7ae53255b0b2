import { blurPlane } from '../../sight/plane/blurPlane'
import type { Photo } from '../../sight/Seen'
import { type Colour, channelsOf } from '../kit/colours'
import { clamp } from '../kit/Raster'

/** How wide the rim of light is, in parts of the width of a face. */
const RIM = 0.06

export type Light = {
  /** How the light falls on everything: red, green and blue. */
  tint: readonly [number, number, number]
  /** What shines along the outline, and how strongly. */
  rim: Colour
  strength: number
}

/** A low sun behind somebody: it colours them, and lights up the upper edge of hair and shoulders. */
export function lightFromBehind({ raster, seen }: Photo, { tint, rim, strength }: Light): Photo {
  const { width, figure, faces } = seen
  const radius = Math.max(2, Math.round((faces[0]?.box.width ?? width * 0.3) * RIM))
  const near = blurPlane(figure, width, radius)
  const glow = channelsOf(rim)
  const data = new Uint8Array(raster.data.length)
  for (let pixel = 0; pixel < figure.length; pixel++) {
    const above = pixel - radius * width
    const edge = Math.max(0, 1 - (above < 0 ? near[pixel] : near[above])) ** 1.5 * figure[pixel]
    for (let channel = 0; channel < 3; channel++) {
      const at = pixel * 3 + channel
      const lit = raster.data[at] * tint[channel]
      // Dark hair takes less of it than what is light already.
      const share = Math.min(1, edge * strength * (0.3 + lit / 255))
      data[at] = clamp(lit + (glow[channel] - lit) * share)
    }
  }
  return { raster: { ...raster, data }, seen }
}
