/*
 * Cuts one head out of a photo as a sheet with a white rim, its eyes and chin measured from the
 * corner of that sheet. A first pass marks neck and loose hair by colour, a blur weakens single
 * threads, and a second pass joins what is left with everything above the jaw. The mask is then
 * softened, held inside the figure and reduced to the piece around the face before its bounds are
 * taken.
 */
import { blurPlane } from '../../sight/plane/blurPlane'
import { rise } from '../../sight/plane/rise'
import type { Face, Photo, Point } from '../../sight/Seen'
import { channelsOf } from '../kit/colours'
import type { Raster } from '../kit/Raster'
import { cutRim, cutSheet, findBounds } from './cutSheet'
import type { Head } from './Guest'
import { measureFace } from './measureFace'

/** Head, hair and neck. What lies below the chin belongs to it as far as it looks like hair or skin. */
export async function cutHead(raster: Raster, { seen }: Photo, face: Face): Promise<Head> {
  const { width, height, figure, fine } = seen
  const { eyes, chin, lean } = measureFace(face)
  const [downX, downY] = [chin[0] - eyes[0], chin[1] - eyes[1]]
  const length = Math.hypot(downX, downY)
  const [ux, uy] = [downX / length, downY / length]
  const box = {
    x: Math.max(0, chin[0] - length * 2.1),
    y: Math.max(0, eyes[1] - length * 2.1),
    width: length * 4.2,
    height: length * 4.4,
  }
  const [hair, skin, clothes] = [face.hair, face.skin, face.clothes].map(channelsOf)
  const distance = (at: number, colour: number[]) =>
    Math.abs(raster.data[at] - colour[0]) +
    Math.abs(raster.data[at + 1] - colour[1]) +
    Math.abs(raster.data[at + 2] - colour[2])
  const mask = new Float32Array(width * height)
  const loose = new Float32Array(width * height)
  // Measures below and beside in lengths from the eyes to the chin, along and across the axis of
  // the face, so the limits also fit a head that leans. With eyes at (100, 100) and chin at (100,
  // 200), the pixel (150, 250) gets 0.5 and 0.5; the eyes themselves lie at below -1.
  const eachPixel = (visit: (pixel: number, below: number, beside: number) => void) => {
    for (let y = Math.floor(box.y); y < Math.min(height, box.y + box.height); y++) {
      for (let x = Math.floor(box.x); x < Math.min(width, box.x + box.width); x++) {
        const pixel = y * width + x
        if (!figure[pixel]) continue
        const [dx, dy] = [(x - chin[0]) / length, (y - chin[1]) / length]
        visit(pixel, dx * ux + dy * uy, Math.abs(dx * uy - dy * ux))
      }
    }
  }
  eachPixel((pixel, below, beside) => {
    const clothing = distance(pixel * 3, clothes)
    // Skin must be the nearer colour: a pixel 100 away from the clothes has to be less than 90
    // away from the skin, which keeps out cloth of a similar tone.
    const isNeck = beside < 0.72 && distance(pixel * 3, skin) < Math.min(110, clothing * 0.9)
    const isLock = beside > 0.4 && distance(pixel * 3, hair) < Math.min(70, clothing * 0.6)
    // Hair falls close to the face; what is as dark further out is a shoulder.
    const lock = rise(1.7, 1.1, below) * rise(1.2, 1, beside)
    loose[pixel] = isNeck ? rise(0.75, 0.5, below) : isLock ? lock : 0
  })
  // Single threads of a collar look like hair. What belongs to a head hangs together.
  const firm = blurPlane(loose, width, Math.max(1, Math.round(length / 12)))
  eachPixel((pixel, below, beside) => {
    // The jaw rises towards the ears.
    const head = rise(0.02, -0.04, below + beside * beside * 0.42)
    mask[pixel] = figure[pixel] * Math.max(head, rise(0.5, 0.68, firm[pixel])) * rise(2.1, 1.8, beside)
  })
  const soft = blurPlane(mask, width, Math.max(1, Math.round(length / 60)))
  // The blur also spreads outwards; without this limit some background would come along.
  for (let pixel = 0; pixel < soft.length; pixel++) soft[pixel] = Math.min(soft[pixel], figure[pixel])
  keepPiece(soft, width, [(eyes[0] + chin[0]) / 2, (eyes[1] + chin[1]) / 2])
  // The bounds come after the stray pieces are gone, as those would widen the box.
  const part = findBounds(soft, width, Math.round(length / 8))
  const [sheet, rim] = await Promise.all([cutSheet(raster, soft, fine, part), cutRim(soft, width, part)])
  const [left, top] = [part.x, part.y]
  return {
    sheet,
    rim,
    eyes: [eyes[0] - left, eyes[1] - top],
    chin: [chin[0] - left, chin[1] - top],
    lean,
    face,
  }
}

const CELL = 3

/** Leaves of a mask only the piece in which the place lies. */
function keepPiece(mask: Float32Array, width: number, [x, y]: Point) {
  const [columns, rows] = [Math.ceil(width / CELL), Math.ceil(mask.length / width / CELL)]
  const isKept = new Uint8Array(columns * rows)
  const isFilled = (cell: number) => {
    const from = Math.floor(cell / columns) * CELL * width + Math.min(width - 1, (cell % columns) * CELL)
    // One pixel, the top left, speaks for a cell of 3 by 3.
    return mask[from] > 0.3
  }
  // The starting cell is kept without a test; from there the walk goes on only through filled
  // neighbours.
  const start = Math.round(y / CELL) * columns + Math.round(x / CELL)
  const queue = [start]
  isKept[start] = 1
  for (let cell = queue.pop(); cell !== undefined; cell = queue.pop()) {
    const column = cell % columns
    const near = [cell - columns, cell + columns]
    // Without the checks on the column the walk would step from one side of the picture to the
    // other, a row off.
    if (column > 0) near.push(cell - 1)
    if (column < columns - 1) near.push(cell + 1)
    for (const next of near) {
      if (next < 0 || next >= isKept.length || isKept[next] || !isFilled(next)) continue
      isKept[next] = 1
      queue.push(next)
    }
  }
  // One cell more, so that soft edges stay.
  const isNear = (column: number, row: number) =>
    [0, -1, 1, -columns, columns].some(step => isKept[row * columns + column + step])
  for (let pixel = 0; pixel < mask.length; pixel++) {
    if (!mask[pixel]) continue
    const column = pixel % width
    if (!isNear(Math.floor(column / CELL), Math.floor((pixel - column) / width / CELL))) mask[pixel] = 0
  }
}
