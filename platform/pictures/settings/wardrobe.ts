import type { Photo } from '../../sight/Seen'
import { cutFigures, layFigures } from '../collage/collage'
import { glueOnCard } from '../collage/layOnCard'
import { cutCleanly } from '../guests/cutCleanly'
import { lightRim } from '../guests/lightRim'
import { matchLight } from '../guests/matchLight'
import { comesOff } from '../heads/comesOff'
import { measureFace } from '../heads/measureFace'
import { colourIn } from '../kit/colours'
import type { Scene } from '../kit/Scene'
import { describePerson } from '../people/describePerson'
import { drawPlace, drawWeather } from '../places/drawPlace'
import { changeClothes } from '../wardrobe/changeClothes'
import { drawBatik } from '../wardrobe/drawBatik'
import { dressAll } from '../wardrobe/dressAll'
import type { Garment } from '../wardrobe/Garment'
import { readGarment } from '../wardrobe/readGarment'
import { changeTop } from '../wardrobe/wearClothes'
import { wearWorn } from '../wardrobe/wearWorn'
import { dressGuests, type GuestScene, showGuest } from './showGuest'

/** Folds show on it in light and in shade. */
const PLAIN = '#a0a0a0'

function readWishes(wish: string) {
  const [, clothes = '', place = ''] = /dressed in ([^;,]+),?(.*)/.exec(wish) ?? []
  return { clothes, place }
}

/** From the eyes to the chin, in pixels: somebody further away would get a blurred face above new clothes. */
const LEAST_FACE = 44

/** New clothes for everybody whose face is near enough, and whose head comes off. Others keep the cut of what they wear, as `dye` changes it. */
export function dressAnew(
  photo: Photo,
  garment: Garment,
  dye: () => Photo | Promise<Photo>,
): Photo | Promise<Photo> {
  const { faces } = photo.seen
  if (!faces.length || measureFace(faces[0]).length < LEAST_FACE || !comesOff(photo, faces[0])) return dye()
  return dressAll(photo, garment)
}

/** Cloth that is made for somebody, as a shirt or a dress. */
export async function wearBatik(photo: Photo, wish: string): Promise<Photo> {
  const weave = await drawBatik(wish)
  const isDress = /dress/.test(wish)
  const outfit = isDress ? 'dress' : /scarf/.test(wish) ? 'scarf' : 'shirt'
  return dressAnew(photo, { outfit, cloth: PLAIN, weave }, () =>
    changeClothes(photo, weave, { length: isDress ? 7 : 4 }),
  )
}

/** A shirt or a coat of the colour that the words name, in the light of the evening. */
export async function dressForSun(photo: Photo, wish: string): Promise<Photo> {
  const [, clothes = ''] = /wearing (.+?)(,|$)/.exec(wish) ?? []
  const cloth = colourIn(clothes)
  if (!cloth) return matchLight(photo, wish)
  const garment: Garment = { outfit: /coat/.test(clothes) ? 'duffel' : 'shirt', cloth }
  const worn = await dressAnew(photo, garment, () => changeClothes(photo, cloth, { isOptional: true }))
  const lit = matchLight(worn, wish)
  return lit.seen.faces.length ? lightRim(lit) : lit
}

/** People and animals on card, in what the words name. Whose head doesn't come off stays as they are. */
export async function tryClothes(photo: Photo, wish: string): Promise<Photo> {
  const { faces } = photo.seen
  if (faces.length === 1 && !comesOff(photo, faces[0])) return glueOnCard(cutCleanly(photo))
  const { clothes } = readWishes(wish)
  const { outfit, cloth, pattern } = describePerson('', clothes)
  const cut = CUTS.find(name => name === outfit) ?? 'knit'
  return cutFigures(photo, { outfit: cut, cloth, pattern })
}

/** What can be sewn as the words name it; everything else becomes a jumper. */
const CUTS = ['shirt', 'dress', 'duffel', 'raincoat', 'suit', 'tunic', 'tee'] as const

/** The garment of the second photo on whoever is in the first. `name` says what it is, if anybody knows. */
export async function tryGarment(photos: Photo[], name = ''): Promise<Photo[]> {
  const [photo, shown, ...others] = photos
  if (photo.seen.faces.length === 1 && shown) {
    const worn = await wearWorn(photo, shown)
    if (worn) return [worn, shown, ...others]
  }
  const [wearer] = shown?.seen.faces ?? []
  const read = shown && (readGarment(shown) ?? (wearer && { outfit: 'knit', cloth: wearer.clothes }))
  if (!read) return photos
  const isJacket = /jacket|blazer|coat/.test(name)
  const garment: Garment = isJacket ? { outfit: 'suit', cloth: read.cloth } : read
  const dressed = await dressAnew(photo, garment, () =>
    photo.seen.faces.length ? changeClothes(photo, garment.cloth) : changeTop(photo, read),
  )
  return [dressed, shown, ...others]
}

/** In the clothes that the words describe, where one would wear them. Things have no use for any. */
export function dressUp(scene: GuestScene) {
  const { clothes, place } = readWishes(scene.wish)
  const drawOutdoors = (inner: Scene) => {
    drawPlace(inner, place)
    drawWeather({ ...inner, words: place })
  }
  const [{ photo, isBlank }] = scene.guests
  if (photo.stickers?.length) {
    drawOutdoors(scene)
    return layFigures(scene, photo.stickers)
  }
  if (!isBlank) return void showGuest(scene, drawOutdoors)
  const { outfit, cloth, pattern, hat } = describePerson('', clothes)
  dressGuests(scene, drawOutdoors, { outfit, cloth, pattern, hat })
}
