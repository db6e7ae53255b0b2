import type { Photo } from '../../sight/Seen'
import { channelsOf } from '../kit/colours'
import { clamp } from '../kit/Raster'

/** How much green and blue there is in skin for its red, at the most, in the light of day. */
const MOST = [1, 0.8, 0.71]
/** How much of another light goes. */
const SHARE = 0.8

/** Neon and cold shade make skin blue: beside others somebody has the colours that they have by day. */
export function calmLight({ raster, seen }: Photo): Photo {
  const [face] = seen.faces
  if (!face) return { raster, seen }
  const skin = channelsOf(face.skin)
  const gains = skin.map((value, channel) => {
    const gain = Math.min(1, (MOST[channel] * skin[0]) / Math.max(1, value))
    return 1 + (gain - 1) * SHARE
  })
  if (Math.min(...gains) > 0.98) return { raster, seen }
  const lightOf = ([red, green, blue]: number[]) => red * 0.3 + green * 0.59 + blue * 0.11
  const lift = lightOf(skin) / lightOf(skin.map((value, channel) => value * gains[channel]))
  const data = Uint8Array.from(raster.data, (value, at) => clamp(value * gains[at % 3] * lift))
  return { raster: { ...raster, data }, seen }
}
