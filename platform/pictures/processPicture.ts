/*
 * Applies one of the studio's tools to a picture and gives back the encoded result. Each branch
 * returns on its own; what none of them takes, such as cutOut or a background tool without a
 * background, ends in the cut-out at the bottom.
 */
import sharp from 'sharp'
import { findFigure } from './findFigure'

/** What the studio's tools do with a picture. */
export type Process = 'enhance' | 'cutOut' | 'recolour' | 'clear' | 'background'

const ENHANCE_FACTOR = 2
const MAX_SIDE = 4096

/** Applies a tool to a picture; `background` is what a cut-out figure is put in front of. */
export async function processPicture(
  process: Process,
  picture: Buffer,
  background?: Buffer,
): Promise<Buffer> {
  const image = sharp(picture).rotate()
  const { width = 1024, height = 1024 } = await sharp(picture).metadata()
  if (process === 'enhance' || process === 'clear') {
    // Doubles 1000 by 800 to 2000 by 1600, but stops the longer side at 4096; anything larger
    // shrinks to that.
    const factor = Math.min(ENHANCE_FACTOR, MAX_SIDE / Math.max(width, height))
    return image
      .resize({ width: Math.round(width * factor) })
      .sharpen({ sigma: 1.2 })
      .jpeg({ quality: 92 })
      .toBuffer()
  }
  if (process === 'recolour') {
    return image
      .modulate({ saturation: 1.5, brightness: 1.04 })
      .tint('#ffe9cf')
      .jpeg({ quality: 90 })
      .toBuffer()
  }
  if (process === 'background' && background) {
    const scene = sharp(background).resize(width, height, { fit: 'cover' })
    return scene
      .composite([{ input: picture }])
      .jpeg({ quality: 90 })
      .toBuffer()
  }
  // The blend keeps the picture where the figure is opaque, which needs an alpha channel and a
  // format that stores it.
  const figure = await findFigure(picture, width, height)
  return image
    .ensureAlpha()
    .composite([{ input: figure, blend: 'dest-in' }])
    .png()
    .toBuffer()
}
