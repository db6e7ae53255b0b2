import { type Colour, collectGroups, countNearest, distance, toColour, toHex } from '../../sight/colourGroups'
import type { Face, Photo } from '../../sight/Seen'
import { SHIRT } from '../guests/ownClothes'
import { measureFace } from '../heads/measureFace'
import { Pen, type Sheet } from '../kit/Pen'
import { renderSheet } from '../kit/renderSheet'

/** How much of somebody's clothes a colour must cover, how unlike the others it is, and how many make a pattern. */
const [SHARE, UNLIKE, LEAST] = [0.07, 62, 3]
const FEW = 200

/** Cloth of many colours, where hair or hands hide its pattern. */
export async function sewStripes(
  { raster }: Photo,
  face: Face,
  clothes: Float32Array,
): Promise<Sheet | undefined> {
  const { chin, length } = measureFace(face)
  const colours: Colour[] = []
  for (let pixel = 0; pixel < clothes.length; pixel += 5) {
    const [x, y] = [pixel % raster.width, Math.floor(pixel / raster.width)]
    if (clothes[pixel] > 0.8 && Math.abs(x - chin[0]) < length * 1.6 && y < chin[1] + length * 2.6)
      colours.push(toColour(raster.data, pixel * 3))
  }
  if (colours.length < FEW) return undefined
  const groups = collectGroups(colours, 8)
  const counts = countNearest(colours, groups)
  const clear: Colour[] = []
  for (const [index, group] of groups.entries())
    if (counts[index] > colours.length * SHARE && clear.every(own => distance(own, group) > UNLIKE))
      clear.push(group)
  // Light and shade on one cloth are two colours, and never so far apart in hue.
  const isMotley = clear.some(own =>
    clear.some(other => Math.hypot(own[1] - other[1], own[2] - other[2]) > UNLIKE),
  )
  if (clear.length < LEAST || !isMotley) return undefined
  const pen = new Pen(1, SHIRT.width, SHIRT.height)
  const tall = SHIRT.height / 9
  pen.times(9, row => pen.rect(0, row * tall, SHIRT.width, tall + 0.5, toHex(clear[row % clear.length])))
  return renderSheet(pen, SHIRT.width * 4, SHIRT.height * 4)
}
