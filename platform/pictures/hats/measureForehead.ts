import { toColour } from '../../sight/colourGroups'
import type { Face, Photo } from '../../sight/Seen'
import { differ } from '../wardrobe/compareCloth'
import { poseHead } from './poseHead'

/** Where a hat ends on a forehead that is free, in millimetres above the eyes. */
const HIGHEST = 46
/** How far the skin between the eyes must be from what ends it, and where that is looked for, in millimetres. */
const [UNLIKE, LOWEST, BROWS, RIM] = [34, 27, 15, 13]

/** Hats sit where the forehead ends, if that is low: there may be a cap, or the photo ends. How far above the eyes that is, in millimetres. */
export function measureForehead({ raster, seen }: Photo, face: Face): number {
  const { right, up, x, y, scale } = poseHead(face)
  const read = (above: number) => {
    const colours = [-7, -3, 3, 7].map(aside => {
      const column = Math.round(x + (right[0] * aside + right[1] * above) * scale)
      const row = Math.round(y - (up[0] * aside + up[1] * above) * scale)
      const pixel = row * raster.width + column
      const isSeen = column >= 0 && row >= 0 && column < raster.width && seen.figure[pixel] > 0.5
      return isSeen ? toColour(raster.data, pixel * 3) : undefined
    })
    return colours.filter(colour => colour !== undefined)
  }
  // Frames reach up to the brows.
  const start = face.hasGlasses ? BROWS + RIM : BROWS
  const skin = read(start)
  for (let above = start + 9; above < HIGHEST; above += 2) {
    const here = read(above)
    const unlike = here.filter(colour => skin.every(other => differ(colour, other) > UNLIKE))
    if (unlike.length > 2 || here.length < 2) return Math.max(LOWEST, above - 4)
  }
  return HIGHEST
}
