import sharp, { type Matrix3x3 } from 'sharp'
import { matteEdges } from '../../sight/matteEdges'
import { peelWall } from '../../sight/peelWall'
import type { Size } from '../../sight/plane/resizePlane'
import type { Photo } from '../../sight/Seen'
import { canDress } from '../guests/canDress'
import { keepKnown } from '../guests/clearRims'
import { findBounds } from '../guests/cutSheet'
import { dropBlurred } from '../guests/dropBlurred'
import { extendPhoto } from '../guests/extendPhoto'
import { boundFigure } from '../guests/inviteGuest'
import type { Place } from '../guests/placeGuest'
import { isOld } from '../guests/showByDay'
import { measureFace, measureTurn } from '../heads/measureFace'
import { roundSides } from '../heads/trimNeck'
import { colourBefore } from '../kit/colours'
import type { Pen, Sheet } from '../kit/Pen'
import type { Raster } from '../kit/Raster'
import { describePerson } from '../people/describePerson'
import { framePet } from '../pets/framePet'
import { noteHead } from '../pets/keepHead'
import type { Ring } from '../surfaces/lathe'
import type { Painted } from '../surfaces/Painted'
import { buildBeret } from './buildBeret'
import { buildBobbleHat } from './buildBobbleHat'
import { buildSunHat, buildWideHat, buildWizardHat } from './buildBrimmed'
import { buildCap } from './buildCap'
import { buildCrown } from './buildCrown'
import { buildFountainHat } from './buildFountain'
import { buildLetterHat } from './buildLetters'
import { wearsHat } from './findCap'
import { fitHat, fitPetHat, measureRing, measureSnugRing } from './fitHat'
import { frameHats } from './frameHats'
import type { Headwear } from './Headwear'
import { standByWall } from './standByWall'

const BUILD: Record<string, (ring: Ring, cloth: string, side?: 1 | -1) => Headwear> = {
  sun: ring => buildSunHat(ring, ring.wide * 0.54),
  wide: ring => buildWideHat(ring, ring.wide * 0.5, '#27232d'),
  wizard: ring => buildWizardHat(ring, 76),
  beret: buildBeret,
  bobble: buildBobbleHat,
  captain: buildCap,
  crown: buildCrown,
  fountain: buildFountainHat,
  letters: buildLetterHat,
}

/** Hats of wool have the colour that the words name. */
const SOFT = ['beret', 'bobble']
/** Hats without a brim. */
const SNUG = ['beret', 'crown', 'bobble']

const USUAL: Ring = { wide: 92, deep: 100 }

/** Everybody in the photo gets the hat that the words describe. Whom it cuts off at a side ends there in a curve. */
export const wearHats = (given: Photo, wish: string) =>
  layOnHeads(given, wish, photo => roundSides(readyForHats(photo)))

/** The same for a picture that ends where the photo does. */
export const wearHatsInFrame = (given: Photo, wish: string) => layOnHeads(given, wish, readyForHats)

/** Nobody in a wide hat can be dressed anew: it goes, with the hair that another hat will hide. */
export async function takeOffBrim(photo: Photo): Promise<Photo> {
  if (!wearsHat(photo) || canDress(photo, 1)) return photo
  const { raster, seen } = await wearHatsInFrame(photo, 'a wide black hat')
  return { raster, seen }
}

/** Without others, and with shoulders that the photo cut off. */
export const readyForHats = (photo: Photo) => extendPhoto(keepKnown(dropBlurred(photo)))

/** A portrait with hats before the wall behind those who wear them. Animals come as they are cut out. */
export async function sitInHats(given: Photo, wish: string, size: Size): Promise<Photo> {
  if (!given.seen.faces.length) return wearHats(given, wish)
  const cut = matteEdges(peelWall(keepKnown(dropBlurred(given))))
  const worn = await layOnHeads(cut, wish, photo => photo)
  return standByWall({ ...given, seen: cut.seen }, worn, frameHats(worn, size))
}

async function layOnHeads(given: Photo, wish: string, prepare: (photo: Photo) => Photo): Promise<Photo> {
  const isOfPeople = given.seen.faces.length > 0
  let photo = isOfPeople ? prepare(given) : await noteHead(await framePet(given))
  const { hat = 'beret', cloth } = describePerson('', wish)
  const wished = SOFT.includes(hat) ? (colourBefore(wish.toLowerCase(), /beret|bobble/) ?? '#b5303a') : cloth
  const hats: Painted[] = []
  if (!isOfPeople) {
    const figure = boundFigure(photo.seen)
    const worn = figure && (await fitPetHat({ photo, figure }, BUILD[hat](USUAL, wished), USUAL))
    return worn ? { ...photo, hats: [worn] } : photo
  }
  const tone = isOld(photo.raster) ? readTone(photo.raster) : undefined
  for (const face of photo.seen.faces) {
    const ring = SNUG.includes(hat) ? measureSnugRing(photo, face) : measureRing(photo, face)
    // What hangs over falls to the back of a head that looks aside.
    const headwear = BUILD[hat](ring, wished, measureTurn(face) > 0 ? -1 : 1)
    const worn = await fitHat(photo, face, headwear, ring)
    photo = worn.photo
    hats.push(await trimHat(worn.hat, { blur: SOFT_BELOW / measureFace(face).length - 1, tone }))
  }
  return { ...photo, hats }
}

/** Faces that are smaller in a photo, in pixels from the eyes to the chin, are blurred in the picture: so is what they wear. */
const SOFT_BELOW = 75
const SOFTEST = 1.8

/** How much of the light that one sees is red, green and blue. */
const LIGHT = [0.3, 0.59, 0.11]

/** What is left of red, green and blue in a photo of one tone. */
function readTone({ data }: Raster): number[] {
  const sums = [0, 0, 0]
  for (let at = 0; at < data.length; at += 3 * 41)
    for (let channel = 0; channel < 3; channel++) sums[channel] += data[at + channel]
  return sums.map(sum => (sum * 3) / (sums[0] + sums[1] + sums[2]))
}

/** Without the empty room around it: pictures are framed by their hats. `blur` is in pixels of the photo, and `tone` its only one. */
async function trimHat(
  { front, behind, box }: Painted,
  { blur, tone }: { blur: number; tone?: number[] },
): Promise<Painted> {
  const covers = await Promise.all(
    [front, behind].map(({ file }) => sharp(file).extractChannel(3).raw().toBuffer()),
  )
  const shape = Float32Array.from(covers[0], (cover, pixel) => Math.max(cover, covers[1][pixel]) / 255)
  const part = findBounds(shape, front.width, 2)
  if (part.width < 1 || part.height < 1) return { front, behind, box }
  const cut = async (sheet: Sheet): Promise<Sheet> => {
    const area = { left: part.x, top: part.y, width: part.width, height: part.height }
    const soft = (Math.min(SOFTEST, blur) * front.width) / box.width
    const cut = sharp(sheet.file).extract(area)
    const picture = tone ? cut.recomb(tone.map(share => LIGHT.map(part => part * share)) as Matrix3x3) : cut
    const file = await (soft > 0.3 ? picture.blur(soft) : picture).png({ compressionLevel: 1 }).toBuffer()
    return { file, width: part.width, height: part.height }
  }
  const size = box.width / front.width
  return {
    front: await cut(front),
    behind: await cut(behind),
    box: {
      x: box.x + part.x * size,
      y: box.y + part.y * size,
      width: part.width * size,
      height: part.height * size,
    },
  }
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
