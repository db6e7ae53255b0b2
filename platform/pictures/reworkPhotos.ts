import sharp from 'sharp'
import { addWishes } from './addWishes'
import { type Raster, readRaster } from './kit/Raster'
import { readNotes } from './notes'

// Runs that want everybody in the picture; others take further pictures only as a pattern.
const TOGETHER = /both|two people|musicians|team|house|concept book|^$/
// Photos that only lend their surface.
const PATTERN = /strokes|cloth/
const GAP = 0.012

/** The prompt together with what the photos show, or nothing if that isn't known of each of them. */
export async function describePhotos(prompt: string, photos: Buffer[]): Promise<string | undefined> {
  const notes = await Promise.all(photos.map(readNotes))
  const words = notes.map(note => note?.words ?? '')
  if (words.includes('')) return undefined
  const isNew = (text: string) => !PATTERN.test(text) && !prompt.includes(text)
  return [...words.filter(isNew), prompt].filter(Boolean).join('; ')
}

/** The given photos as the ground for a new work: one fills it, several stand side by side. */
export async function layOutPhotos(
  prompt: string,
  inputs: Buffer[],
  width: number,
  height: number,
): Promise<Raster> {
  const shown = TOGETHER.test(prompt.toLowerCase()) ? inputs.slice(0, 4) : inputs.slice(0, 1)
  const additions = { input: addWishes(prompt, width, height) }
  const gap = Math.round(Math.min(width, height) * GAP)
  const { width: across = 1, height: down = 1 } = await sharp(inputs[0]).metadata()
  // Upright photos, most often of people, stand side by side; wide ones lie one above the other.
  const isWide = width > height * 1.2 || across <= down
  const room = (isWide ? width : height) - gap * (shown.length - 1)
  const side = Math.floor(room / shown.length)
  const parts = await Promise.all(
    shown.map(async (photo, index) => {
      const last = index === shown.length - 1
      const length = last ? room - side * index : side
      const size = isWide ? { width: length, height } : { width, height: length }
      const input = await sharp(photo)
        .rotate()
        .resize({ ...size, fit: 'cover', position: 'attention' })
        .toBuffer()
      const start = index * (side + gap)
      return { input, left: isWide ? start : 0, top: isWide ? 0 : start }
    }),
  )
  const sheet = sharp({ create: { width, height, channels: 3, background: '#fffaf0' } })
  return readRaster(
    sharp(
      await sheet
        .composite([...parts, additions])
        .png({ compressionLevel: 1 })
        .toBuffer(),
    ),
  )
}
