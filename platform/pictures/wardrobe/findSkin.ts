import { collectGroups, nearest, toColour } from '../../sight/colourGroups'
import { flood } from '../../sight/pieces'
import { blurPlane } from '../../sight/plane/blurPlane'
import { followEdges } from '../../sight/plane/followEdges'
import { resizePlane } from '../../sight/plane/resizePlane'
import { rise } from '../../sight/plane/rise'
import type { Face, Photo } from '../../sight/Seen'
import { EDGES, findClothes, shrink } from '../guests/findClothes'
import type { HairField } from '../heads/findHair'
import { measureFace } from '../heads/measureFace'
import { hasBeard } from '../heads/readFace'

/** Both are looked for in so small a picture. */
const LONG_SIDE = 420
/** A neck in the shade has other hues than a face. */
const ALIKE = 20
/** Sparks of light and folds belong to the skin around them: that wide, in lengths from the eyes to the chin. */
const SPARK = 0.05
/** Half the width of a beard, how far it hangs at most, and how near its colours are to each other. */
const BEARD = { half: 0.62, longest: 1, alike: 26 }
/** A shorter one ends above all collars. */
const LEAST = 0.15

/** The bare skin of somebody in a photo, and the beard that hides their neck, each 0 to 1. A long one hides more. */
export function findSkin(
  photo: Photo,
  face: Face,
  hair: HairField,
): { skin: Float32Array; beard: Float32Array; isLong: boolean } {
  const { raster, seen } = photo
  const scale = Math.min(1, LONG_SIDE / Math.max(raster.width, raster.height))
  const size = { width: Math.round(raster.width * scale), height: Math.round(raster.height * scale) }
  const small = shrink(raster, size)
  const figure = resizePlane(seen.figure, seen, size)
  const clothes = resizePlane(findClothes(photo, { length: 8 }), seen, size)
  const { chin, length } = measureFace(face)
  const radius = Math.max(1, Math.round(length * scale * SPARK))
  const close = (plane: Float32Array) => {
    const even = blurPlane(plane, size.width, radius).map(value => rise(0.25, 0.5, value))
    return followEdges(raster, small, even, EDGES).map((value, pixel) => Math.min(seen.figure[pixel], value))
  }
  const colours = Array.from(figure, (_, pixel) => toColour(small.data, pixel * 3))
  const skin = figure.map((value, pixel) =>
    value > 0.4 && clothes[pixel] < 0.5 && hair.isBare(colours[pixel], ALIKE) ? 1 : 0,
  )
  const places = colours.map((_, pixel) =>
    hair.place(((pixel % size.width) + 0.5) / scale, (Math.floor(pixel / size.width) + 0.5) / scale),
  )
  const isBearded = hasBeard(photo, face)
  // Hair in the neck of a turned head lies behind its jaw, and below a bearded chin is stubble.
  const beard = Float32Array.from(colours, (colour, pixel) => {
    const [x, y] = places[pixel]
    if (isBearded && y > 0.9 && y < 1.35 && Math.abs(x) < 0.42)
      return clothes[pixel] < 0.3 && !skin[pixel] ? 1 : 0
    return y < 0.95 && Math.abs(x) < 1.3 && hair.isHairy(colour) && !hair.isWorn(colour) ? 1 : 0
  })
  let isLong = false
  if (isBearded) {
    const isChin = ([x, y]: number[]) => Math.abs(x) < 0.25 && y > 0.8 && y < 1.05
    const own = collectGroups(
      colours.filter((colour, pixel) => isChin(places[pixel]) && !hair.isBare(colour, 12)),
      4,
    )
    const isOwn = (pixel: number) => nearest(colours[pixel], own) < BEARD.alike
    let end = 1
    const isBelow = ([x, y]: number[]) => Math.abs(x) < 0.12 && y >= end && y < end + 0.06
    for (; end < 1 + BEARD.longest; end += 0.06) {
      const row = Array.from(places.keys()).filter(pixel => isBelow(places[pixel]))
      if (row.filter(pixel => isOwn(pixel) && !hair.isBare(colours[pixel], 12)).length <= row.length / 2)
        break
    }
    const longest = end - 1 + 0.1
    const start = Math.round(chin[1] * scale) * size.width + Math.round(chin[0] * scale)
    const isBeard = (pixel: number) => {
      const [x, y] = places[pixel]
      if (y < 0.7 || Math.hypot(x / BEARD.half, Math.max(0, y - 1) / longest) > 1) return false
      return Math.hypot(x / 0.3, (y - 1) / 0.1) < 1 || isOwn(pixel)
    }
    isLong = end > 1 + LEAST
    if (isLong) {
      const whole = Float32Array.from(flood([start], size.width, beard.length, isBeard))
      // Light shines through its edge.
      const wide = blurPlane(whole, size.width, radius * 2)
      for (let pixel = 0; pixel < beard.length; pixel++)
        beard[pixel] = Math.max(beard[pixel], rise(0.05, 0.25, wide[pixel]))
    }
  }
  return { skin: close(skin), beard: close(beard), isLong }
}
