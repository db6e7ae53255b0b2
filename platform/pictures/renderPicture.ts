/*
 * Reads a rendition from an address query and renders a picture file by it. Reading bounds the
 * width and fills in the format; rendering then turns, shrinks, marks and encodes, in that order.
 */
import sharp from 'sharp'
import { drawWatermark } from './drawWatermark'

type Rendition = {
  format: 'webp' | 'jpg' | 'png'
  width?: number
  watermark?: { offset: number; scale: number }
}

const MAX_SIDE = 4096
const THUMBNAIL = /thumbnail\/(\d{1,4})x/
const FORMAT = /format\/(webp|jpe?g|png)/
/**
 * Offset and scale match together or not at all, so a scale is there whenever an offset is.
 */
const WATERMARK = /watermark\/1\/.*?\/dy\/(-?[\d.]{1,8}).*?\/spcent\/(\d{1,4})/

/** Reads the size, format and watermark that the query of a picture's address asks for. */
export function readRendition(query: string, type: string): Rendition | undefined {
  const [, format] = FORMAT.exec(query) ?? []
  const [, width] = THUMBNAIL.exec(query) ?? []
  const [, offset, scale] = WATERMARK.exec(query) ?? []
  // A query that asks for nothing known gives undefined, not a default rendition.
  if (!format && !width && !offset) return undefined
  // Without a wish, pictures that may have holes stay PNG, all others become JPEG.
  const usual = type === 'image/png' ? 'png' : 'jpg'
  // A width of 0 becomes 1, and 9999 becomes 4096.
  return {
    format: (format?.replace('jpeg', 'jpg') as Rendition['format'] | undefined) ?? usual,
    ...(width ? { width: Math.min(MAX_SIDE, Math.max(1, Number(width))) } : {}),
    ...(offset ? { watermark: { offset: Number(offset), scale: Number(scale) } } : {}),
  }
}

export async function renderPicture(file: string, { format, width, watermark }: Rendition): Promise<Buffer> {
  let picture = sharp(file).rotate()
  if (width) picture = picture.resize({ width, withoutEnlargement: true })
  // The mark is drawn for the final size, which is known only once the resized picture has been
  // written out. PNG loses nothing in this extra round.
  if (watermark) {
    const { data, info } = await picture.png({ compressionLevel: 1 }).toBuffer({ resolveWithObject: true })
    picture = sharp(data).composite([await drawWatermark(info, watermark.offset, watermark.scale)])
  }
  if (format === 'webp') return picture.webp({ quality: 80 }).toBuffer()
  return format === 'png' ? picture.png().toBuffer() : picture.jpeg({ quality: 85 }).toBuffer()
}
