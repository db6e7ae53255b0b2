import type { Photo } from '../../sight/Seen'
import { channelsOf, lightnessOf } from '../kit/colours'
import type { Person } from '../people/describePerson'
import type { HairStyle } from '../people/hair'
import type { Head } from './Guest'
import { measureFace } from './measureFace'

/** Somebody from a photo as a drawn person: the same hair, skin and clothes, and the real head where it fits. */
export function describeGuest(photo: Photo, head: Head): Person {
  const { face } = head
  const hairStyle = guessHair(photo, head)
  return {
    head,
    age: 'adult',
    isMan: hairStyle === 'short' || hairStyle === 'bald',
    skin: face.skin,
    hair: face.hair,
    hairStyle,
    cloth: face.clothes,
    outfit: 'tee',
    mood: 'smile',
    ...(face.hasGlasses ? { glasses: '#3a2a2c' } : {}),
    turn: 0,
    lean: 0,
  }
}

/** How far the hair reaches, measured in the length from the eyes to the chin. */
function guessHair({ raster, seen }: Photo, { face }: Head): HairStyle {
  const { eyes, chin } = measureFace(face)
  const length = Math.hypot(chin[0] - eyes[0], chin[1] - eyes[1])
  const hair = channelsOf(face.hair)
  const isHair = (x: number, y: number) => {
    const [column, row] = [Math.round(eyes[0] + x * length), Math.round(eyes[1] + y * length)]
    if (column < 0 || row < 0 || column >= seen.width || row >= seen.height) return false
    const pixel = row * seen.width + column
    if (seen.figure[pixel] < 0.5) return false
    return hair.every((value, channel) => Math.abs(value - raster.data[pixel * 3 + channel]) < 48)
  }
  /** How much of an area is hair, on the side that has less of it. */
  const share = (left: number, right: number, top: number, bottom: number) => {
    const sides = [-1, 1].map(side => {
      let [count, all] = [0, 0]
      for (let y = top; y <= bottom; y += 0.08)
        for (let x = left; x <= right; x += 0.08) {
          all++
          if (isHair(x * side, y)) count++
        }
      return count / all
    })
    return Math.min(...sides)
  }
  const difference = Math.abs(lightnessOf(face.hair) - lightnessOf(face.skin))
  if (difference < 14 && share(0, 0.5, -1, -0.7) > 0.5 && share(0.85, 1.05, -0.4, 0.2) < 0.3) return 'bald'
  // Dark hair can't be told from a dark coat.
  const clothes = channelsOf(face.clothes)
  const isCoat = hair.every((value, channel) => Math.abs(value - clothes[channel]) < 60)
  if (!isCoat && share(0.75, 1.1, 1.25, 1.7) > 0.35) return 'long'
  if (share(1.15, 1.35, -0.7, 0.1) > 0.4) return 'afro'
  if (!isCoat && share(0.8, 1.05, 0.5, 0.95) > 0.4) return 'bob'
  return share(0.78, 1, -0.1, 0.3) > 0.5 ? 'pixie' : 'short'
}
