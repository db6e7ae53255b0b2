import sharp from 'sharp'
import { cutOut } from './cutOut'
import { rise } from './plane/rise'

/** How far the scene's light colours whoever stands in it. */
const TINT = 0.35
/** Which part of the picture's longer side the blur reaches: behind somebody far away, and behind a portrait. */
const BLUR = { far: 210, near: 90 }
const JPEG = { quality: 92 }

/** Puts whoever is in a photo in front of a scene, in the light that is there. */
export async function changeBackground(file: Uint8Array, scene: Uint8Array): Promise<Uint8Array | undefined> {
  // The studio sends a figure that is already cut out.
  const figure = (await hasHoles(file)) ? file : await cutOut(file)
  if (!figure) return undefined
  const { data, info } = await sharp(figure)
    .rotate()
    .toColourspace('srgb')
    .ensureAlpha()
    .raw()
    .toBuffer({ resolveWithObject: true })
  const { width, height } = info
  // The closer somebody stands, the softer a lens shows what lies behind.
  let covered = 0
  for (let at = 3; at < data.length; at += 4) covered += data[at] / 255
  const closeness = rise(0.08, 0.35, covered / width / height)
  const blur = Math.max(width, height) / (BLUR.far + (BLUR.near - BLUR.far) * closeness)
  const ground = await sharp(scene)
    .rotate()
    .resize(width, height, { fit: 'cover' })
    .flatten({ background: '#fff' })
    .toColourspace('srgb')
    .blur(0.3 + blur)
    .removeAlpha()
    .png({ compressionLevel: 1 })
    .toBuffer()
  const factors = await readTint(ground)
  for (let at = 0; at < data.length; at += 4) {
    for (let channel = 0; channel < 3; channel++)
      data[at + channel] = Math.min(255, data[at + channel] * factors[channel])
  }
  return sharp(ground)
    .composite([{ input: data, raw: { width, height, channels: 4 } }])
    .jpeg(JPEG)
    .toBuffer()
}

async function hasHoles(file: Uint8Array): Promise<boolean> {
  const { hasAlpha } = await sharp(file).metadata()
  const { channels } = await sharp(file).stats()
  return hasAlpha && (channels.at(-1)?.mean ?? 255) < 250
}

/** Changes hues towards those of the scene and leaves the light of skin and clothes as it is. */
async function readTint(scene: Buffer): Promise<number[]> {
  const { channels } = await sharp(scene).stats()
  const means = channels.slice(0, 3).map(({ mean }) => mean + 40)
  const [red, green, blue] = means
  const light = red * 0.3 + green * 0.59 + blue * 0.11
  const factors = means.map(value => (value / light) ** TINT)
  const change = factors[0] * 0.3 + factors[1] * 0.59 + factors[2] * 0.11
  return factors.map(factor => factor / change)
}
