import type { Photo } from '../../sight/Seen'
import { addChest } from '../guests/addChest'
import { changeClothes } from '../guests/changeClothes'
import { drawBatik } from '../guests/drawBatik'
import { lineUp } from '../guests/lineUp'
import { matchLight } from '../guests/matchLight'
import { readGarment } from '../guests/readGarment'
import { changeTop, showsClothes, wearClothes } from '../guests/wearClothes'
import { wearGarment } from '../guests/wearGarment'
import { colourIn, darken } from '../kit/colours'
import type { Scene } from '../kit/Scene'
import { describePerson } from '../people/describePerson'
import type { Garment } from '../people/garments'
import { drawPlace, drawWeather } from '../places/drawPlace'
import { dressGuests, type GuestScene, showGuest } from './showGuest'

/** Below the chin, in lengths from there to the eyes: less shows nothing below the hips. */
const HIPS = 5
/** Folds show on it in light and in shade. */
const PLAIN = '#a0a0a0'

function readWishes(wish: string) {
  const [, clothes = '', place = ''] = /dressed in ([^;,]+),?(.*)/.exec(wish) ?? []
  return { clothes, place }
}

/** Three people or more hide each other's clothes. */
const isGroup = (photo: Photo) => photo.seen.faces.length > 2

/** Whether new clothes may cover all that shows of one or two people below their necks. */
const isBust = (photo: Photo) => !isGroup(photo) && showsClothes(photo) && !showsClothes(photo, HIPS)

/** Cloth that is made for somebody lies on a plain sweater, or on their own clothes if the photo shows all of them. */
export async function wearBatik(photo: Photo, wish: string): Promise<Photo> {
  const weave = await drawBatik(wish)
  const garment: Garment = { outfit: 'knit', cloth: PLAIN, weave }
  if (isGroup(photo)) return lineUp(photo, garment)
  return isBust(photo)
    ? wearGarment(addChest(photo), garment)
    : changeClothes(photo, weave, { length: /dress/.test(wish) ? 7 : 4 })
}

/** A shirt or a coat of the colour that the words name, in the light of the evening. */
export async function dressForSun(photo: Photo, wish: string): Promise<Photo> {
  const [, clothes = ''] = /wearing (.+?)(,|$)/.exec(wish) ?? []
  const cloth = colourIn(clothes)
  if (!cloth) return matchLight(photo, wish)
  // The sun stands behind them: on the front of a pale shirt there is shade, in which its folds show.
  const shaded = darken(cloth, 0.2)
  const garment: Garment = { outfit: /coat/.test(clothes) ? 'duffel' : 'shirt', cloth: shaded }
  const worn = isGroup(photo)
    ? await lineUp(photo, garment)
    : isBust(photo)
      ? await wearGarment(addChest(photo), garment)
      : changeClothes(photo, cloth, { isOptional: true })
  return matchLight(worn, wish)
}

export async function tryClothes(photo: Photo, wish: string): Promise<Photo> {
  const { clothes } = readWishes(wish)
  const { outfit, cloth, pattern } = describePerson('', clothes)
  const isCoat = outfit === 'duffel' || outfit === 'raincoat'
  // Everything else is cut like what they wear already, if the photo shows all of it.
  const cut = outfit === 'shirt' || outfit === 'dress' ? outfit : 'knit'
  const garment: Garment = isCoat ? { outfit, cloth } : { outfit: cut, cloth, pattern }
  const dress = () => {
    if (isGroup(photo)) return lineUp(photo, garment)
    return isBust(photo) || (isCoat && showsClothes(photo))
      ? wearGarment(addChest(photo), garment)
      : wearClothes(photo, clothes)
  }
  return matchLight(await dress(), wish)
}

/** The garment of the second photo on whoever is in the first. `name` says what it is, if anybody knows. */
export async function tryGarment(photos: Photo[], name = ''): Promise<Photo[]> {
  const [photo, shown, ...others] = photos
  const read = shown && readGarment(shown)
  if (!read) return photos
  const isJacket = /jacket|blazer|coat/.test(name)
  const garment: Garment = isJacket ? { outfit: 'suit', cloth: read.cloth } : read
  const dress = () => {
    if (!photo.seen.faces.length) return changeTop(photo, read)
    if (isGroup(photo)) return lineUp(photo, garment)
    return isBust(photo) || (isJacket && showsClothes(photo))
      ? wearGarment(addChest(photo), garment)
      : changeClothes(photo, garment.cloth)
  }
  return [await dress(), shown, ...others]
}

/** In the clothes that the words describe, where one would wear them. */
export function dressUp(scene: GuestScene) {
  const { clothes, place } = readWishes(scene.wish)
  const drawOutdoors = (inner: Scene) => {
    drawPlace(inner, place)
    drawWeather({ ...inner, words: place })
  }
  if (showsClothes(scene.guests[0].photo)) return void showGuest(scene, drawOutdoors, { face: 0.14 })
  // A face alone gets drawn shoulders.
  const { outfit, cloth, pattern, hat } = describePerson('', clothes)
  dressGuests(scene, drawOutdoors, { outfit, cloth, pattern, hat })
}
