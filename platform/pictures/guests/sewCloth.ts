import { type Colour, collectGroups, countNearest, toColour } from '../../sight/colourGroups'
import { blurPlane } from '../../sight/plane/blurPlane'
import type { Box, Face, Photo } from '../../sight/Seen'
import { findHair } from '../heads/findHair'
import { measureFace } from '../heads/measureFace'
import type { Sheet } from '../kit/Pen'
import { toSharp } from '../kit/Raster'
import { isBrown, isHair, SHIRT } from './ownClothes'

/** How large a piece of cloth may be, in lengths from the eyes to the chin, and how much of it must be cloth. */
const SIZES = [1.5, 1.2, 0.95, 0.75, 0.58]
const [WHOLE, WITHOUT_CHAINS] = [0.995, 0.999]
/** How far beside the chin and below it one looks, in the same lengths. */
const REACH = { beside: 2.2, below: 3.6 }
/** How wide a shirt is, in such lengths, and in pixels. */
const [WIDE, PIXELS] = [1.6, 180]
/** Nearer to skin than this is skin. */
const BARE = 16
const STEP = 4
/** Cloth has a few colours, each of them on so much of it; what is further from all of them is a chain or a brooch. */
const DYES = { count: 6, least: 0.06, away: 48 }

/** A shirt from the largest piece of somebody's clothes that no hand and no hair hides, turned over again and again. */
export async function sewCloth(photo: Photo, face: Face, clothes: Float32Array): Promise<Sheet | undefined> {
  const piece = findPiece(photo, face, clothes, true) ?? findPiece(photo, face, clothes)
  if (!piece) return undefined
  const { data, width } = photo.raster
  const side = Math.floor(piece.width)
  const light = new Float32Array(side * side).map((_, at) => {
    const pixel = (piece.y + Math.floor(at / side)) * width + piece.x + (at % side)
    return data[pixel * 3] * 0.3 + data[pixel * 3 + 1] * 0.59 + data[pixel * 3 + 2] * 0.11
  })
  const mean = light.reduce((sum, value) => sum + value, 0) / light.length
  const middle = [0, 1, 2].map(channel => {
    let sum = 0
    for (let at = 0; at < light.length; at++)
      sum += data[((piece.y + Math.floor(at / side)) * width + piece.x + (at % side)) * 3 + channel]
    return sum / light.length
  })
  if (isBrown(middle) || isHair(toColour(middle, 0), findHair(photo, face), face)) return undefined
  // Folds throw their shade elsewhere than a shirt of paper.
  const near = blurPlane(light, side, Math.max(1, Math.round(side / 3)))
  const size = { width: PIXELS, height: Math.round((PIXELS * SHIRT.height) / SHIRT.width) }
  const scale = (measureFace(face).length * WIDE) / PIXELS
  const sewn = new Uint8Array(size.width * size.height * 3)
  const fold = (at: number) => {
    const place = Math.floor(at * scale) % (side * 2)
    return place < side ? place : side * 2 - 1 - place
  }
  for (let y = 0; y < size.height; y++)
    for (let x = 0; x < size.width; x++) {
      const [column, row] = [fold(x), fold(y)]
      const gain = Math.min(1.6, (mean + 12) / (near[row * side + column] + 12))
      for (let channel = 0; channel < 3; channel++)
        sewn[(y * size.width + x) * 3 + channel] = Math.min(
          255,
          data[((piece.y + row) * width + piece.x + column) * 3 + channel] * gain,
        )
    }
  return {
    file: await toSharp({ data: sewn, ...size })
      .png()
      .toBuffer(),
    ...size,
  }
}

/** The largest square of cloth, if it `isPlain` without jewellery; of several the one that is nearest to the middle of the chest. */
function findPiece(
  { raster, seen }: Photo,
  face: Face,
  clothes: Float32Array,
  isPlain = false,
): Box | undefined {
  const { chin, length } = measureFace(face)
  const { isBare } = findHair({ raster, seen }, face)
  const [left, top] = [Math.max(0, chin[0] - length * REACH.beside), Math.max(0, chin[1])].map(Math.floor)
  const columns = Math.floor((Math.min(raster.width, chin[0] + length * REACH.beside) - left) / STEP)
  const rows = Math.floor((Math.min(raster.height, chin[1] + length * REACH.below) - top) / STEP)
  if (columns < 2 || rows < 2) return undefined
  const cells = Array.from({ length: columns * rows }, (_, cell) => {
    const pixel = (top + Math.floor(cell / columns) * STEP) * raster.width + left + (cell % columns) * STEP
    const colour = toColour(raster.data, pixel * 3)
    return clothes[pixel] > 0.5 && !isBare(colour, BARE) ? colour : undefined
  })
  const dyes = isPlain ? findDyes(cells.filter(colour => colour !== undefined)) : undefined
  // Sums of all that lies above and to the left.
  const wide = columns + 1
  const sums = new Float32Array(wide * (rows + 1))
  for (const [cell, colour] of cells.entries()) {
    const isCloth = colour && (!dyes || isDyed(colour, dyes))
    const at = (Math.floor(cell / columns) + 1) * wide + (cell % columns) + 1
    sums[at] = sums[at - 1] + sums[at - wide] - sums[at - wide - 1] + (isCloth ? 1 : 0)
  }
  for (const size of SIZES) {
    const side = Math.floor((size * length) / STEP)
    let best: { x: number; y: number; away: number } | undefined
    for (let row = 0; row + side <= rows; row++)
      for (let column = 0; column + side <= columns; column++) {
        const [from, to] = [row * wide + column, (row + side) * wide + column]
        const cloth = sums[to + side] - sums[to] - sums[from + side] + sums[from]
        if (cloth < side * side * (isPlain ? WITHOUT_CHAINS : WHOLE)) continue
        const [x, y] = [left + column * STEP, top + row * STEP]
        const away = Math.hypot(x + (side * STEP) / 2 - chin[0], y - chin[1] - length * 0.6)
        if (!best || away < best.away) best = { x, y, away }
      }
    if (best && side > 2) return { x: best.x, y: best.y, width: side * STEP, height: side * STEP }
  }
  return undefined
}

function findDyes(colours: Colour[]): Colour[] {
  const groups = collectGroups(colours, DYES.count)
  const counts = countNearest(colours, groups)
  return groups.filter((_, group) => counts[group] > colours.length * DYES.least)
}

/** Where two colours meet, a pixel may have something of both. */
const isDyed = (colour: Colour, dyes: Colour[]) =>
  dyes.some((first, index) =>
    dyes.slice(index).some(second => {
      const way = second.map((value, axis) => value - first[axis])
      const long = way.reduce((sum, part) => sum + part ** 2, 0) || 1
      const along = way.reduce((sum, part, axis) => sum + part * (colour[axis] - first[axis]), 0) / long
      const share = Math.min(1, Math.max(0, along))
      return Math.hypot(...way.map((part, axis) => colour[axis] - first[axis] - part * share)) < DYES.away
    }),
  )
