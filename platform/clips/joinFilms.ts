import sharp from 'sharp'
import { playFor } from './playFor'
import { readWebm } from './readWebm'
import { FRAMES_PER_SECOND } from './shoot'
import { unwrapWebp, wrapWebp, writeWebm } from './writeWebm'

const QUALITY = 74

/** Films of ours, one after the other, in the shape of the first. Each of their pictures stands alone: they are taken over as they are. */
export async function joinFilms(files: Uint8Array[], tune?: Uint8Array): Promise<Uint8Array> {
  const films = files.map(file => readWebm(Buffer.from(file)))
  const [{ width, height }] = films
  const frames: Uint8Array[] = []
  for (const film of films) {
    const fits = film.width === width && film.height === height
    for (const frame of film.frames) frames.push(fits ? frame : await resize(frame, width, height))
  }
  const sound = tune && playFor(tune, frames.length / FRAMES_PER_SECOND)
  return writeWebm({ frames, width, height, framesPerSecond: FRAMES_PER_SECOND, sound })
}

async function resize(frame: Uint8Array, width: number, height: number): Promise<Uint8Array> {
  const picture = sharp(wrapWebp(frame)).resize(width, height, { fit: 'cover' })
  return unwrapWebp(await picture.webp({ quality: QUALITY, effort: 1 }).toBuffer())
}
