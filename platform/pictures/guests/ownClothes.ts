import { type Colour as Shade, toColour, toHex } from '../../sight/colourGroups'
import { cropPhoto } from '../../sight/cropPhoto'
import type { Face, Photo } from '../../sight/Seen'
import { findHair } from '../heads/findHair'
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

/** The middle of the colours that somebody wears. */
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
  const { isBare } = findHair(photo, face)
  const covered = colours.filter(colour => !isBare(colour, LIKE_ARMS))
  const own = covered.length > colours.length * COVERED ? covered : colours
  const middle = (part: 0 | 1 | 2) => own.map(colour => colour[part]).sort((a, b) => a - b)[own.length >> 1]
  return toHex([middle(0), middle(1), middle(2)])
}

/** A plain jumper in the colour of skin would look like none. */
function keepDecent(cloth: Colour, skin: Colour): Colour {
  const [own, bare] = [cloth, skin].map(channelsOf)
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
