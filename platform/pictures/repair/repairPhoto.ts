import type { Photo } from '../../sight/Seen'
import { type Raster, readRaster, toSharp } from '../kit/Raster'
import { clearStains, findTone } from './clearStains'
import { fillCorners } from './fillCorners'
import { findDust } from './findDust'
import { findFlecks } from './findFlecks'
import { findScratches, markScratch } from './findScratches'
import { findTears } from './findTears'
import { mendSpots } from './mendSpots'
import { restoreTones } from './restoreTones'

/**
 * From how many scratches on a photo counts as damaged. In a whole one rails and cables may look like some, but none of
 * its corners has come off.
 */
const SCRATCHED = { oneToned: 2, torn: 2, colourful: 5 }
const SURE = 0.3

/** Takes scratches, dust and stains out of an old photo, and gives it back its black and white. A whole one stays. */
export async function repairPhoto({ raster, seen }: Photo): Promise<Raster> {
  const tone = findTone(raster)
  const scratches = findScratches(raster, lightOf(raster))
  const count = scratches.filter(({ certainty }) => certainty > SURE).length
  if (count < SCRATCHED.oneToned) return restoreTones(raster, Boolean(tone))
  // Without its grain a missing corner has one colour.
  const torn = findTears(await readRaster(toSharp(raster).median(7)))
  const least = tone ? SCRATCHED.oneToned : torn ? SCRATCHED.torn : SCRATCHED.colourful
  if (count < least) return restoreTones(raster, Boolean(tone))
  const whole = torn ? fillCorners(raster, torn) : raster
  const light = lightOf(whole)
  const mask = new Uint8Array(light.length)
  for (const scratch of scratches) markScratch(mask, scratch, light, raster.width)
  for (const speck of findDust(light, raster.width, seen.fine)) for (const pixel of speck) mask[pixel] = 1
  for (const pixel of findFlecks(light, raster.width, seen.fine)) mask[pixel] = 1
  const mended = mendSpots(whole, mask)
  return restoreTones(tone ? clearStains(mended, tone) : mended, Boolean(tone))
}

function lightOf({ data, width, height }: Raster): Float32Array {
  const light = new Float32Array(width * height)
  for (let pixel = 0, at = 0; pixel < light.length; pixel++, at += 3)
    light[pixel] = data[at] * 0.3 + data[at + 1] * 0.59 + data[at + 2] * 0.11
  return light
}
