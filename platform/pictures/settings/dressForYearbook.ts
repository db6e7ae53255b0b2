import type { Face, Photo } from '../../sight/Seen'
import { broad, buildGlasses, round } from '../emoji/eyewear'
import { fitArms } from '../emoji/fitEyewear'
import { isBare } from '../emoji/wearMood'
import { addChest } from '../guests/addChest'
import { canDress } from '../guests/canDress'
import { dropStrangers } from '../guests/dropStrangers'
import { extendPhoto } from '../guests/extendPhoto'
import { fadeFilm } from '../guests/fadeFilm'
import { wearsHat } from '../hats/findCap'
import { readLight } from '../hats/fitHat'
import { poseHead } from '../hats/poseHead'
import { takeOffBrim, wearHatsInFrame } from '../hats/wearHats'
import { findHair } from '../heads/findHair'
import { guessHair, SHORT } from '../heads/guessHair'
import { measureTurn } from '../heads/measureFace'
import { hasBeard } from '../heads/readFace'
import type { Outline } from '../surfaces/forms'
import type { Painted } from '../surfaces/Painted'
import { paintSurfaces } from '../surfaces/paintSurfaces'
import { shiny } from '../surfaces/weaves'
import type { Garment } from '../wardrobe/Garment'
import { dressAnew } from './wardrobe'

/** Thin, and so clear that only a lamp shows in it. */
const [FRAME, GLASS, WIRE] = [shiny('#2a1a14', 0.6, 30), { ...shiny('#eef2f4', 0.35, 120), clear: 0.97 }, 1.5]

/** Very big glasses, turned as the head is, for everybody who has none of their own. */
export async function dressForYearbook(given: Photo, wish: string): Promise<Photo> {
  const photo = await (/dance school/.test(wish) ? dressForDance(given, wish) : dressForClass(given, wish))
  if (!/big glasses/.test(wish)) return photo
  const shape = /192\ds/.test(wish) ? round : broad
  return {
    ...photo,
    hats: [
      ...(photo.hats ?? []),
      ...(await Promise.all(photo.seen.faces.filter(isBare).map(face => putOn(photo, face, shape)))),
    ],
  }
}

/** What one wore to school when the photographer came: with a beard or short hair, and with long hair. */
const PUPILS: [RegExp, Garment, Garment][] = [
  [/192\ds/, { outfit: 'suit', cloth: '#4a4642', hasTie: true }, { outfit: 'shirt', cloth: '#e6dfd2' }],
  [/195\ds/, { outfit: 'suit', cloth: '#6e7076', hasTie: true }, { outfit: 'shirt', cloth: '#e9e4da' }],
  [/197\ds/, { outfit: 'suit', cloth: '#8a5a34' }, { outfit: 'shirt', cloth: '#c98a3a' }],
  [/./, { outfit: 'knit', cloth: '#3f7fa6', pattern: 'stripes' }, { outfit: 'knit', cloth: '#b5508a' }],
]

async function dressForClass(given: Photo, wish: string): Promise<Photo> {
  const own = () => extendPhoto(dropStrangers(given))
  if (given.seen.faces.length !== 1) return own()
  const hasHat = wearsHat(given)
  const photo = await takeOffBrim(given)
  if (!canDress(photo, 1)) return own()
  const [face] = photo.seen.faces
  const [, ...worn] = PUPILS.find(([decade]) => decade.test(wish)) ?? PUPILS[0]
  const isLong = !hasBeard(photo, face) && !SHORT.includes(guessHair(findHair(photo, face), face))
  const dressed = await dressAnew(addChest(photo), worn[isLong ? 1 : 0], () => photo)
  if (dressed === photo) return own()
  // Nobody had a cap like that, and no hair is cut off straight.
  return hasHat || isCutAbove(photo) ? wearHatsInFrame(dressed, HAT) : dressed
}

const HAT = 'a wide black hat'

/** How much of the width of a face a photo cuts off above somebody's hair. */
const CUT = 0.3

function isCutAbove({ seen: { width, figure, faces } }: Photo): boolean {
  return figure.subarray(0, width).filter(value => value > 0.5).length > faces[0].box.width * CUT
}

/** What one wore on a dance floor. */
const DANCERS: [RegExp, Garment][] = [
  [/198\ds/, { outfit: 'knit', cloth: '#3f9fa6', pattern: 'stripes' }],
  [/./, { outfit: 'suit', cloth: '#8a4a2c' }],
]

async function dressForDance(photo: Photo, wish: string): Promise<Photo> {
  const [, garment] = DANCERS.find(([decade]) => decade.test(wish)) ?? DANCERS[0]
  const isAlone = photo.seen.faces.length === 1
  const own = () => dropStrangers(photo)
  const dressed = isAlone && canDress(photo) ? await dressAnew(addChest(photo), garment, own) : own()
  return fadeFilm(extendPhoto(dressed), wish)
}

/** How much narrower they are on somebody who looks fully aside: they would stand out beyond the cheek. */
const NARROWER = 0.5

function putOn(photo: Photo, face: Face, shape: Outline): Promise<Painted> {
  const pose = poseHead(face)
  const size = 1 - NARROWER * Math.abs(measureTurn(face))
  const outline: Outline = angle => {
    const [x, y] = shape(angle)
    return [x * size, y * size]
  }
  const glasses = buildGlasses(outline, FRAME, GLASS, WIRE, fitArms(photo, pose))
  return paintSurfaces(glasses, pose, readLight(photo, face), { isWhole: true })
}
