import { type ColourPlanes, readLight } from './colourPlanes'
import { softenPlane } from './drawContours'
import { findSkinTones } from './findSkinTones'
import { rise } from './rise'

/** How much light the shade leaves on skin, by colour. Below such a share of it lie beards. */
const SHADE = [0.76, 0.66, 0.66]
const BEARD = 0.5

/** Two flat tones for skin, with a clear edge between them, and how much of each place is painted so. */
export function paintSkin(areas: ColourPlanes, width: number, care: Float32Array, size: number) {
  const { skin, lit, edge, colours } = findSkinTones(areas, width, care)
  const light = readLight(areas)
  const soft = softenPlane(light, width, 2 * size)
  const share = skin.map((value, pixel) => value * rise(BEARD - 0.1, BEARD + 0.04, light[pixel] / lit[pixel]))
  const shade = soft.map((value, pixel) => {
    if (!skin[pixel]) return 0
    const at = (place: number) => soft[place] ?? value
    const [across, down] = [at(pixel + 1) - at(pixel - 1), at(pixel + width) - at(pixel - width)]
    const narrow = (Math.hypot(across, down) / lit[pixel]) * 0.5 + 0.002
    return rise(narrow, -narrow, value / lit[pixel] - edge[pixel])
  })
  for (const [channel, plane] of colours.entries())
    for (let pixel = 0; pixel < plane.length; pixel++) plane[pixel] *= 1 - (1 - SHADE[channel]) * shade[pixel]
  return { share, colours }
}
