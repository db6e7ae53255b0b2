import { blurPlane } from './blurPlane'
import { type ColourPlanes, readLight } from './colourPlanes'
import { rise } from './rise'

/** Colours that are further from that of the skin belong to something else. */
const OTHER = 0.2

/** Skin has one hue, whatever the light did to it; it is paler where it shines and deeper in the shade. */
export function evenSkin(colours: ColourPlanes, width: number, care: Float32Array): ColourPlanes {
  const light = readLight(colours)
  const skin = care.map(value => rise(0.42, 0.55, value))
  const average = (plane: Float32Array) =>
    blurPlane(
      plane.map((value, pixel) => value * skin[pixel]),
      width,
      Math.round(width / 14),
    )
  const [around, usual] = [average(skin.map(() => 1)), average(light)]
  const tints = colours.map(plane => average(plane.map((value, pixel) => value - light[pixel])))
  const result = colours.map(plane => plane.slice()) as ColourPlanes
  for (let pixel = 0; pixel < light.length; pixel++) {
    if (skin[pixel] < 0.01) continue
    const shade = Math.min(1, (light[pixel] * around[pixel]) / usual[pixel]) / around[pixel]
    const even = tints.map(tint => light[pixel] + tint[pixel] * shade)
    // Lips and what is painted on lids have colours of their own.
    const difference = Math.max(...even.map((value, channel) => Math.abs(value - colours[channel][pixel])))
    const share = skin[pixel] * rise(OTHER, OTHER / 2, difference) * 0.85
    for (const [channel, plane] of result.entries()) plane[pixel] += (even[channel] - plane[pixel]) * share
  }
  return result
}
