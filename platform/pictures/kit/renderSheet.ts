import sharp from 'sharp'
import type { Pen, Sheet } from './Pen'

/** What a pen has drawn, as a picture that can be laid into another drawing. */
export async function renderSheet(pen: Pen, across = pen.width, down = pen.height): Promise<Sheet> {
  const [width, height] = [Math.round(across), Math.round(down)]
  const file = await sharp(pen.svg('all', width, height))
    .png({ compressionLevel: 1 })
    .toBuffer()
  return { file, width, height }
}
