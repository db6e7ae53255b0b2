import sharp from 'sharp'
import { type Raster, readRaster, toSharp } from './kit/Raster'

/** A picture of a word: black on white, or white on black for a word to be hidden. */
export type Lettering<Picture> = { word: Picture; isHidden: boolean }

const INK = '#fffaf0'
const SHADOW = 0.6
const HIDDEN = 0.34
/** Of the picture's width. */
const SOFT_EDGE = 0.012
const EDGE = 0.006

/** Lays a word over a picture, in white or made of something, or hides it in the light and shade. */
export async function addLettering(
  picture: Raster,
  { word, isHidden }: Lettering<Buffer>,
  stuff?: Raster,
): Promise<Raster> {
  const { width, height } = picture
  const drawn = sharp(word)
    .flatten({ background: '#fff' })
    .resize(width, height, { fit: 'cover' })
    .greyscale()
  const letters = await (isHidden ? drawn : drawn.negate()).toColourspace('b-w').png().toBuffer()
  const fill = async () =>
    toSharp(stuff as Raster)
      .joinChannel(await sharp(letters).toColourspace('b-w').png().toBuffer())
      .png()
      .toBuffer()
  // A light edge keeps motley letters readable.
  const outline = async () => {
    const wide = await sharp(letters)
      .blur(width * EDGE)
      .linear(9, -60)
      .toColourspace('b-w')
      .png()
      .toBuffer()
    return sharp({ create: { width, height, channels: 3, background: INK } })
      .joinChannel(wide)
      .png()
      .toBuffer()
  }
  const paint = async (background: string, opacity: number, blur = 0) => {
    const cover = sharp(letters).linear(opacity, 0)
    const shape = await (blur ? cover.blur(blur) : cover).toColourspace('b-w').png().toBuffer()
    return sharp({ create: { width, height, channels: 3, background } })
      .joinChannel(shape)
      .png()
      .toBuffer()
  }
  const soft = width * SOFT_EDGE
  const layers = isHidden
    ? [await paint('#000', HIDDEN, soft / 2)]
    : stuff
      ? [await paint('#000', SHADOW, soft), await outline(), await fill()]
      : [await paint('#000', SHADOW, soft), await paint(INK, 1)]
  const finished = await toSharp(picture)
    .composite(layers.map(input => ({ input })))
    .png({ compressionLevel: 1 })
    .toBuffer()
  return readRaster(sharp(finished))
}
