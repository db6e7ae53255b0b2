import type { Photo } from '../../sight/Seen'
import { boundFigure } from '../guests/inviteGuest'
import { noteHead } from '../guests/keepHead'
import type { Place } from '../guests/placeGuest'
import { colourBefore } from '../kit/colours'
import type { Pen } from '../kit/Pen'
import { describePerson } from '../people/describePerson'
import type { Ring } from '../surfaces/lathe'
import type { Painted } from '../surfaces/Painted'
import { buildBeret } from './buildBeret'
import { buildSunHat, buildWideHat, buildWizardHat } from './buildBrimmed'
import { buildCap } from './buildCap'
import { buildCrown } from './buildCrown'
import { buildFountainHat } from './buildFountain'
import { buildLetterHat } from './buildLetters'
import { fitHat, fitPetHat, measureRing, measureSnugRing } from './fitHat'
import type { Headwear } from './Headwear'

const BUILD: Record<string, (ring: Ring, cloth: string) => Headwear> = {
  sun: ring => buildSunHat(ring, 150),
  wide: ring => buildWideHat(ring, 118, '#27232d'),
  wizard: ring => buildWizardHat(ring, 76),
  beret: buildBeret,
  captain: buildCap,
  crown: buildCrown,
  fountain: buildFountainHat,
  letters: buildLetterHat,
}

/** Hats without a brim. */
const SNUG = ['beret', 'crown']

const USUAL: Ring = { wide: 92, deep: 100 }

/** Everybody in the photo gets the hat that the words describe. */
export async function wearHats(given: Photo, wish: string): Promise<Photo> {
  let photo = await noteHead(given)
  const { hat = 'beret', cloth } = describePerson('', wish)
  const wished = hat === 'beret' ? (colourBefore(wish.toLowerCase(), /beret/) ?? '#b5303a') : cloth
  const hats: Painted[] = []
  if (!photo.seen.faces.length) {
    const figure = boundFigure(photo.seen)
    const worn = figure && (await fitPetHat({ photo, figure }, BUILD[hat](USUAL, wished), USUAL))
    return worn ? { ...photo, hats: [worn] } : photo
  }
  for (const face of photo.seen.faces) {
    const ring = SNUG.includes(hat) ? measureSnugRing(photo, face) : measureRing(photo, face)
    const headwear = BUILD[hat](ring, wished)
    const worn = await fitHat(photo, face, headwear, ring)
    photo = worn.photo
    hats.push(worn.hat)
  }
  return { ...photo, hats }
}

export function layHats(pen: Pen, { hats = [] }: Photo, { x, y, scale }: Place, part: 'front' | 'behind') {
  for (const { [part]: sheet, box } of hats)
    pen.picture(sheet, {
      x: x + box.x * scale,
      y: y + box.y * scale,
      width: box.width * scale,
      height: box.height * scale,
    })
}
