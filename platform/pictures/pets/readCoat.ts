import { collectGroups, countNearest, type Colour as Shade, toColour, toHex } from '../../sight/colourGroups'
import type { Photo } from '../../sight/Seen'
import { type Colour, lightnessOf, mix, strengthOf } from '../kit/colours'

/** Where the colours of a head lie, from its middle, in parts of its width. */
const PLACES = {
  crown: { aside: [0.1, 0.34], down: [-0.4, -0.06] },
  blaze: { aside: [0, 0.07], down: [-0.24, 0.04] },
  cheeks: { aside: [0.22, 0.44], down: [-0.06, 0.3] },
  muzzle: { aside: [0, 0.17], down: [0.14, 0.34] },
  ears: { aside: [0.14, 0.6], down: [-0.85, -0.42] },
}
/** How many wools a head takes, and how much stronger their colours are than those of fur. */
const [WOOLS, DYED] = [6, 1.5]
/** Of two colours in one place, one remembers the stronger: so much strength counts as if there were twice as much of it. */
const STRONG = 60
/** Fur as light and as dull as this is white, though the sky makes it blue. */
const WHITE = { light: 128, dull: 0.22, cream: '#fff6e6' }
/** No fur is as pink as a tongue. */
const PINK = 24

export type Coat = Record<keyof typeof PLACES, Colour>

/** White ears and cheeks that are so much lighter than the crown are so for another reason; tan ones are not. */
const PALE = { dull: 70, lighter: 42 }
/** Fewer pixels are a tuft. */
const FEW = 40

/** The colours of an animal's head, whichever way it looks; `fur` is that of all places that the photo doesn't show. */
export function readCoat({ raster, seen }: Photo, fur: Colour): Coat {
  const { head, figure, width } = seen
  if (!head) throw new Error('Nobody has looked for its head')
  const [middle, level] = [head.x + head.width / 2, head.y + head.width / 2]
  const shades = Object.fromEntries(Object.keys(PLACES).map(name => [name, [] as Shade[]]))
  for (let pixel = 0; pixel < figure.length; pixel += 3) {
    if (figure[pixel] < 0.9) continue
    const aside = Math.abs((pixel % width) - middle) / head.width
    const down = (Math.floor(pixel / width) - level) / head.width
    const shade = toColour(raster.data, pixel * 3)
    if (shade[1] - shade[2] > PINK) continue
    for (const [name, place] of Object.entries(PLACES))
      if (isWithin(aside, place.aside) && isWithin(down, place.down)) shades[name].push(shade)
  }
  // The mean of black and tan is neither.
  const wools = collectGroups(Object.values(shades).flat(), WOOLS)
  const coat = Object.fromEntries(
    Object.entries(shades).map(([name, own]) => [name, own.length < FEW ? fur : dye(chooseWool(own, wools))]),
  ) as Coat
  // Light shines through ears, and a white chest lies below a cheek: before a pale wall one would miss both.
  const keepDark = (own: Colour) =>
    strengthOf(own) < PALE.dull && lightnessOf(own) > lightnessOf(coat.crown) + PALE.lighter
      ? coat.crown
      : own
  return { ...coat, cheeks: keepDark(coat.cheeks), ears: keepDark(coat.ears) }
}

const isWithin = (value: number, [from, to]: number[]) => value >= from && value < to

function chooseWool(own: Shade[], wools: Shade[]): Shade {
  const counts = countNearest(own, wools).map(
    (count, index) => count * (1 + Math.hypot(wools[index][1], wools[index][2]) / STRONG),
  )
  return wools[counts.indexOf(Math.max(...counts))]
}

function dye([light, red, yellow]: Shade): Colour {
  const isWhite = light > WHITE.light && Math.hypot(red, yellow) < light * WHITE.dull
  if (isWhite) return mix(toHex([light, 0, 0]), WHITE.cream, 0.8)
  return toHex([light, Math.max(0, red) * DYED, Math.max(0, yellow) * DYED])
}
