import type { Face, Photo } from '../../sight/Seen'
import type { HairField } from '../heads/findHair'
import { FALLING, guessHair, SHORT } from '../heads/guessHair'
import { measureTurn, TURNED } from '../heads/measureFace'
import { hasBeard } from '../heads/readFace'
import { lightnessOf } from '../kit/colours'
import type { HairStyle } from '../people/hair'
import { findPlaces } from './findPlaces'

/** How much of what is beside a jaw must belong to somebody on both sides if long hair hangs there, and may at most on one if it is short. */
const [HANGING, FREE] = [0.95, 0.4]
/** On hair darker than this, what looks like curls is braids. */
const BLACK = 52

/**
 * The hair of a toy. Whatever its colour, what hangs beside both sides of a jaw is long hair: a toy with too much of it is
 * still somebody, one with too little is somebody else.
 */
export function guessToyHair(photo: Photo, face: Face, field: HairField, isRough: boolean): HairStyle {
  const guessed = guessHair(field, face)
  const isCurly = hasCurls(photo, face, field)
  if (isRough) return guessed === 'bob' ? 'short' : guessed
  const style = checkLength(photo, face, field, guessed)
  if (style === 'long' && isCurly) return lightnessOf(field.colour ?? face.hair) < BLACK ? 'braid' : 'waves'
  // A fringe suits everybody whose hair is short or pinned up.
  return style === 'short' ? 'pixie' : style
}

/** Whether hair hangs down beside somebody's jaw, or stands out as far. */
export const hasLongHair = (photo: Photo, face: Face, field: HairField) =>
  !SHORT.includes(checkLength(photo, face, field, guessHair(field, face)))

function checkLength(photo: Photo, face: Face, field: HairField, guessed: HairStyle): HairStyle {
  if (Math.abs(measureTurn(face)) > TURNED || hasBeard(photo, face)) return guessed
  const sides = measureSides(photo, face, field)
  if (SHORT.includes(guessed) && sides.every(share => share > HANGING)) return 'long'
  return FALLING.includes(guessed) && sides.some(share => share < FREE) ? 'short' : guessed
}

/** How much of the place beside a jaw belongs to somebody, on the left and on the right. */
export function measureSides(photo: Photo, face: Face, field: HairField): number[] {
  const find = findPlaces(photo, face)
  const jaw = face.points.slice(0, 17).map(([x, y]) => field.place(x, y))
  return [-1, 1].map(side => {
    const line = side < 0 ? jaw.slice(0, 9) : jaw.slice(8).reverse()
    let [own, all] = [0, 0]
    for (let y = 0.5; y < 0.92; y += 0.05) {
      const [edge] = line.find(([, level]) => level >= y) ?? line[0]
      for (let aside = 0.08; aside < 0.35; aside += 0.05) {
        const { isSeen, pixel } = find(edge + aside * side, y)
        all += isSeen ? 1 : 0
        own += pixel === undefined ? 0 : 1
      }
    }
    return all ? own / all : 0
  })
}

/** Strands of straight hair run down: light changes across them. Curls change it in all ways, and more. */
const CURLY = { even: 0.72, strong: 0.54 }
const [STEP, FEW] = [0.025, 400]

function hasCurls(photo: Photo, face: Face, field: HairField): boolean {
  const find = findPlaces(photo, face)
  const { data } = photo.raster
  const read = (x: number, y: number) => {
    const { pixel } = find(x, y)
    return pixel === undefined ? undefined : data[pixel * 3 + 1] + 12
  }
  let [across, down, count] = [0, 0, 0]
  for (let y = 0.3; y < 1.3; y += STEP)
    for (let x = -1.5; x < 1.5; x += STEP) {
      if (field.at(x, y) < 0.6) continue
      const [left, right, above, below] = [
        read(x - STEP, y),
        read(x + STEP, y),
        read(x, y - STEP),
        read(x, y + STEP),
      ]
      if (!left || !right || !above || !below) continue
      const light = (left + right + above + below) / 4
      across += ((right - left) / light) ** 2
      down += ((below - above) / light) ** 2
      count++
    }
  return count > FEW && down > across * CURLY.even && Math.sqrt((across + down) / count) > CURLY.strong
}
