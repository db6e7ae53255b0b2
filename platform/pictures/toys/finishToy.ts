import sharp from 'sharp'
import type { Pen, Sheet } from '../kit/Pen'
import { renderSheet } from '../kit/renderSheet'
import { TOY } from '../people/dolls'

/** The side of the square in which a toy lies. */
export const TOY_PIXELS = 760

/** Where a toy of wool sits in its square: shoulders reach up behind the chin. */
export const SEAT = { x: TOY_PIXELS / 2, y: TOY_PIXELS * TOY.seat, scale: (TOY_PIXELS / TOY.side) * 1.12 }

/** Wool and what is sewn onto it. */
export async function finishToy(pen: Pen): Promise<Sheet> {
  const sewn = await sharp(pen.svg('labels', pen.width, pen.height))
    .png({ compressionLevel: 1 })
    .toBuffer()
  return trimTop({ ...(await renderSheet(pen)), sewn })
}

/** What is empty above a head makes no toy smaller. */
export async function trimTop({ file, fine, sewn, width, height }: Sheet): Promise<Sheet> {
  const { data } = await sharp(file).extractChannel(3).raw().toBuffer({ resolveWithObject: true })
  const top = Math.max(0, Math.floor(data.findIndex(value => value > 128) / width) - 8)
  const part = { left: 0, top, width, height: height - top }
  const trim = (sheet: Buffer) => sharp(sheet).extract(part).png({ compressionLevel: 1 }).toBuffer()
  return {
    file: await trim(file),
    ...(fine ? { fine: await trim(fine) } : {}),
    ...(sewn ? { sewn: await trim(sewn) } : {}),
    width,
    height: part.height,
  }
}
