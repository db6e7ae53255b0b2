import { toColour } from '../../sight/colourGroups'
import type { Photo } from '../../sight/Seen'
import { dot, type Pose, type Way } from '../surfaces/Pose'
import { differ } from '../wardrobe/compareCloth'
import type { Fit } from './eyewear'

/** In millimetres: where arms of glasses leave the rims, how far back ears are, and how finely one looks. */
const [TEMPLE, HEIGHT, FRONT, EAR, STEP] = [70, 4, 4, 84, 3]
/** Skin is no more unlike itself than this, from the eye to the ear. */
const SKIN = 36
/** From before them one doesn't see them: a head must look aside by so much, as a share of 1. */
const ASIDE = 0.14

type Places = (photo: Photo, pose: Pose) => Fit

const bothSides = (measure: (side: 1 | -1) => number): Fit => ({ left: measure(-1), right: measure(1) })

const findPixel = ({ seen }: Photo, { right, up, x, y, scale }: Pose, place: Way) => {
  const column = Math.round(x + dot(right, place) * scale)
  const row = Math.round(y - dot(up, place) * scale)
  const isIn = column >= 0 && row >= 0 && column < seen.width && row < seen.height
  return isIn && seen.figure[row * seen.width + column] > 0.5 ? row * seen.width + column : undefined
}

/** Arms of glasses are seen over bare skin: hair hides them, and so does a head that turns away. */
export const fitArms: Places = (photo, pose) =>
  bothSides(side => {
    if (pose.near[0] * side < ASIDE) return 0
    const read = (back: number) => {
      const pixel = findPixel(photo, pose, [side * TEMPLE, HEIGHT, FRONT - back])
      return pixel === undefined ? undefined : toColour(photo.raster.data, pixel * 3)
    }
    const skin = read(0)
    let back = 0
    while (skin && back < EAR) {
      const here = read(back + STEP)
      if (!here || differ(here, skin) > SKIN) break
      back += STEP
    }
    return back
  })

/** What hides glasses reaches the ears, as they do. */
export const reachEars: Places = (_photo, pose) => bothSides(side => (pose.near[0] * side < ASIDE ? 0 : EAR))
