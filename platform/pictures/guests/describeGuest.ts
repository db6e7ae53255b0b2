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
  const [hair, skin, clothes] = [face.hair, face.skin, face.clothes].map(channelsOf)
  const isTinted = hueBetween(hair, skin) > LEAST_HUE
  // Dark hair can't be told from a dark coat.
  const isCoat = lightnessOf(face.hair) < 150 && hair.every((value, at) => Math.abs(value - clothes[at]) < 60)
  // Hair shines, skin lies in its shade.
  const likeHair = [hair, hair.map(value => value * 1.5 + 12)]
  const others = [skin, skin.map(value => value * 0.6), ...(isCoat ? [] : [clothes])]
  const isHair = (pixel: number) => {
    const nearest = (colours: number[][]) =>
      Math.min(
        ...colours.map(colour =>
          colour.reduce((sum, value, at) => sum + Math.abs(value - raster.data[pixel * 3 + at]), 0),
        ),
      )
    return seen.figure[pixel] > 0.5 && nearest(likeHair) < nearest(others)
  }
  /** How much of an area beside the face is hair, for each side that the photo shows. */
  const share = (left: number, right: number, top: number, bottom: number) =>
    [-1, 1].flatMap(side => {
      let [count, all] = [0, 0]
      for (let y = top; y <= bottom; y += 0.06)
        for (let x = left; x <= right; x += 0.06) {
          const column = Math.round(eyes[0] + x * side * length)
          const row = Math.round(eyes[1] + y * length)
          if (column < 0 || row < 0 || column >= seen.width || row >= seen.height) continue
          all++
          if (isHair(row * seen.width + column)) count++
        }
      return all > LEAST_SEEN ? [count / all] : []
    })
  const difference = Math.abs(lightnessOf(face.hair) - lightnessOf(face.skin))
  if (difference < 30 && !isTinted) return 'bald'
  const isRound = (sides: number[], least: number) => sides.length > 0 && Math.min(...sides) > least
  if (isRound(share(1.15, 1.35, -0.7, 0.1), 0.4)) return 'afro'
  // A head that is turned shows its hair on one side.
  if (Math.max(0, ...share(0.72, 1, 0.35, 0.75)) > 0.27)
    return !isCoat && Math.max(0, ...share(0.6, 1.1, 1.15, 1.7)) > 0.35 ? 'long' : 'bob'
  return isRound(share(0.78, 1, -0.1, 0.3), 0.5) ? 'pixie' : 'short'
}

const LEAST_SEEN = 12
const LEAST_HUE = 0.07

function hueBetween(colour: number[], other: number[]): number {
  const [own, whole] = [colour, other].map(channels => channels.reduce((sum, value) => sum + value, 1))
  return colour.reduce((sum, value, at) => sum + Math.abs(value / own - other[at] / whole), 0)
}
