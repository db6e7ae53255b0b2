import type { Face, Point } from '../../sight/Seen'
import { channelsOf, strengthOf } from '../kit/colours'
import type { HairStyle } from '../people/hair'
import type { HairField } from './findHair'
import { measureTurn, TURNED } from './measureFace'

/** An area beside the face: from its outline outwards and from the eyes down, in lengths from the eyes to the chin. */
type Area = { from: number; to: number; top: number; bottom: number }

const EARS: Area = { from: 0.08, to: 0.3, top: 0.1, bottom: 0.5 }
/** Where ears are, if they show. */
const TEMPLES: Area = { from: 0.08, to: 0.3, top: -0.3, bottom: 0.2 }
const JAW: Area = { from: 0.08, to: 0.35, top: 0.6, bottom: 0.95 }
const SHOULDERS: Area = { from: 0, to: 0.6, top: 1.15, bottom: 1.6 }
const CHEST: Area = { from: 0, to: 0.8, top: 1.8, bottom: 2.5 }
const AROUND: Area = { from: 0.35, to: 0.6, top: -0.7, bottom: 0 }
const TAILS: Area = { from: 0.3, to: 0.75, top: 0.35, bottom: 0.9 }
const FAR: Area = { from: 0.95, to: 1.3, top: -0.7, bottom: 0 }
/** Beside the neck of a turned head, where long hair falls down the back or over one shoulder. */
const BACK: Area = { from: 0.1, to: 1.1, top: 1.1, bottom: 1.7 }
const NECK = 0.45
const LEAST_SEEN = 6

/** The drawn hair that comes nearest to somebody's own. */
export function guessHair(hair: HairField, face: Face): HairStyle {
  if (!hair.colour) return 'bald'
  const outline = face.points.slice(0, 17).map(([x, y]) => hair.place(x, y))
  const turn = measureTurn(face)
  const [ears, temples, jaw, shoulders, around, tails, far] = [
    EARS,
    TEMPLES,
    JAW,
    SHOULDERS,
    AROUND,
    TAILS,
    FAR,
  ].map(area => {
    const shares = measure(hair, outline, area)
    // A turned head shows its hair on one side.
    const behind = shares[turn > 0 ? 0 : 1]
    return Math.abs(turn) > TURNED ? [behind, behind] : shares
  })
  // Braids may all hang on one side. In a close picture that may as well be shade.
  const hasChest = measure(hair, outline, CHEST).some(share => share !== undefined)
  const isFull = (shares: (number | undefined)[], least: number) => {
    const [less = 0, more = 0] = shares.map(share => share ?? 0).toSorted((a, b) => a - b)
    return more > least && (less > least * 0.4 || hasChest)
  }
  if (isScarf(hair) && isBoth(jaw, 0.5)) return 'scarf'
  // Hills of the same colour are no hair.
  if (hasChest && isBoth(far, 0.8)) return 'short'
  if (Math.abs(turn) > TURNED) {
    if (isBoth(shoulders, 0.4) || measure(hair, outline, BACK).some(share => (share ?? 0) > 0.25))
      return 'long'
    return isBoth(jaw, 0.5) || isBoth(ears, 0.85) ? 'bob' : 'short'
  }
  if (isFull(shoulders, 0.4)) return isBoth(around, 0.5) ? 'waves' : 'long'
  if (isBoth(around, 0.55) && isBoth(ears, 0.5) && !isBoth(far, 0.3)) return 'afro'
  // Bunches hang beside the jaw, not along it.
  if (isFull(tails, 0.6) && isFull(ears, 0.8) && isFull(jaw, 0.2)) return 'long'
  if (isFull(jaw, 0.55)) return 'bob'
  // Braids are often laid over one shoulder.
  if (
    hasChest &&
    [0, 1].some(side => (ears[side] ?? 0) > 0.85 && (tails[side] ?? 0) > 0.55 && (tails[1 - side] ?? 0) < 0.3)
  )
    return 'long'
  if (isBoth(tails, 0.25)) return 'pigtails'
  return isBoth(ears, 0.12) && isBoth(temples, 0.6) ? 'pixie' : 'short'
}

/** Hair that lies on the chest. */
export const FALLING: HairStyle[] = ['long', 'waves', 'pigtails']
/** Nothing of it hangs down. */
export const SHORT: HairStyle[] = ['bald', 'short', 'pixie']

const ALIKE = 0.17

/** Cloth in a colour that hair doesn't have, around the face and below the chin. */
function isScarf({ colour = '#000000', readCloth }: HairField): boolean {
  const [red, green, blue] = channelsOf(colour)
  const isNatural = red >= green && green >= blue - 12
  const below = readCloth((x, y) => Math.abs(x) < 0.3 && y > 1.15 && y < 1.5)
  if (isNatural || strengthOf(colour) < 24 || !below) return false
  // In the shade of the chin only the hue stays.
  const [own, other] = [colour, below].map(cloth => {
    const channels = channelsOf(cloth)
    return channels.map(value => value / channels.reduce((sum, part) => sum + part, 1))
  })
  return own.reduce((sum, value, channel) => sum + Math.abs(value - other[channel]), 0) < ALIKE
}

const isBoth = (shares: (number | undefined)[], least: number) => shares.every(share => (share ?? 0) > least)

/** How much of an area is hair, on the left and on the right. */
function measure(hair: HairField, outline: Point[], { from, to, top, bottom }: Area) {
  return [-1, 1].map(side => {
    const jaw = side < 0 ? outline.slice(0, 9) : outline.slice(8).reverse()
    let [sum, all] = [0, 0]
    for (let y = top; y <= bottom; y += 0.06) {
      const edge = y > 1 ? NECK * side : (jaw.find(([, level]) => level >= y) ?? jaw[0])[0]
      for (let x = from; x <= to; x += 0.06) {
        if (!hair.isSeen(edge + x * side, y)) continue
        all++
        if (hair.at(edge + x * side, y) > 0.5) sum++
      }
    }
    return all < LEAST_SEEN ? undefined : sum / all
  })
}
