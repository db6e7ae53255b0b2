import { fromShade, readHex, toShade, writeHex } from './shades'

/** What everything is drawn in. */
const HOUSE_COLOUR = '#7a5af8'
/** The hues that count as violet: between the blue of the greys and the pinks. */
const VIOLETS = [272, 314]
/** Rounding gives white and black a trace of some hue. */
const FAINTEST = 0.002
const COLOURS = /#(?:[\da-f]{6}|[\da-f]{3})\b|(rgba?\()(\d+)([, ]+)(\d+)[, ]+(\d+)/gi

/**
 * Paints style sheets and drawings in a brand's colour: every violet becomes the same shade of it, from the palest
 * ground to the night behind pictures. All other colours stay.
 */
export function createPainter(brandColour: string): (text: string) => string {
  if (brandColour.toLowerCase() === HOUSE_COLOUR) return text => text
  const house = toShade(readHex(HOUSE_COLOUR))
  const brand = toShade(readHex(brandColour))

  function paint(color: number[]): number[] | undefined {
    const { light, strength, hue } = toShade(color)
    if (hue < VIOLETS[0] || hue > VIOLETS[1] || strength < FAINTEST) return undefined
    // Black stays black, white stays white, and the house's colour becomes exactly the brand's.
    const isDarker = light < house.light
    return fromShade({
      light: isDarker
        ? (light / house.light) * brand.light
        : 1 - ((1 - light) / (1 - house.light)) * (1 - brand.light),
      strength: (strength / house.strength) * brand.strength,
      hue: hue - house.hue + brand.hue,
    })
  }

  return text =>
    text.replace(COLOURS, (found, start?: string, r?: string, gap?: string, g?: string, b?: string) => {
      const painted = paint(start ? [r, g, b].map(Number) : readHex(found))
      if (!painted) return found
      return start ? start + painted.join(gap) : writeHex(painted)
    })
}
