import type { Photo } from '../../sight/Seen'
import { lightnessOf } from '../kit/colours'
import type { Person } from '../people/describePerson'
import type { Head } from './Guest'
import { guessHair } from './guessHair'
import { readClothes } from './readClothes'
import { hasBeard, readSkin } from './readFace'

const LEAST_DIFFERENCE = 30

/** Somebody from a photo as a drawn person: the same hair, skin and clothes, and the real head where it fits. */
export function describeGuest(photo: Photo, head: Head): Person {
  const { face, hair } = head
  // In grey photos hair may be as dark as skin, but seldom all over.
  const hasHair = Math.abs(lightnessOf(face.hair) - lightnessOf(face.skin)) > LEAST_DIFFERENCE
  const hairStyle = hair.colour || !hasHair ? guessHair(hair, face) : 'short'
  return {
    head,
    age: 'adult',
    isMan: hairStyle === 'short' || hairStyle === 'bald',
    skin: readSkin(photo, face),
    hair: hair.colour ?? face.hair,
    hairStyle,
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
