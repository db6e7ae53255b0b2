import sharp, { type Sharp } from 'sharp'

const MARK = 'figure:'
const SOLID = 150
// A figure that fills the whole picture has no outline.
const MOST_LIGHT = 250

/**
 * The outline of the figure as a small picture in text. It travels in the description of a drawn picture, so that the
 * studio can cut the figure out as exactly as a trained model would.
 */
export async function describeOutline(figure: Buffer): Promise<string | undefined> {
  const outline = await sharp(figure)
    .ensureAlpha()
    .extractChannel('alpha')
    .threshold(SOLID)
    .png({ palette: true, colours: 2, compressionLevel: 9 })
    .toBuffer()
  const { channels } = await sharp(outline).stats()
  const light = channels[0]?.mean ?? 0
  return light > 0 && light < MOST_LIGHT ? `${MARK}${outline.toString('base64')}` : undefined
}

export async function readOutline(picture: Buffer): Promise<Sharp | undefined> {
  const { exif } = await sharp(picture).metadata()
  const [, text] = /figure:([\w+/=]+)/.exec(exif?.toString('latin1') ?? '') ?? []
  return text ? sharp(Buffer.from(text, 'base64')).extractChannel(0) : undefined
}
