import { channelsOf } from '../pictures/kit/colours'
import type { Raster } from '../pictures/kit/Raster'
import { rise } from './plane/rise'
import type { Face } from './Seen'

/** How far around a face its neck and hands are looked for, in widths of the face. */
export const REACH = 2.6

/** Where somebody's skin shows, 0 to 1. Places nearer to one of the other faces are that person's. */
export function findSkin(
  { data, width }: Raster,
  figure: Float32Array,
  { box, points, ...colours }: Face,
  others: Face[],
): Float32Array {
  const [skin, hair] = [colours.skin, colours.hair].map(channelsOf)
  const clothes = [colours, ...others].map(person => channelsOf(person.clothes))
  const side = Math.max(box.width, box.height)
  const [x0, y0] = points[33]
  const isOurs = (x: number, y: number, distance: number) =>
    others.every(other => Math.hypot(x - other.points[33][0], y - other.points[33][1]) > distance)
  const skinLight = lightOf(skin)
  return figure.map((belongs, pixel) => {
    const x = pixel % width
    const y = (pixel - x) / width
    const distance = Math.hypot(x - x0, y - y0)
    if (belongs < 0.3 || distance > REACH * side || !isOurs(x, y, distance)) return 0
    const at = pixel * 3
    const colour = [data[at], data[at + 1], data[at + 2]]
    const light = lightOf(colour) / skinLight
    const ownHue = differ(colour, skin)
    const otherHue = Math.min(
      ...clothes.map(cloth => differ(colour, cloth)),
      differ(colour, hair) + Math.abs(lightOf(colour) - lightOf(hair)) / 255,
    )
    // Skin in shade has the hue of skin in the sun.
    return (
      belongs *
      rise(0.36, 0.15, ownHue) *
      rise(-0.04, 0.06, otherHue - ownHue) *
      rise(0.2, 0.42, light) *
      rise(2.1, 1.5, light) *
      rise(REACH, 1.8, distance / side)
    )
  })
}

const lightOf = ([red, green, blue]: number[]) => Math.max(4, red * 0.3 + green * 0.59 + blue * 0.11)

/** How far apart two hues are, whatever the light on them. */
function differ(first: number[], second: number[]): number {
  const [a, b] = [lightOf(first), lightOf(second)]
  return first.reduce((sum, value, channel) => sum + Math.abs(value / a - second[channel] / b), 0)
}
