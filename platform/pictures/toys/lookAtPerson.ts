import { toColour, toHex } from '../../sight/colourGroups'
import { fillShape } from '../../sight/fillShape'
import type { Face, Photo } from '../../sight/Seen'
import { warmHair } from '../guests/describeGuest'
import { evenLight } from '../guests/evenLight'
import { findClothes } from '../guests/findClothes'
import { cutShirt, readCloth } from '../guests/ownClothes'
import { sewCloth } from '../guests/sewCloth'
import { findHair, readSpot } from '../heads/findHair'
import { FALLING, guessHair } from '../heads/guessHair'
import { measureFace, measureTurn } from '../heads/measureFace'
import { hasBeard, readCheeks, readSkin } from '../heads/readFace'
import { type Colour, lightnessOf, mix, strengthOf } from '../kit/colours'
import { guessToyHair } from './guessToyHair'
import { readHat } from './readHat'
import type { ToyLook } from './ToyLook'

/** A mouth that is open by more than this laughs, in parts of its width. */
const OPEN = 0.185

/** All of somebody that a toy can have. */
export async function lookAtPerson(given: Photo, face: Face): Promise<ToyLook> {
  const photo = evenLight(given)
  const field = findHair(photo, face)
  const skin = readSkin(photo, face)
  const clothes = findClothes(photo)
  const isRough = compareLight(photo, face, UPPER_LIP) < STUBBLE
  const grown = hasBeard(photo, face) ? readBeard(photo, face) : undefined
  // A hand or a lock throws its shade on lips, too: who has long hair gets no stubble.
  const isShaven = !grown && isRough && !FALLING.includes(guessHair(field, face))
  const beard = grown ?? (isShaven ? mix(skin, readBeard(photo, face), SHAVEN) : undefined)
  const lips = beard ? undefined : readLips(photo, face)
  return {
    skin,
    hair: readHair(photo, face, field.colour, skin),
    style: guessToyHair(photo, face, field, beard !== undefined),
    ...readHat(photo, face, field, beard),
    beard,
    lips,
    hasGlasses: face.hasGlasses,
    isShaded: face.hasGlasses && BELOW_EYES.some(place => compareLight(photo, face, place) < SHADED),
    isLaughing: isLaughing(face),
    turn: measureTurn(face),
    lean: measureFace(face).lean,
    cloth: readCloth(photo, face, clothes, skin),
    print: (await cutShirt(photo, face, clothes)) ?? (await sewCloth(photo, face, clothes)),
  }
}

/** Hair that is hardly darker than skin, or dull in the haze before it, was seen in the glare of the sun. */
const GLARE = { near: 26, dull: 30, from: 90, to: 165, bright: 140 }
/** Colours that differ by less are grey, and in grey photos hair is as brown as it is dark. */
const [GREY, BROWN] = [9, '#a9793f']

function readHair(photo: Photo, face: Face, seen: Colour | undefined, skin: Colour): Colour {
  const hair = seen ?? face.hair
  const light = lightnessOf(hair)
  const cheeks = readCheeks(photo, face)
  if (Math.max(...cheeks) - Math.min(...cheeks) < GREY) return mix(hair, BROWN, 0.55)
  const isDull = strengthOf(hair) < GLARE.dull && light > GLARE.from && light < GLARE.to
  const isGlare = Math.abs(light - lightnessOf(skin)) < GLARE.near && light > GLARE.bright && light < GLARE.to
  return warmHair(isDull || isGlare ? mix(hair, face.hair, 0.7) : hair)
}

/** So dark beside the cheeks is the skin below eyes behind sunglasses. */
const SHADED = 0.5
/** An upper lip that is darker than this, beside the cheeks, was shaved some days ago, and so much of a beard shows there. */
const [STUBBLE, SHAVEN] = [0.78, 0.4]
const UPPER_LIP = [33, 51, 0.55]
const BELOW_EYES = [
  [41, 48, 0.25],
  [46, 54, 0.25],
]

/** How light a place between two points of a face is, beside its cheeks. */
function compareLight({ raster, seen }: Photo, face: Face, [from, to, share]: number[]): number {
  const { points } = face
  const { length } = measureFace(face)
  const read = (first: number, second: number, part: number) => {
    const [x, y] = [0, 1].map(
      axis => points[first][axis] + (points[second][axis] - points[first][axis]) * part,
    )
    return readSpot(raster, seen.figure, x, y, Math.max(1, length / 30)).colour[0]
  }
  return read(from, to, share) / Math.max(1, read(3, 31, 0.45), read(13, 35, 0.45))
}

/** From the corners of the mouth along the jaw. */
const BELOW = [48, 59, 58, 57, 56, 55, 54, 12, 11, 10, 9, 8, 7, 6, 5, 4]

/** The darker half of what grows on a chin. */
function readBeard({ raster, seen }: Photo, { points, hair }: Face): Colour {
  const shape = fillShape(
    BELOW.map(index => points[index]),
    seen,
  )
  const colours = Array.from(shape.keys())
    .filter(pixel => shape[pixel] > 0.5)
    .map(pixel => toColour(raster.data, pixel * 3))
    .sort((a, b) => a[0] - b[0])
  const dark = colours.slice(0, colours.length >> 1)
  if (!dark.length) return hair
  const mean = (part: 0 | 1 | 2) => dark.reduce((sum, colour) => sum + colour[part], 0) / dark.length
  return toHex([mean(0), mean(1), mean(2)])
}

/** How much redder than the cheeks lips are if they are painted. */
const PAINTED = 60
const [OUTER, INNER] = [
  [48, 49, 50, 51, 52, 53, 54, 55, 56, 57, 58, 59],
  [60, 61, 62, 63, 64, 65, 66, 67],
]

function readLips({ raster, seen }: Photo, face: Face): Colour | undefined {
  const [outer, inner] = [OUTER, INNER].map(line =>
    fillShape(
      line.map(index => face.points[index]),
      seen,
    ),
  )
  const sum = [0, 0, 0]
  let count = 0
  for (let pixel = 0; pixel < outer.length; pixel++) {
    if (outer[pixel] < 0.5 || inner[pixel] > 0.5) continue
    count++
    for (let channel = 0; channel < 3; channel++) sum[channel] += raster.data[pixel * 3 + channel]
  }
  if (!count) return undefined
  const lips = toColour(
    sum.map(value => value / count),
    0,
  )
  const cheeks = toColour(readCheeks({ raster, seen }, face), 0)
  return lips[1] > cheeks[1] + PAINTED ? toHex(lips) : undefined
}

function isLaughing({ points }: Face): boolean {
  const [upper, lower, left, right] = [62, 66, 48, 54].map(index => points[index])
  const gap = Math.hypot(lower[0] - upper[0], lower[1] - upper[1])
  return gap > OPEN * Math.hypot(right[0] - left[0], right[1] - left[1])
}
