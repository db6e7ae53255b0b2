import { fillHoles } from '../../sight/pieces'
import type { Photo } from '../../sight/Seen'
import type { Garment } from '../people/garments'
import type { HairStyle } from '../people/hair'
import { addChest } from './addChest'
import { keepPiece } from './cutHead'
import { extendPhoto } from './extendPhoto'
import { findHair } from './findHair'
import { findShoulders } from './findShoulders'
import { guessHair } from './guessHair'
import { lineUp } from './lineUp'
import { measureFace, middleOfHead } from './measureFace'
import { tuckHair } from './measureSkull'
import { showsClothes } from './wearClothes'
import { wearGarment } from './wearGarment'

/** Hair that lies on the chest. */
const FALLING: HairStyle[] = ['long', 'waves', 'pigtails']

/** Only the one whose face is the largest. Long hair of somebody who is alone falls over the new clothes. */
export async function sitAlone(photo: Photo, wear: Garment, hasHat = false): Promise<Photo> {
  const [face, ...others] = photo.seen.faces
  const isLong = !others.length && FALLING.includes(guessHair(findHair(photo, face), face))
  const bust = isLong && showsClothes(photo) ? addChest(extendPhoto(photo)) : undefined
  if (!bust || !standsStill(bust)) return lineUp(photo, wear, hasHat, 1)
  const dressed = await wearGarment(lowerArms(bust), wear)
  return hasHat ? tuckHair(dressed) : dressed
}

/** Where shoulders are looked for, in lengths from the eyes to the chin: beside the head, and below the chin. */
const SHOULDER = { aside: 1.1, below: 1.3 }
/** So far beside a head, no lower than the chin, there is no hair but an elbow. */
const ELBOW = 2.4

/** Whoever bends aside has no chest below their face, and whoever spreads their arms would hide others. */
function standsStill({ seen: { width, height, figure, faces } }: Photo): boolean {
  const { eyes, chin } = measureFace(faces[0])
  const length = Math.hypot(chin[0] - eyes[0], chin[1] - eyes[1])
  const isFigure = (aside: number, below: number) => {
    const column = Math.round(middleOfHead(faces[0]) + aside * length)
    const row = Math.min(height - 1, Math.max(0, Math.round(chin[1] + below * length)))
    return column >= 0 && column < width && figure[row * width + column] > 0.5
  }
  const heights = [-1.6, -1.3, -1, -0.7, -0.4, -0.1]
  return [-1, 1].every(
    side =>
      isFigure(side * SHOULDER.aside, SHOULDER.below) &&
      !heights.some(below => isFigure(side * ELBOW, below)),
  )
}

/** In lengths from the eyes to the chin: how high above the chin cloth may reach beside the neck, and how it falls. */
const SLOPE = { start: 0.15, neck: 0.6, fall: 0.35 }

/** From here on, below the chin, what looks like the wall is a pattern of the old clothes. */
const CHEST = 0.75

/** Sleeves of raised arms would hang in the air beside the head, and a chest has no holes. */
function lowerArms(photo: Photo): Photo {
  const { seen } = photo
  const { cover, neck, chin, length } = findShoulders(photo, seen.faces[0])
  const whole = fillHoles(seen.figure, seen.width)
  const figure = seen.figure.map((value, pixel) => {
    const x = pixel % seen.width
    const aside = Math.abs(x - neck.x) / length
    const below = ((pixel - x) / seen.width - chin) / length
    if (below > CHEST) return value < 0.5 ? Math.max(value, whole[pixel]) : value
    const isRaised = below < (aside - SLOPE.neck) * SLOPE.fall - SLOPE.start
    return isRaised ? value * (1 - cover[pixel]) : value
  })
  const [x, y] = measureFace(seen.faces[0]).eyes
  keepPiece(figure, seen.width, [x, y])
  return { ...photo, seen: { ...seen, figure } }
}
