import { toColour } from '../../sight/colourGroups'
import type { Photo } from '../../sight/Seen'
import { findHair } from '../heads/findHair'
import { findNeck } from '../heads/findNeck'
import { FALLING, guessHair } from '../heads/guessHair'
import { measureFace } from '../heads/measureFace'

/** A photo that ends sooner below the chin shows hardly any clothes, and a smaller face goes with blurred ones. */
const [LEAST_CHEST, LEAST_FACE] = [1.05, 26]
/** A head that leans further lies on a shoulder, in degrees. */
const MOST_LEAN = 24
/** Beside a neck is air, or a collar: in lengths from the eyes to the chin, seen from there. */
const BESIDE = { from: 0.65, to: 1.1, above: -0.1, below: 0.22, step: 0.03 }
/** So much hair on both sides hangs down. */
const MOST_HAIR = 0.35

/** Whether one sees enough of what the first person in a photo wears for somebody else to wear it. */
export function showsGarment(photo: Photo): boolean {
  const { raster, seen } = photo
  const [face] = seen.faces
  const { chin, length, lean } = measureFace(face)
  if (length < LEAST_FACE || Math.abs(lean) > MOST_LEAN) return false
  if ((seen.height - chin[1]) / length < LEAST_CHEST) return false
  const hair = findHair(photo, face)
  if (FALLING.includes(guessHair(hair, face))) return false
  const neck = findNeck(photo, face, hair)
  const isHair = (x: number, y: number) => {
    const pixel = y * seen.width + x
    if (x < 0 || x >= seen.width || seen.figure[pixel] < 0.5) return false
    const colour = toColour(raster.data, pixel * 3)
    return hair.isBare(colour) || (hair.isHairy(colour) && !hair.isWorn(colour))
  }
  return [-1, 1].some(side => {
    let [found, all] = [0, 0]
    for (let down = BESIDE.above; down < BESIDE.below; down += BESIDE.step)
      for (let aside = BESIDE.from; aside < BESIDE.to; aside += BESIDE.step, all++)
        if (isHair(Math.round(neck.x + side * aside * length), Math.round(chin[1] + down * length))) found++
    return found < all * MOST_HAIR
  })
}
