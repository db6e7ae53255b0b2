import {
  type Colour,
  collectGroups,
  countNearest,
  distance,
  nearest,
  toColour,
  toHex,
} from '../../sight/colourGroups'
import type { Face, Photo } from '../../sight/Seen'
import type { HairField } from '../heads/findHair'
import { findHat } from '../heads/findHat'
import { hasRaisedArms } from '../heads/hasRaisedArms'
import { measureFace, middleOfHead } from '../heads/measureFace'
import { channelsOf, lightnessOf } from '../kit/colours'
import { measureSides } from './guessToyHair'
import type { ToyLook } from './ToyLook'

/** Heights above the eyes at which a brim is looked for, and below them, where only the head is, in lengths to the chin. */
const [BRIM, CHEEKS] = [
  [-0.95, -0.35],
  [0.15, 0.45],
]
/** How far a brim reaches beside a head, and how much further than the cheeks with their hair. */
const [FAR, WIDER] = [1.14, 1.28]
/** A hat is that much lighter than a beard below it. */
const LIGHTER = 85
/** How much of what is beside a jaw is hair if that is long. */
const LOCKS = 0.4
const FEW = 40
/** So much of what is beside one side of a jaw belongs to somebody whose hair hangs down there. */
const HANGING = 0.9
/** Nobody's hat is so much like their hair. */
const ALIKE = 42
/** Short hair hardly shows below a hat. */
const BROWN = '#4a3226'

type Worn = Pick<ToyLook, 'hat' | 'hair' | 'style'>

/** A hat, and the hair that shows below it. */
export function readHat(photo: Photo, face: Face, field: HairField, beard?: string): Worn | undefined {
  const { isWide, isClear } = measureBrim(photo, face)
  const hat = findHat(photo, face)
  if (!isClear && (!hat || hat.isDoubtful) && !isCloth(field.colour, beard, Boolean(hat))) return undefined
  // Badges shine in the middle.
  const top = collect(photo, face, [-1.3, -0.65], [0.16, 0.64]).filter(colour => !field.isBare(colour, 10))
  if (!top.length) return undefined
  const cloth = findMain(top)
  const beside = collect(photo, face, [0.3, 0.95], [0.78, 1.15])
  const locks = beside.filter(colour => !field.isBare(colour, 14) && nearest(colour, [cloth]) > 16)
  // Beside a beard there may be a scarf. In haze hair looks like skin.
  const hangs = isWide && measureSides(photo, face, field).some(share => share > HANGING)
  const hasLocks = locks.length > beside.length * LOCKS && beside.length > FEW
  const isLong = !beard && (hasLocks || hangs)
  const main = isLong && hasLocks ? findLit(locks) : undefined
  // Long hair is dark above and light below, or lies in the shade.
  if (main && !isWide && distance(findMain(locks), cloth) < ALIKE) return undefined
  const hair = beard ?? (main ? toHex(main) : isLong ? face.hair : BROWN)
  return { hat: { colour: toHex(cloth), isWide }, hair, style: isLong ? 'long' : 'short' }
}

/** No hair is blue, and none is much lighter than the beard below it. */
function isCloth(colour: string | undefined, beard: string | undefined, isLikely: boolean): boolean {
  if (!colour) return false
  const [red, green, blue] = channelsOf(colour)
  const isBlue = blue > red + (isLikely ? -4 : 8) && blue > green + 4 && lightnessOf(colour) > 50
  return isBlue || (beard !== undefined && lightnessOf(colour) > lightnessOf(beard) + LIGHTER)
}

/** How far a head with its hat reaches to both sides, and below that with its hair. */
function measureBrim(photo: Photo, face: Face): { isWide: boolean; isClear: boolean } {
  const { width, height, figure } = photo.seen
  const { eyes, length } = measureFace(face)
  const middle = middleOfHead(face)
  const reach = ([from, to]: number[], side: number) => {
    let most = 0
    for (let level = from; level < to; level += 0.05) {
      const row = Math.round(eyes[1] + level * length)
      if (row < 0 || row >= height) continue
      let x = 0
      while (x < 2.4) {
        const column = Math.round(middle + side * x * length)
        if (column < 0 || column >= width || figure[row * width + column] < 0.5) break
        x += 0.04
      }
      most = Math.max(most, x)
    }
    return most
  }
  const sides = [-1, 1].map(side => [reach(BRIM, side), reach(CHEEKS, side)])
  const isWide = sides.every(([brim]) => brim > FAR) && !hasRaisedArms(photo, face)
  return { isWide, isClear: isWide && sides.some(([brim, cheek]) => brim > cheek * WIDER) }
}

/** The colours of somebody beside the middle of their head, from and to these distances. */
function collect(
  { raster, seen }: Photo,
  face: Face,
  [top, bottom]: number[],
  [from, to]: number[],
): Colour[] {
  const { eyes, length } = measureFace(face)
  const middle = middleOfHead(face)
  const colours: Colour[] = []
  for (let y = top; y < bottom; y += 0.04)
    for (let x = -to; x < to; x += 0.04) {
      const [column, row] = [middle + x * length, eyes[1] + y * length].map(Math.round)
      const isIn = column >= 0 && row >= 0 && column < raster.width && row < raster.height
      if (!isIn || Math.abs(x) < from) continue
      const pixel = row * raster.width + column
      if (seen.figure[pixel] > 0.8) colours.push(toColour(raster.data, pixel * 3))
    }
  return colours
}

/** In the shade of a brim most hair is dark: one remembers what the sun shows of it. */
function findLit(colours: Colour[]): Colour {
  const lit = colours.toSorted((a, b) => a[0] - b[0]).slice(colours.length * 0.6, colours.length * 0.9)
  const mean = (part: 0 | 1 | 2) => lit.reduce((sum, colour) => sum + colour[part], 0) / lit.length
  return [mean(0), mean(1), mean(2)]
}

function findMain(colours: Colour[]): Colour {
  const groups = collectGroups(colours, 3)
  const counts = countNearest(colours, groups)
  return groups[counts.indexOf(Math.max(...counts))]
}
