import { createHash, randomUUID } from 'node:crypto'
import { mkdir, readFile, rename, writeFile } from 'node:fs/promises'
import { join } from 'node:path'
import sharp from 'sharp'
import { type Raster, readRaster, toSharp } from '../pictures/kit/Raster'
import { clearPicture } from './enlarge'
import { folders } from './folders'
import { judgeFineness } from './judgeFineness'
import { lookAt } from './lookAt'
import { toShares } from './plane/toShares'
import { readUpright } from './readUpright'
import type { Face, Photo, Seen } from './Seen'

/** What was seen, as it is kept between runs: the figure as a grey PNG in base64. */
type Note = { width: number; height: number; faces: Face[]; figure: string }

const LONG_SIDE = 1024
/** Panoramas may be longer, so that people in them are not lost. */
const LEAST_SHORT_SIDE = 480
const MOST_PIXELS = 1_200_000
/** Photos that had to be enlarged by more than this are blurred, or show their blocks. */
const SMALL = 1.6
const MOST_CLEARED = 3
/** Goes up whenever photos are looked at in another way. */
const VERSION = 33

/** A photo turned upright, in the size in which it is looked at and painted, with what it shows. */
export async function openPhoto(file: Uint8Array): Promise<Photo> {
  const raster = await readPhoto(file)
  return { raster, seen: await recall(file, raster) }
}

/** The faces alone: all else that was seen is too much to be sent around. */
export async function seeFaces(file: Uint8Array): Promise<Pick<Seen, 'width' | 'height' | 'faces'>> {
  const { width, height, faces } = (await openPhoto(file)).seen
  return { width, height, faces }
}

async function readPhoto(file: Uint8Array): Promise<Raster> {
  const upright = await readUpright(file, LONG_SIDE / SMALL)
  const { width, height } = upright
  const panorama = Math.min(
    LEAST_SHORT_SIDE / Math.min(width, height),
    Math.sqrt(MOST_PIXELS / width / height),
  )
  const scale = Math.max(LONG_SIDE / Math.max(width, height), panorama)
  const size = {
    width: Math.max(1, Math.round(width * scale)),
    height: Math.max(1, Math.round(height * scale)),
  }
  const raster = await readRaster(toSharp(upright).resize({ ...size, fit: 'fill' }))
  return scale > SMALL ? clearPicture(raster, Math.min(MOST_CLEARED, scale)) : raster
}

/** Each photo is looked at once. */
async function recall(file: Uint8Array, raster: Raster): Promise<Seen> {
  const name = createHash('sha256').update(`${VERSION}`).update(file).digest('hex').slice(0, 40)
  const path = join(folders.cache, `${name}.json`)
  const kept = await readFile(path, 'utf8').catch(() => undefined)
  if (kept) return readNote(JSON.parse(kept))
  const seen = await lookAt(raster)
  await mkdir(folders.cache, { recursive: true })
  // A reader never meets half a file.
  const draft = `${path}.${randomUUID()}`
  await writeFile(draft, JSON.stringify(await writeNote(seen)))
  await rename(draft, path)
  return seen
}

async function writeNote({ width, height, faces, figure }: Seen): Promise<Note> {
  const grey = Buffer.from(figure.map(value => Math.round(value * 255)))
  const png = await sharp(grey, { raw: { width, height, channels: 1 } })
    .png()
    .toBuffer()
  return { width, height, faces, figure: png.toString('base64') }
}

async function readNote({ figure, ...note }: Note): Promise<Seen> {
  const grey = await sharp(Buffer.from(figure, 'base64')).extractChannel(0).raw().toBuffer()
  const plain = { ...note, figure: toShares(grey) }
  return { ...plain, fine: judgeFineness(plain) }
}
