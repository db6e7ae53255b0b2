import type { HairField } from '../heads/findHair'
import { type Colour, channelsOf } from '../kit/colours'

/** What somebody wears, and what shows under an open jacket: a shirt, perhaps with a tie. */
type Clothes = { cloth?: Colour; shirt?: Colour; tie?: Colour }

const ALIKE = 62

/** Reads the colours on the shoulders, beside the buttons and on them. */
export function readClothes(field: HairField): Clothes {
  const strip = (from: number, to: number, top: number, bottom: number) =>
    field.readCloth((x, y) => Math.abs(x) >= from && Math.abs(x) < to && y > top && y < bottom)
  const cloth = strip(0.6, 1.25, 1.75, 2.7) ?? strip(0.5, 1.25, 1.5, 2.7)
  const [beside, middle] = [strip(0.14, 0.34, 1.5, 1.95), strip(0, 0.1, 1.65, 2.3)]
  if (!cloth) return beside ? { cloth: beside } : {}
  if (!beside || !middle || !isOther(cloth, beside)) return { cloth }
  return { cloth, shirt: beside, ...(isOther(middle, beside) ? { tie: middle } : {}) }
}

function isOther(colour: Colour, other: Colour): boolean {
  const [first, second] = [colour, other].map(channelsOf)
  return Math.hypot(...first.map((value, channel) => value - second[channel])) > ALIKE
}
