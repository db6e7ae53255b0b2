import type { Photo } from '../../sight/Seen'
import { guessHair } from '../heads/guessHair'
import { hasBeard, readSkin } from '../heads/readFace'
import { type Colour, channelsOf, darken, lightnessOf, mix, strengthOf } from '../kit/colours'
import type { Person } from '../people/describePerson'
import type { Head } from './Guest'
import { readClothes } from './readClothes'

const LEAST_DIFFERENCE = 30
const MOST_SHADE = 70
/** Hair that is no lighter may be as blue as a raven. */
const BLACK = 70

/** Somebody from a photo as a drawn person: the same hair, skin and clothes, and the real head where it fits. */
export function describeGuest(photo: Photo, head: Head): Person {
  const { face, hair } = head
  // In grey photos hair may be as dark as skin, but seldom all over.
  const hasHair = Math.abs(lightnessOf(face.hair) - lightnessOf(face.skin)) > LEAST_DIFFERENCE
  const cap = hair.colour && isWool(hair.colour, face.skin) ? hair.colour : undefined
  const hairStyle = cap ? 'short' : hair.colour || !hasHair ? guessHair(hair, face) : 'short'
  return {
    head,
    age: 'adult',
    isMan: hairStyle === 'short' || hairStyle === 'bald',
    skin: readSkin(photo, face),
    hair: cap ? darken(face.skin, 0.7) : warmHair(hair.colour ?? face.hair),
    hairStyle,
    cap,
    scarf: hair.colour,
    cloth: face.clothes,
    ...readClothes(hair),
    outfit: 'tee',
    mood: 'smile',
    beard: hasBeard(photo, face),
    ...(face.hasGlasses ? { glasses: '#3a2a2c' } : {}),
    turn: 0,
    lean: 0,
  }
}

/** Blue light from the sky turns auburn into plum. Hair that was dyed so shines more. */
export function warmHair(colour: Colour): Colour {
  const [red, green, blue] = channelsOf(colour)
  const isBlack = red <= blue && lightnessOf(colour) < BLACK
  if (blue <= green || isBlack || strengthOf(colour) > MOST_SHADE) return colour
  return mix(colour, '#5c3322', 0.55)
}

/** A hat: brighter than hair can be, or than it is above dark skin. No hair is blue, but black hair shines so. */
function isWool(colour: Colour, skin: Colour): boolean {
  const [red, , blue] = channelsOf(colour)
  if (blue > red + 10 && lightnessOf(colour) > 85) return true
  const isLight = lightnessOf(colour) > lightnessOf(skin) + 50
  return strengthOf(colour) > 175 || (isLight && strengthOf(colour) > 100 && lightnessOf(skin) < 110)
}
