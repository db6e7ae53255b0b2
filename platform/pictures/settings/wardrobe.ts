import type { Photo } from '../../sight/Seen'
import { addChest } from '../guests/addChest'
import { changeClothes } from '../guests/changeClothes'
import { cutSwatch } from '../guests/cutSwatch'
import { drawBatik } from '../guests/drawBatik'
import { lineUp } from '../guests/lineUp'
import { matchLight } from '../guests/matchLight'
import { showsClothes, wearClothes } from '../guests/wearClothes'
import { wearGarment } from '../guests/wearGarment'
import { type Colour, colourIn, toHex } from '../kit/colours'
import type { Raster } from '../kit/Raster'
import type { Scene } from '../kit/Scene'
import { describePerson } from '../people/describePerson'
import type { Garment } from '../people/garments'
import { drawPlace, drawWeather } from '../places/drawPlace'
import { dressGuests, type GuestScene, showGuest } from './showGuest'

/** Below the chin, in lengths from there to the eyes: less shows nothing below the hips. */
const HIPS = 5
/** Unlike skin and hair. */
const PLAIN = '#3a5286'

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
  const length = /dress/.test(wish) ? 7 : 4
  const cloth = await drawBatik(wish)
  const sew = async (bust: Photo) =>
    changeClothes(await wearGarment(bust, { outfit: 'knit', cloth: PLAIN }), cloth, { length })
  if (isGroup(photo)) return lineUp(photo, sew)
  return isBust(photo) ? sew(addChest(photo)) : changeClothes(photo, cloth, { length })
}

/** A shirt or a coat of the colour that the words name, in the light of the evening. */
export async function dressForSun(photo: Photo, wish: string): Promise<Photo> {
  const [, clothes = ''] = /wearing (.+?)(,|$)/.exec(wish) ?? []
  const cloth = colourIn(clothes)
  if (!cloth) return matchLight(photo, wish)
  const garment: Garment = { outfit: /coat/.test(clothes) ? 'duffel' : 'shirt', cloth }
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
  const garment: Garment = isCoat ? { outfit, cloth } : { outfit: 'knit', cloth, pattern }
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
  const [photo, garment, ...others] = photos
  if (!garment || garment.seen.faces.length) return photos
  const swatch = cutSwatch(garment)
  const isJacket = /jacket|blazer|coat/.test(name)
  if (!isJacket || !showsClothes(photo)) return [changeClothes(photo, swatch), garment, ...others]
  const wear: Garment = { outfit: 'suit', cloth: meanColour(swatch) }
  const worn = isGroup(photo) ? lineUp(photo, wear) : wearGarment(addChest(photo), wear)
  return [await worn, garment, ...others]
}

/** Whoever sits for a drawing in a cold room keeps a coat on, if the words speak of one. */
export async function wrapUp(photo: Photo, wish: string): Promise<Photo> {
  if (!/coat/.test(wish)) return photo
  const wear: Garment = { outfit: 'duffel', cloth: '#6a6460' }
  if (isGroup(photo)) return lineUp(photo, wear)
  return showsClothes(photo) ? wearGarment(addChest(photo), wear) : photo
}

function meanColour({ data }: Raster): Colour {
  const sums = [0, 0, 0]
  for (let at = 0; at < data.length; at++) sums[at % 3] += data[at]
  return toHex(sums.map(sum => sum / (data.length / 3)))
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
