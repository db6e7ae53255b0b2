import { readdirSync } from 'node:fs'
import { join } from 'node:path'

const FOLDER = import.meta.dirname

export type Clip = { video: string; cover: string }

/** The recorded clip for a seed: addresses of the video file and of its first frame. */
export function chooseClip(seed: number): Clip {
  const videos = readdirSync(FOLDER)
    .filter(name => name.endsWith('.mp4'))
    .sort()
  const video = videos[seed % videos.length] ?? 'missing.mp4'
  return { video: join(FOLDER, video), cover: join(FOLDER, video.replace('.mp4', '.jpg')) }
}
