import { type Colour as Shade, toColour, toHex } from '../../sight/colourGroups'
import type { Photo } from '../../sight/Seen'
import type { Colour } from '../kit/colours'

/** Where the colours of a head lie, from its middle, in parts of its width, and which one of each place counts, from dark to light. */
const PLACES = {
  crown: { aside: [0.1, 0.3], down: [-0.34, -0.1], light: 0.5 },
  blaze: { aside: [0, 0.06], down: [-0.2, 0.04], light: 0.5 },
  cheeks: { aside: [0.24, 0.44], down: [-0.06, 0.26], light: 0.68 },
  // The nose and the corners of the mouth are no fur.
  muzzle: { aside: [0, 0.17], down: [0.14, 0.34], light: 0.66 },
  ears: { aside: [0.14, 0.6], down: [-0.85, -0.42], light: 0.5 },
}
/** How much stronger the colours of wool are than those of fur. */
const DYED = 1.4

export type Coat = Record<keyof typeof PLACES, Colour>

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
    for (const [name, place] of Object.entries(PLACES))
      if (isWithin(aside, place.aside) && isWithin(down, place.down))
        shades[name].push(toColour(raster.data, pixel * 3))
  }
  return Object.fromEntries(
    Object.entries(PLACES).map(([name, { light }]) => {
      const all = shades[name].sort((a, b) => a[0] - b[0])
      const [from, to] = [light - 0.12, light + 0.12].map(share => Math.floor(all.length * share))
      return [name, all.length < FEW ? fur : dye(all.slice(from, to))]
    }),
  ) as Coat
}

const isWithin = (value: number, [from, to]: number[]) => value >= from && value < to

function dye(shades: Shade[]): Colour {
  const [light, red, yellow] = [0, 1, 2].map(
    part => shades.reduce((sum, shade) => sum + shade[part], 0) / shades.length,
  )
  return toHex([light, red * DYED, yellow * DYED])
}
