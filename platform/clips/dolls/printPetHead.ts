import { Pen, type Sheet } from '../../pictures/kit/Pen'
import { toSharp } from '../../pictures/kit/Raster'
import { renderSheet } from '../../pictures/kit/renderSheet'
import { drawPrintedHead, FELT_HEAD } from '../../pictures/pets/drawFeltHead'
import { findFur } from '../../pictures/pets/findFur'
import { cropPhoto } from '../../sight/cropPhoto'
import type { Photo, Seen } from '../../sight/Seen'

/** How far below the eyes the middle of a face is, in parts of its height. */
const LOWER = 0.1
/** How many pixels a unit of the drawing has, and where the middle of a head lies in it. */
const [FINE, MIDDLE] = [2.6, { x: 72, y: 84 }]

/** The face of a cat or a dog whose photo ends at the ears, on a head of paper. Its middle and chin, and how wide it is, are in pixels of the sheet. */
export async function printPetHead(
  photo: Photo,
  focus: NonNullable<Seen['focus']>,
  isCat: boolean,
): Promise<{ sheet: Sheet; middle: number; chin: number; wide: number }> {
  // All that the photo shows of it: noses and chins are below what one looks at.
  const side = Math.min(photo.seen.width, photo.seen.height)
  const [x, y] = [focus.x + focus.width / 2, focus.y + focus.height / 2 + side * LOWER].map((middle, axis) =>
    Math.min(Math.max(0, middle - side / 2), (axis ? photo.seen.height : photo.seen.width) - side),
  )
  const part = { x, y, width: side, height: side }
  const size = Math.round(FELT_HEAD.half * 2 * FINE)
  const { raster } = await cropPhoto(photo, part, size, size)
  const print = { file: await toSharp(raster).png().toBuffer(), width: size, height: size }
  const pen = new Pen(1, MIDDLE.x * 2, MIDDLE.y + FELT_HEAD.chin + 4)
  pen.place(MIDDLE, () =>
    drawPrintedHead(
      pen,
      isCat ? 'cat' : focus.ears === 'soft' ? 'softDog' : 'dog',
      findFur(photo, focus),
      print,
    ),
  )
  const sheet = await renderSheet(pen, pen.width * FINE, pen.height * FINE)
  return { sheet, middle: MIDDLE.x * FINE, chin: (MIDDLE.y + FELT_HEAD.chin) * FINE, wide: size }
}
