import { join } from 'node:path'
import sharp, { type OverlayOptions } from 'sharp'

/** The name of the brand that is being built. */
const LOGO = join(import.meta.dirname, '../../web_offline/brand/Vavuze_Logo.svg')
// The size parameter of an address is a share of the picture's width, in thousandths.
const SCALE_UNIT = 1000
const SVG_DENSITY = 72
/** The logo fills half of its frame, and leaves the picture to whoever made it. */
const SHARE = 0.5
const WHITE = 0.68
const EDGE = 0.3
const EDGE_BLUR = 2

/** The logo in white with a soft dark edge, to be read on any ground. */
async function drawLogo(width: number): Promise<OverlayOptions & { height: number }> {
  const drawn = await sharp(LOGO).metadata()
  const logo = sharp(LOGO, { density: Math.max(1, (SVG_DENSITY * width) / drawn.width) })
    .resize({ width, height: Math.ceil(width / 2), fit: 'inside' })
    .extend({ top: EDGE_BLUR, bottom: EDGE_BLUR, background: '#0000' })
    .ensureAlpha()
  const shape = logo.extractChannel('alpha')
  const { data: words, info } = await shape.clone().raw().toBuffer({ resolveWithObject: true })
  const edge = await shape.blur(EDGE_BLUR).raw().toBuffer()
  const pixels = Buffer.alloc(4 * words.length)
  words.forEach((word, at) => {
    const white = (WHITE * word) / 255
    const all = white + ((1 - white) * EDGE * edge[at]) / 255
    pixels.fill(all ? (255 * white) / all : 0, 4 * at, 4 * at + 3)
    pixels[4 * at + 3] = 255 * all
  })
  const { height } = info
  return { input: pixels, raw: { width: info.width, height, channels: 4 }, height }
}

/** The brand's mark for the lower edge of a picture, `offset` pixels above it. */
export async function drawWatermark(
  picture: { width: number; height: number },
  offset: number,
  scale: number,
): Promise<OverlayOptions> {
  const width = Math.max(24, Math.round((picture.width * Math.min(scale, SCALE_UNIT)) / SCALE_UNIT))
  const { height, ...logo } = await drawLogo(Math.round(width * SHARE))
  const top = Math.max(0, Math.round(picture.height - height - Math.max(0, offset)))
  return { ...logo, top, left: Math.round((picture.width - width * SHARE) / 2) }
}
