import { channelsOf, lightnessOf } from '../pictures/kit/colours'
import type { ColourPlanes } from './plane/colourPlanes'
import type { Face } from './Seen'

/** How much lighter a face came out by chance. Darker skin is always taken for what it is. */
const CHANCE = 0.15
/** Only a face without anything as light as this lies in dim light. */
const LIT = 0.75

/** Gives somebody's skin in a picture the colour of another person's, as it would look in the light there. */
export function tintSkin(colours: ColourPlanes, skin: Float32Array, face: Face, other: Face): ColourPlanes {
  const [from, to] = [face.skin, other.skin].map(channelsOf)
  const [fromLight, toLight] = [face, other].map(person => Math.max(4, lightnessOf(person.skin)))
  const [here, there] = [face, other].map(({ light }) => Math.min(1, light / LIT))
  const difference = Math.log(toLight / there / (fromLight / here))
  const depth = Math.exp(difference < 0 ? difference : Math.max(0, difference - CHANCE))
  // Among alike skins another hue comes from the lamp, not from the person.
  const share = 0.2 + 0.6 * Math.min(1, Math.abs(difference) / 0.7)
  const factors = from.map((value, channel) => {
    const hue = to[channel] / toLight / (Math.max(4, value) / fromLight)
    return Math.min(2.2, Math.max(0.25, depth * hue ** share))
  })
  return colours.map((plane, channel) =>
    plane.map((value, pixel) => Math.min(1, value * (1 + (factors[channel] - 1) * skin[pixel]))),
  ) as ColourPlanes
}
