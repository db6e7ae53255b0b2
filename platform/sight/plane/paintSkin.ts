import { type ColourPlanes, readLight } from './colourPlanes'
import { softenPlane } from './drawContours'
import { findSkinTones } from './findSkinTones'
import { rise } from './rise'

/** Skin in the shade is redder. */
const WARM = [1.08, 0.97, 0.95]
/** Light skin is drawn lighter than a camera sees it. */
const FAIR = 0.05
/** What has less of its light is a beard. */
const BEARD = 0.5

/** Two flat tones for skin, with a clear edge between them, and how much of each place is painted so. */
export function paintSkin(areas: ColourPlanes, width: number, care: Float32Array, size: number) {
  const { skin, lit, edge, shade, colours } = findSkinTones(areas, width, care)
  const light = readLight(areas)
  const soft = softenPlane(light, width, 2 * size)
  const share = skin.map((value, pixel) => value * rise(BEARD - 0.1, BEARD + 0.04, light[pixel] / lit[pixel]))
  const covered = soft.map((value, pixel) => {
    if (!skin[pixel]) return 0
    const at = (place: number) => soft[place] ?? value
    const [across, down] = [at(pixel + 1) - at(pixel - 1), at(pixel + width) - at(pixel - width)]
    const narrow = (Math.hypot(across, down) / lit[pixel]) * 0.5 + 0.002
    return rise(narrow, -narrow, value / lit[pixel] - edge[pixel])
  })
  for (const [channel, plane] of colours.entries())
    for (let pixel = 0; pixel < plane.length; pixel++) {
      const fair = 1 + FAIR * rise(0.52, 0.68, lit[pixel])
      plane[pixel] *= fair * (1 - (1 - WARM[channel] * shade[pixel]) * covered[pixel])
    }
  return { share, colours }
}
