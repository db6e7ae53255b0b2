import sharp from 'sharp'

/** Gives a picture the see-through parts of the one that it was made from. */
export async function keepOutline(picture: Buffer, source: Buffer): Promise<Buffer> {
  const { width, height } = await sharp(picture).metadata()
  const outline = await sharp(source).rotate().resize(width, height, { fit: 'fill' }).png().toBuffer()
  return sharp(picture)
    .ensureAlpha()
    .composite([{ input: outline, blend: 'dest-in' }])
    .png()
    .toBuffer()
}
