import { cropPhoto } from '../../sight/cropPhoto'
import { blurPlane } from '../../sight/plane/blurPlane'
import type { Photo } from '../../sight/Seen'
import { measureFace } from '../heads/measureFace'
import { type Colour, channelsOf, darken, lighten, mix } from '../kit/colours'
import type { Raster } from '../kit/Raster'

/** The colours of a record sleeve: its sky from top to bottom, and its sun. */
export function chooseSleeve(wish: string): [Colour, Colour, Colour] {
  if (/sad|accordion/.test(wish)) return ['#1d2a44', '#4f6d8a', '#f0c98a']
  if (/kitchen|disco/.test(wish)) return ['#f2b632', '#e8674f', '#fff1cf']
  if (/choir/.test(wish)) return ['#2f5f4a', '#d9a441', '#fff1cf']
  return ['#1b0f4a', '#d9367f', '#ffd166']
}

export const isBand = ({ faces }: Pick<Photo['seen'], 'faces'>) => faces.length > 1

/** How tall the picture of a band is for its width: above it stands its name. */
const TALL = 0.72
/** What belongs to a head: hair above the eyes, shoulders below the chin and to each side, in lengths from eyes to chin. */
const HEAD = { up: 2.5, down: 1.7, aside: 2 }
/** How large the picture is, in pixels, at most. */
const WIDE = 1400

/**
 * A band from its heads to its shoulders, printed in the colours of its sleeve: so all of them stand in one light,
 * whatever lay around them.
 */
export async function printBand(photo: Photo, wish: string): Promise<Photo> {
  const { width, height, faces } = photo.seen
  const heads = faces.map(measureFace)
  const reach = (side: number) =>
    side * Math.max(...heads.map(({ eyes, length }) => side * eyes[0] + HEAD.aside * length))
  const top = Math.max(0, Math.min(...heads.map(({ eyes, length }) => eyes[1] - HEAD.up * length)))
  const foot = Math.min(height, Math.max(...heads.map(({ chin, length }) => chin[1] + HEAD.down * length)))
  const [left, right] = [Math.max(0, reach(-1)), Math.min(width, reach(1))]
  const wide = Math.min(width, height / TALL, Math.max(right - left, (foot - top) / TALL))
  // Who stands behind each other needs an upright picture.
  const tall = Math.max(wide * TALL, foot - top)
  const x = Math.min(width - wide, Math.max(0, (left + right - wide) / 2))
  // Where there is more room than heads, their bodies show rather than the ceiling.
  const y = Math.min(height - tall, top)
  const across = Math.round(Math.min(WIDE, wide * 2))
  const near = await cropPhoto(
    photo,
    { x, y, width: wide, height: tall },
    across,
    Math.round((across * tall) / wide),
  )
  return { ...near, raster: printInks(near, chooseSleeve(wish)) }
}

/** How much of the differences between light and dark parts of a photo is evened out, and how far around each place. */
const [EVEN, AROUND] = [0.45, 0.16]
/** The darkest and the lightest parts become ink and paper. */
const [BLACK, WHITE] = [0.02, 0.985]
/** Which light of the faces lies how far up the scale at most: a flash burns them. */
const FACES = { light: 0.85, tone: 0.8 }

function printInks({ raster: { data, width, height }, seen }: Photo, [top, low, sun]: Colour[]): Raster {
  const lights = Float32Array.from(
    { length: width * height },
    (_, pixel) => data[pixel * 3] * 0.36 + data[pixel * 3 + 1] * 0.54 + data[pixel * 3 + 2] * 0.1 + 4,
  )
  const around = blurPlane(lights, width, Math.round(width * AROUND))
  const even = lights.map((light, pixel) => light / around[pixel] ** EVEN)
  const sorted = even.filter((_, pixel) => pixel % 31 === 0).sort()
  const [black, lightest] = [BLACK, WHITE].map(share => sorted[Math.floor(sorted.length * share)])
  const faces = even.filter((_, pixel) => pixel % 7 === 0 && seen.fine[pixel] > 0.5).sort()
  const lit = faces[Math.floor(faces.length * FACES.light)] ?? 0
  const white = Math.max(lightest, black + (lit - black) / FACES.tone)
  const inks = mixInks(top, low, sun)
  const result = new Uint8Array(data.length)
  for (const [pixel, light] of even.entries()) {
    const tone = Math.min(1, Math.max(0, (light - black) / (white - black || 1)))
    result.set(inks[Math.round(tone * (inks.length - 1))], pixel * 3)
  }
  return { data: result, width, height }
}

/** From the darkest to the lightest tone. */
function mixInks(top: Colour, low: Colour, sun: Colour) {
  const stops = [darken(top, 0.55), mix(darken(top, 0.2), low, 0.45), mix(low, sun, 0.42), lighten(sun, 0.62)]
  return Array.from({ length: 256 }, (_, index) => {
    const at = (index / 255) * (stops.length - 1)
    const stop = Math.min(stops.length - 2, Math.floor(at))
    return channelsOf(mix(stops[stop], stops[stop + 1], at - stop))
  })
}
