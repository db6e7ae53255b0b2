import { type Colour, collectGroups, distance, toColour, toHex } from '../../sight/colourGroups'
import { blurPlane } from '../../sight/plane/blurPlane'
import type { Photo } from '../../sight/Seen'
import { channelsOf } from '../kit/colours'
import { clamp } from '../kit/Raster'

const WOOLS = 14
/** How far a piece of wool reaches, in parts of the side of what is sewn: small eyes get small pieces. */
const REACH = 1 / 190
const SEAM = 12
/** How much of the photo stays: eyes must look at us. */
const OWN = 0.42

/** Lays an animal or a thing out in few colours of wool; `kept` is how much of the photo stays. People are drawn instead. */
export function sewFelt(photo: Photo, kept = OWN): Photo {
  if (photo.seen.faces.length) return photo
  const { data, width, height } = photo.raster
  const count = width * height
  // Wool has the colours of the fur, not those of the meadow around it.
  const own = Array.from(photo.seen.figure.keys()).filter(pixel => photo.seen.figure[pixel] > 0.5)
  if (!own.length) return photo
  const colours: Colour[] = own.filter((_, at) => at % 7 === 0).map(pixel => toColour(data, pixel * 3))
  const wools = collectGroups(colours, WOOLS)
  const reach = Math.max(1, Math.round(Math.sqrt(own.length) * REACH))
  const best = new Float32Array(count)
  const second = new Float32Array(count)
  const choice = new Uint8Array(count)
  const nearest = new Uint8Array(count)
  for (let pixel = 0; pixel < count; pixel++) {
    const colour = toColour(data, pixel * 3)
    for (let wool = 1; wool < wools.length; wool++)
      if (distance(colour, wools[wool]) < distance(colour, wools[nearest[pixel]])) nearest[pixel] = wool
  }
  for (let wool = 0; wool < wools.length; wool++) {
    const share = blurPlane(
      new Float32Array(nearest).map(value => (value === wool ? 1 : 0)),
      width,
      reach,
    )
    for (let pixel = 0; pixel < share.length; pixel++) {
      if (share[pixel] > best[pixel]) {
        second[pixel] = best[pixel]
        best[pixel] = share[pixel]
        choice[pixel] = wool
      } else if (share[pixel] > second[pixel]) second[pixel] = share[pixel]
    }
  }
  const dyes = wools.map(wool => channelsOf(toHex([wool[0] * 1.04 + 6, wool[1] * 1.2, wool[2] * 1.2])))
  const result = Uint8Array.from(data)
  for (let pixel = 0; pixel < count; pixel++) {
    // Pieces sink in where they meet.
    const thick = Math.min(1, (best[pixel] - second[pixel]) * 2.4) - 1
    for (let channel = 0; channel < 3; channel++)
      result[pixel * 3 + channel] = clamp(
        (dyes[choice[pixel]][channel] + thick * SEAM) * (1 - kept) + data[pixel * 3 + channel] * kept,
      )
  }
  return { raster: { data: result, width, height }, seen: photo.seen }
}
