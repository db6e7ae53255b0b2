import { type Colour, collectGroups } from '../../sight/colourGroups'
import type { Face, Photo } from '../../sight/Seen'
import { differFromAll } from '../wardrobe/compareCloth'
import { readSpot } from './findHair'
import { measureFace } from './measureFace'

/** How unlike the hair beside the cheeks a hat is, and how much of what lies on the head must be so. */
const [UNLIKE, LEAST] = [30, 0.56]
/** Hair in the shade is neither as light nor as colourful, nor that much darker than the rest of it. */
const CLEAR = { light: 110, hue: 45 }
/** Locks as light as this don't get dark at the crown. */
const FAIR = 140
const SHADES = [1, 0.65, 0.42, 0.27]
const [LEAST_TOP, LEAST_HAIR] = [10, 12]
/** How far one looks to each side, and how finely, in lengths from the eyes to the chin. */
const [SIDE, STEP] = [1.5, 0.05]

type Hat = {
  /** Whether a colour is likelier in the hat than in skin and hair. */
  isHat: (colour: Colour) => boolean
  /** The hair in the shade of it. */
  hair: Colour
  /** It may as well be hair in the shade. */
  isDoubtful: boolean
}

/** What somebody has on their head, if that is unlike their hair. */
export function findHat(photo: Photo, face: Face): Hat | undefined {
  const { eyes, lean, length } = measureFace(face)
  const [cos, sin] = [Math.cos((lean * Math.PI) / 180), Math.sin((lean * Math.PI) / 180)]
  const jaw = face.points.slice(0, 17).map(([x, y]) => ((x - eyes[0]) * cos + (y - eyes[1]) * sin) / length)
  const [left, right] = [Math.min(...jaw), Math.max(...jaw)]
  const collect = (top: number, bottom: number, isIn: (x: number) => boolean) => {
    const colours: Colour[] = []
    for (let y = top; y < bottom; y += STEP)
      for (let x = -SIDE; x < SIDE; x += STEP) {
        if (!isIn(x)) continue
        const [column, row] = [eyes[0] + (x * cos - y * sin) * length, eyes[1] + (x * sin + y * cos) * length]
        const spot = readSpot(photo.raster, photo.seen.figure, column, row, Math.max(1, length / 40))
        if (spot.isSeen && spot.figure > 0.8) colours.push(spot.colour)
      }
    return colours
  }
  const top = collect(-1.35, -0.85, x => Math.abs(x - (left + right) / 2) < 0.5)
  const [middle, half] = [(left + right) / 2, (right - left) / 2]
  const skin = collectGroups(
    collect(0.05, 0.7, x => Math.abs(x - middle) < half * 0.7),
    5,
  )
  // Caps reach down to the ears.
  const beside = collect(
    0.05,
    0.5,
    x => (x < left + 0.08 && x > left - 0.3) || (x > right - 0.08 && x < right + 0.3),
  )
  if (top.length < LEAST_TOP || beside.length < LEAST_HAIR) return undefined
  const others = [...collectGroups(beside, 3), ...skin]
  const unlike = top.filter(colour => differFromAll(colour, others) > UNLIKE)
  if (unlike.length < top.length * LEAST) return undefined
  // Only what hangs down further than ears is hair for certain.
  const locks = collect(
    0.55,
    0.85,
    x => (x < left - 0.08 && x > left - 0.3) || (x > right + 0.08 && x < right + 0.3),
  )
  const fair =
    locks.length < LEAST_HAIR * 2 ? 0 : locks.reduce((sum, [light]) => sum + light, 0) / locks.length
  const clear = unlike.filter(
    ([light, ...hue]) =>
      light > CLEAR.light || Math.hypot(...hue) > CLEAR.hue || light < fair * (fair > FAIR ? 0.6 : 0.25),
  )
  // Down at the neck it lies in the shade.
  const hat = collectGroups(unlike, 3).flatMap(colour =>
    SHADES.map(shade => colour.map(value => value * shade) as Colour),
  )
  return {
    isHat: colour => differFromAll(colour, hat) < differFromAll(colour, others),
    isDoubtful: clear.length < unlike.length / 2,
    hair: beside.reduce((darkest, colour) => (colour[0] < darkest[0] ? colour : darkest)),
  }
}
