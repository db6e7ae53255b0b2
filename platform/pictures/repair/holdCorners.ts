import { cropPhoto } from '../../sight/cropPhoto'
import type { Photo, Seen } from '../../sight/Seen'
import { Pen } from '../kit/Pen'
import { readRaster, toSharp } from '../kit/Raster'

/** How tall a face is in a portrait, in parts of the height: there a corner is a sleeve or a wall, and can be guessed. */
const PORTRAIT = 0.26

/** Where people are small, a torn corner held hands, chairs and sleeves that nobody can guess. */
export const isCrowded = ({ faces, height }: Seen) =>
  faces.length > 0 && faces.every(({ box }) => box.height < height * PORTRAIT)

/** How much of a corner's height is cut off with the edge, and how far the paper reaches at most, in parts of the width. */
const [CUT, MOST] = [0.4, 0.17]

/** The print gets a little shorter, and paper corners hold it, as in an album: one lies where it was torn (0 in `known`). */
export async function holdCorners(photo: Photo, known: Uint8Array, across: number): Promise<Photo> {
  const { width, height } = photo.seen
  const down = known.length / across
  const missing = Array.from(known.keys()).filter(pixel => !known[pixel])
  const rows = missing.map(pixel => Math.floor(pixel / across))
  const isBelow = rows[0] > down / 2
  const tall = (isBelow ? down - rows[0] : rows[rows.length - 1]) / down
  // It keeps its shape, so both sides lose as much.
  const share = 1 - tall * CUT
  const [wide, high] = [Math.round(width * share), Math.round(height * share)]
  const box = { x: (width - wide) >> 1, y: isBelow ? 0 : height - high, width: wide, height: high }
  const { raster, seen } = await cropPhoto(photo, box, box.width, box.height)
  const columns = new Set(missing.map(pixel => pixel % across)).size / across
  const side = wide * Math.min(MOST, columns * (1 - CUT) * 1.15)
  const pen = new Pen(1, wide, high)
  for (const [x, y] of [
    [0, 0],
    [1, 0],
    [0, 1],
    [1, 1],
  ])
    pen.place({ x: x * wide, y: y * high, scale: x ? -1 : 1, scaleY: y ? -1 : 1 }, () =>
      drawCorner(pen, side),
    )
  const held = toSharp(raster).composite([{ input: pen.svg('all', wide, high) }])
  return { raster: await readRaster(held), seen }
}

function drawCorner(pen: Pen, side: number) {
  const triangle = (size: number) => `M0 0H${size}L0 ${size}Z`
  pen.blur(side * 0.03, () => pen.path(triangle(side * 1.05), '#1a120a', { opacity: 0.5 }))
  pen.path(triangle(side), pen.linear(['#f1e8d4', '#dccfb4']))
  pen.line(`M${side * 0.9} 0L0 ${side * 0.9}`, '#b9a988', side * 0.012)
}
