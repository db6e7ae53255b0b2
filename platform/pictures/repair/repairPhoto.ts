import type { Photo } from '../../sight/Seen'
import { type Raster, readRaster, toSharp } from '../kit/Raster'
import { calmFaces } from './calmFaces'
import { clearStains, findPaleness, findTone, type Tone } from './clearStains'
import { fillWithPieces } from './fillWithPieces'
import { findFlecks } from './findFlecks'
import { findScratches, markScratch } from './findScratches'
import { findSpots } from './findSpots'
import { findTears } from './findTears'
import { markFeatures } from './markFeatures'
import { mendSpots } from './mendSpots'
import { restoreTones } from './restoreTones'
import { smoothTraces } from './smoothTraces'
import { trimEdges } from './trimEdges'

/**
 * From how many scratches on a photo counts as damaged. In a whole one rails and cables may look like some, but none of
 * its corners has come off.
 */
const SCRATCHED = { oneToned: 2, torn: 2, colourful: 5 }
const SURE = 0.3

/**
 * Takes scratches, spots, stains and torn corners out of an old photo, and gives it back its black and white. A whole
 * one stays.
 */
export async function repairPhoto(photo: Photo): Promise<Photo> {
  const { raster, seen } = photo
  const tone = findTone(raster)
  const fresh = (mended: Photo) => {
    const toned = restoreTones(mended.raster, Boolean(tone))
    if (toned === photo.raster) return photo
    return { ...mended, raster: tone ? calmFaces({ ...mended, raster: toned }) : toned }
  }
  const light = lightOf(raster)
  const scratches = findScratches(raster, light, tone && findPaleness(raster, tone))
  const count = scratches.filter(({ certainty }) => certainty > SURE).length
  if (count < SCRATCHED.oneToned) return fresh(photo)
  // Without its grain a missing corner has one colour.
  const torn = findTears(await readRaster(toSharp(raster).median(7)))
  const least = tone ? SCRATCHED.oneToned : torn ? SCRATCHED.torn : SCRATCHED.colourful
  if (count < least) return fresh(photo)
  const features = markFeatures(seen)
  const mask = new Uint8Array(light.length)
  for (const scratch of scratches) markScratch(mask, scratch, light, raster.width)
  for (const pixel of findSpots(light, seen, features)) mask[pixel] = 1
  const mended = await mendAgain(mendSpots(raster, mask), mask, { own: features, fine: seen.fine }, tone)
  const clean = tone ? clearStains(mended, tone) : mended
  const whole = fresh(await trimEdges({ raster: torn ? fillWithPieces(clean, torn) : clean, seen }))
  return tone ? clearRest(whole) : whole
}

/**
 * Once black is black again, faint spots are seen as well: on faces, and dark ones in places without people, where light
 * ones may be lamps. Eyes that nobody has found yet would be some, too.
 */
async function clearRest({ raster, seen }: Photo): Promise<Photo> {
  const own = markFeatures(seen)
  const light = lightOf(raster)
  // In the dark small differences are seen as clearly as large ones in the light.
  const dark = light.map(value => 255 - Math.sqrt(value * 255))
  const spots = seen.faces.length
    ? findSpots(light, seen, own).filter(pixel => seen.fine[pixel] > 0.5)
    : await findFlecks(seen, dark, { own, fine: seen.fine })
  const mask = new Uint8Array(light.length)
  for (const pixel of spots) mask[pixel] = 1
  return { raster: mendSpots(raster, mask), seen }
}

/** Some marks are seen only once those that cross them have gone. */
async function mendAgain(
  raster: Raster,
  first: Uint8Array,
  features: { own: Uint8Array; fine: Float32Array },
  tone?: Tone,
): Promise<Raster> {
  const light = lightOf(raster)
  const mask = new Uint8Array(light.length)
  for (const scratch of findScratches(raster, light, tone && findPaleness(raster, tone)))
    markScratch(mask, scratch, light, raster.width)
  for (const pixel of await findFlecks(raster, light, features)) mask[pixel] = 1
  const mended = mendSpots(raster, mask)
  const all = mask.map((value, pixel) => value | first[pixel])
  return smoothTraces(mended, lightOf(mended), all)
}

function lightOf({ data, width, height }: Raster): Float32Array {
  const light = new Float32Array(width * height)
  for (let pixel = 0, at = 0; pixel < light.length; pixel++, at += 3)
    light[pixel] = data[at] * 0.3 + data[at + 1] * 0.59 + data[at + 2] * 0.11
  return light
}
