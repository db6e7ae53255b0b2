/*
 * Cuts an animal's head out of its photo, scales it and hands it to `joinBody` with the colour of
 * its fur as skin. The steps build on each other: the head is measured only after the photo is
 * framed, cut down and lightened. Without a head that can be found or measured the result is
 * undefined, and callers must expect that.
 */
import sharp from 'sharp'
import type { Photo } from '../../sight/Seen'
import { cutSheet, findBounds } from '../guests/cutSheet'
import { boundFigure } from '../guests/inviteGuest'
import { channelsOf } from '../kit/colours'
import { findFur } from '../pets/findFur'
import { framePet } from '../pets/framePet'
import { keepHead } from '../pets/keepHead'
import { lightenFur } from '../pets/lightenFur'
import { measurePetHead } from '../pets/measurePetHead'
import type { Garment } from './Garment'
import { joinBody, NECK } from './joinBody'

/** How wide an animal's head is on a garment, and how far it reaches into the collar. */
const [WIDE, LOWER] = [360, 46]

/** An animal that wears what people wear, if its photo shows its head. */
export async function dressAnimal(given: Photo, wear: Garment): Promise<Photo | undefined> {
  const whole = given.seen.focus?.ears ? await framePet(given) : given
  const photo = lightenFur(await keepHead(whole))
  if (!photo.seen.head) return undefined
  const { raster, seen } = photo
  const found = measurePetHead({ photo, figure: boundFigure(seen) })
  if (!found) return undefined
  const { head, neck } = found
  const scale = WIDE / head.width
  const part = findBounds(seen.figure, seen.width, 4)
  const { file, width, height } = await cutSheet(raster, seen.figure, seen.fine, part)
  const size = [width, height].map(side => Math.round(side * scale))
  const front = {
    input: await sharp(file).resize(size[0], size[1]).png().toBuffer(),
    left: Math.round(NECK[0] + (part.x - head.x - head.width / 2) * scale),
    top: Math.round(NECK[1] + LOWER + (part.y - neck) * scale),
  }
  return joinBody({ front, skin: channelsOf(findFur(photo, head)) }, wear)
}
