import {
  collectGroups,
  countNearest,
  distance,
  type Colour as Shade,
  toColour,
  toHex,
} from '../../sight/colourGroups'
import { cropPhoto } from '../../sight/cropPhoto'
import type { Face, Photo } from '../../sight/Seen'
import { findHair, type HairField } from '../heads/findHair'
import { FALLING, guessHair } from '../heads/guessHair'
import { measureFace, neckOf } from '../heads/measureFace'
import { type Colour, channelsOf, lightnessOf } from '../kit/colours'
import type { Sheet } from '../kit/Pen'
import { toSharp } from '../kit/Raster'

const FEW = 60
/** How near to skin a colour is on bare arms, and how much of what is found must be cloth. */
const [LIKE_ARMS, COVERED] = [14, 0.3]
const LIKE_SKIN = 62
/** In place of cloth like skin: one that is darker than fair skin, and one that is lighter than dark skin. */
const [BROWN, CREAM] = ['#7a5138', '#eadfc8']
const FAIR = 135

/** The size of a shirt on small bodies, of paper or felt. */
export const SHIRT = { width: 64, height: 76 }

/** How near to skin a shade on an arm still is, and how much cloth must be seen that is unlike it. */
const [SHADED, PLAIN] = [30, 0.2]
/** Below long brown hair, what is found in its colours is that hair: then clothes are of a quiet dark blue. */
const LIKE_HAIR = { away: 40, warm: 18, light: 110 }
const UNSEEN = '#39404f'

/** The colour of which somebody wears the most. */
export function readCloth(photo: Photo, face: Face, clothes: Float32Array, skin: Colour): Colour {
  return keepDecent(readMiddle(photo, face, clothes), skin)
}

function readMiddle(photo: Photo, face: Face, clothes: Float32Array): Colour {
  const { raster } = photo
  const { chin, length } = measureFace(face)
  const colours: Shade[] = []
  const [from, to] = [-1.4, 1.4].map(side => Math.round(chin[0] + side * length))
  for (let y = Math.round(chin[1]); y < Math.min(raster.height, chin[1] + length * 2.4); y += 4)
    for (let x = Math.max(0, from); x < Math.min(raster.width, to); x += 4)
      if (clothes[y * raster.width + x] > 0.8) colours.push(toColour(raster.data, (y * raster.width + x) * 3))
  if (colours.length < FEW) return face.clothes
  // A bare arm is none of their clothes.
  const field = findHair(photo, face)
  const covered = colours.filter(colour => !field.isBare(colour, LIKE_ARMS))
  const own = covered.length > colours.length * COVERED ? covered : colours
  const groups = collectGroups(own, 4)
  const counts = countNearest(own, groups)
  const plain = counts.map((count, group) => (field.isBare(groups[group], SHADED) ? 0 : count))
  const most = Math.max(...plain) > own.length * PLAIN ? plain : counts
  const cloth = groups[most.indexOf(Math.max(...most))]
  return isHair(cloth, field, face) ? UNSEEN : toHex(cloth)
}

/** Whether what was taken for cloth is long brown hair that lies over it. */
export function isHair(cloth: Shade, field: HairField, face: Face): boolean {
  const [light, red, yellow] = cloth
  if (light > LIKE_HAIR.light || Math.min(red, yellow) < 0 || Math.hypot(red, yellow) < LIKE_HAIR.warm)
    return false
  const isNear = distance(cloth, toColour(channelsOf(face.hair), 0)) < LIKE_HAIR.away
  return isNear && FALLING.includes(guessHair(field, face))
}

/** No skin is that light in all of its channels. */
const WHITE = 200

/** A plain jumper in the colour of skin would look like none. */
function keepDecent(cloth: Colour, skin: Colour): Colour {
  const [own, bare] = [cloth, skin].map(channelsOf)
  if (Math.min(...own) > WHITE) return cloth
  const away = Math.hypot(...own.map((value, channel) => value - bare[channel]))
  return away < LIKE_SKIN || isBrown(own) ? (lightnessOf(skin) > FAIR ? BROWN : CREAM) : cloth
}

/** Brown cloth is as likely the skin of somebody. */
export const isBrown = ([red, green, blue]: number[]) =>
  red > 90 && red - green > 18 && green - blue > 6 && blue / red > 0.4 && blue / red < 0.75

/** How much of a shirt a photo must show, in lengths from the eyes to the chin, and how much of that must be cloth. */
const [LEAST, MOST_SHIRT, CLOTH] = [1, 3, 0.66]
/** Below a neckline, skin is that of hands: so much of it at most. */
const HANDS = 0.022

/** How far below the chin a collar may be, and how wide cloth must be there, in lengths from there to the eyes. */
const LOWEST = { below: 1, wide: 0.5 }

/** Below the neck, where there is only cloth from one side to the other. */
function findCollar({ raster }: Photo, face: Face, clothes: Float32Array): number | undefined {
  const { chin, length } = measureFace(face)
  const middle = neckOf(face)
  const places = Array.from({ length: 9 }, (_, index) =>
    Math.round(middle + (index / 4 - 1) * LOWEST.wide * length),
  )
  for (let y = Math.round(chin[1] + length * 0.15); y < chin[1] + length * LOWEST.below; y += 3)
    if (places.every(x => clothes[y * raster.width + x] > 0.5)) return y
  return undefined
}

/** What somebody wears, from the neck down, if no hands or hair hide it. */
export async function cutShirt(photo: Photo, face: Face, clothes: Float32Array): Promise<Sheet | undefined> {
  const { width, height } = photo.raster
  const { chin, length } = measureFace(face)
  const top = findCollar(photo, face, clothes)
  if (top === undefined) return undefined
  const shape = SHIRT.width / SHIRT.height
  const room = Math.min(height - top, (Math.min(chin[0], width - chin[0]) * 2) / shape)
  const tall = Math.min(length * MOST_SHIRT, room)
  if (tall < length * LEAST) return undefined
  const box = {
    x: Math.round(chin[0] - (tall * shape) / 2),
    y: Math.round(top),
    width: Math.floor(tall * shape),
    height: Math.floor(tall),
  }
  const { isBare } = findHair(photo, face)
  let [cloth, all, hands] = [0, 0, 0]
  for (let y = Math.round(box.y + tall * 0.1); y < box.y + box.height; y += 3)
    for (let x = box.x; x < box.x + box.width; x += 3) {
      const pixel = y * width + x
      const isCloth = clothes[pixel] > 0.5
      cloth += isCloth ? 1 : 0
      all++
      if (!isCloth && y > box.y + tall * 0.32 && isBare(toColour(photo.raster.data, pixel * 3), 14)) hands++
    }
  if (hands > all * HANDS) return undefined
  if (cloth < all * CLOTH) return undefined
  const size = { width: 180, height: Math.round(180 / shape) }
  const part = await cropPhoto(photo, box, size.width, size.height)
  return {
    file: await toSharp(part.raster).png().toBuffer(),
    ...size,
  }
}

/** Trousers that a shirt stands out from. */
export const trousersFor = (cloth: Colour): Colour => (lightnessOf(cloth) < 80 ? '#8a7a66' : '#34405f')
