import type { Sharp } from 'sharp'
import type { Size } from '../sight/plane/resizePlane'
import { playFor } from './playFor'
import { unwrapWebp, writeWebm } from './writeWebm'

/** What the camera sees: `time` runs from 0 to 1 while the film lasts. */
export type Stage = Size & { draw: (time: number) => Promise<Sharp> }

export const FILM_SECONDS = 4
export const FRAMES_PER_SECOND = 12
const QUALITY = 70
/** So many pictures are coded while the next is drawn. */
const AHEAD = 2

export async function shoot({ width, height, draw }: Stage, seconds: number, tune?: Uint8Array) {
  const count = Math.round(seconds * FRAMES_PER_SECOND)
  const frames: Promise<Uint8Array>[] = []
  for (let index = 0; index < count; index++) {
    const picture = await draw(index / count)
    await frames.at(-AHEAD)
    frames.push(picture.webp({ quality: QUALITY, effort: 0 }).toBuffer().then(unwrapWebp))
  }
  const sound = tune && playFor(tune, seconds)
  return writeWebm({
    frames: await Promise.all(frames),
    width,
    height,
    framesPerSecond: FRAMES_PER_SECOND,
    sound,
  })
}
