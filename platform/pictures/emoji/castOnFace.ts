import sharp from 'sharp'
import type { Painted } from '../surfaces/Painted'

/** The shadow of what lies before a face: how far below it, how soft, both in millimetres, and how dark. */
const [BELOW, SOFT, DARK] = [5, 2.6, 0.26]
/** Light that has come through skin is red. */
const SHADOW = '#2a0f0a'

/** Glasses with the shadow that they throw on a face, of which `scale` pixels show a millimetre. */
export async function castOnFace({ front, behind, box }: Painted, scale: number): Promise<Painted> {
  const { width, height, file } = front
  const fine = (scale * width) / box.width
  const shape = await sharp(file)
    .extractChannel(3)
    .blur(Math.max(0.4, SOFT * fine))
    .linear(DARK, 0)
    .raw()
    .toBuffer()
  const shadow = await sharp({ create: { width, height, channels: 3, background: SHADOW } })
    .joinChannel(shape, { raw: { width, height, channels: 1 } })
    .png({ compressionLevel: 1 })
    .toBuffer()
  const cast = await sharp({ create: { width, height, channels: 4, background: '#0000' } })
    .composite([{ input: shadow, left: 0, top: Math.round(BELOW * fine) }, { input: file }])
    .png({ compressionLevel: 1 })
    .toBuffer()
  return { front: { ...front, file: cast }, behind, box }
}
