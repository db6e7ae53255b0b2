/*
 * Cuts one head out of a photo as a sheet with soft edges, together with its rim, the skin of its
 * throat and the places of eyes and chin. A mask over a box around the eyes is narrowed step by
 * step: what belongs to others goes first, then thin locks below the jaw, then whatever doesn't
 * hang together with the face. Bounds are taken only from the finished mask, and places in the
 * result count from the corner of those bounds, not from that of the photo.
 */
import { cutPlane, cutRaster } from '../../sight/cutRaster'
import { flood } from '../../sight/pieces'
import { blurPlane } from '../../sight/plane/blurPlane'
import { rise } from '../../sight/plane/rise'
import type { Box, Face, Photo, Point } from '../../sight/Seen'
import { cutRim, cutSheet, findBounds } from '../guests/cutSheet'
import type { Head } from '../guests/Guest'
import type { Raster } from '../kit/Raster'
import { findHair, type HairField } from './findHair'
import { findNeck, shapeNeck } from './findNeck'
import { measureFace } from './measureFace'
import { partHead } from './partHead'
import { shapeHead } from './shapeHead'

/** How far around the eyes a head is looked for, in lengths from there to the chin. */
const AROUND = { side: 2.2, above: 2.2, below: 2.6 }

/** Somebody's head and hair. Collars, hands and shoulders stay behind. */
export async function cutHead(raster: Raster, photo: Photo, face: Face): Promise<Head> {
  const { seen } = photo
  const { eyes, chin, lean, length } = measureFace(face)
  const [x, y] = [eyes[0] - length * AROUND.side, eyes[1] - length * AROUND.above].map(side =>
    Math.max(0, Math.floor(side)),
  )
  const box = {
    x,
    y,
    width: Math.max(1, Math.min(seen.width, Math.ceil(eyes[0] + length * AROUND.side)) - x),
    height: Math.max(1, Math.min(seen.height, Math.ceil(eyes[1] + length * AROUND.below)) - y),
  }
  const hair = findHair(photo, face)
  const neck = findNeck(photo, face, hair)
  const shape = shapeHead(seen, face, hair, box)
  if (seen.faces.length > 1) {
    const own = partHead(photo, face, hair, box)
    for (let pixel = 0; pixel < shape.length; pixel++) shape[pixel] *= own[pixel]
  }
  dropWisps(shape, box, hair, length)
  // The blur may only soften inwards: where the shape is 0 the mask stays 0, and a share of 0.4
  // becomes 0.6 at the most.
  const soft = blurPlane(shape, box.width, Math.max(1, Math.round(length / 60)))
  for (let pixel = 0; pixel < soft.length; pixel++) soft[pixel] = Math.min(soft[pixel], shape[pixel] * 1.5)
  // The mask begins at the corner of the box, so the place halfway between eyes and chin must be
  // counted from there too.
  keepPiece(soft, box.width, [(eyes[0] + chin[0]) / 2 - x, (eyes[1] + chin[1]) / 2 - y])
  const part = findBounds(soft, box.width, Math.round(length / 8))
  const throat = shapeNeck(photo, face, { hair, neck }, box)
  const below = findBounds(throat, box.width, 2)
  const own = cutRaster(raster, box)
  // A throat without any extent gives no skin, and the neck then carries only its `x`.
  const [sheet, skin, rim] = await Promise.all([
    cutSheet(own, soft, cutPlane(seen.fine, seen, box), part),
    below.width > 0 && below.height > 0 ? cutSheet(own, throat, throat, below) : undefined,
    cutRim(soft, box.width, part),
  ])
  const [left, top] = [x + part.x, y + part.y]
  return {
    sheet,
    rim,
    eyes: [eyes[0] - left, eyes[1] - top],
    chin: [chin[0] - left, chin[1] - top],
    neck: {
      x: neck.x - left,
      ...(skin ? { skin, place: [below.x - part.x, below.y - part.y] as Point } : {}),
    },
    lean,
    face,
    hair,
  }
}

/** Below the jaw, in lengths from the eyes to the chin, what is thinner than this looks like a scrap. */
const [JAW, WISP] = [0.85, 0.2]

/** Locks that light and shade tear into strips end where they are still one piece. */
function dropWisps(shape: Float32Array, box: Box, hair: HairField, length: number) {
  const radius = Math.max(1, Math.round((length * WISP) / 2))
  const core = blurPlane(shape, box.width, radius).map(value => rise(0.72, 0.82, value))
  // The first blur also eats the borders of thick parts, so a second one spreads the core out
  // again; strips with no core nearby stay at 0.
  const kept = blurPlane(core, box.width, radius)
  for (let pixel = 0; pixel < shape.length; pixel++) {
    if (!shape[pixel]) continue
    const [, down] = hair.place(box.x + (pixel % box.width), box.y + Math.floor(pixel / box.width))
    // Down to 0.85 lengths nothing changes; from 1 on, what has no core nearby vanishes.
    shape[pixel] *= 1 - rise(JAW, JAW + 0.15, down) * (1 - rise(0.01, 0.1, kept[pixel]))
  }
}

/**
 * The side of a cell in pixels. One pixel speaks for its whole cell, which keeps the flood small:
 * a mask 100 wide has 34 columns.
 */
const CELL = 3

/** Leaves of a mask only the piece in which the place lies. */
export function keepPiece(mask: Float32Array, width: number, [x, y]: Point) {
  const [columns, rows] = [Math.ceil(width / CELL), Math.ceil(mask.length / width / CELL)]
  const isFilled = (cell: number) => {
    const from = Math.floor(cell / columns) * CELL * width + Math.min(width - 1, (cell % columns) * CELL)
    return mask[from] > 0.3
  }
  const start = Math.round(y / CELL) * columns + Math.round(x / CELL)
  // The start counts as filled even if its own pixel is 0.3 or less.
  const isKept = flood([start], columns, columns * rows, cell => cell === start || isFilled(cell))
  // One cell more, so that soft edges stay.
  const isNear = (column: number, row: number) =>
    [0, -1, 1, -columns, columns].some(step => isKept[row * columns + column + step])
  for (let pixel = 0; pixel < mask.length; pixel++) {
    if (!mask[pixel]) continue
    const column = pixel % width
    if (!isNear(Math.floor(column / CELL), Math.floor((pixel - column) / width / CELL))) mask[pixel] = 0
  }
}
