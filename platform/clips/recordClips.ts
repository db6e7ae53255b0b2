/*
 * Turns each named scene into a film with sound and a still of its first frame, both written
 * beside this module. Frames are drawn one after another and piped as raw pixels into ffmpeg,
 * which reads the tune from a temporary folder, so that folder has to outlive the encoder.
 */
import { spawn } from 'node:child_process'
import { once } from 'node:events'
import { mkdtemp, rm, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import sharp from 'sharp'
import { hashText } from '../pictures/kit/chance'
import { playTune } from '../runs/playTune'
import { CLIP_SCENES } from './clipScenes'
import { drawMoment, HEIGHT, WIDTH } from './drawMoment'

const FRAMES_PER_SECOND = 24
const SECONDS = 5
/** Draws every frame of every clip, or of the named ones, and has ffmpeg put them together. */
export async function recordClips(names: string[]) {
  for (const name of names.length ? names : Object.keys(CLIP_SCENES)) await recordClip(name)
}

async function recordClip(name: string) {
  const file = join(import.meta.dirname, name)
  const folder = await mkdtemp(join(tmpdir(), 'clip-'))
  const tune = join(folder, 'tune.wav')
  await writeFile(tune, playTune({ seed: hashText(name) % 97, seconds: SECONDS }))
  const input = [
    '-f',
    'rawvideo',
    '-pix_fmt',
    'rgb24',
    '-s',
    `${WIDTH}x${HEIGHT}`,
    '-r',
    `${FRAMES_PER_SECOND}`,
    '-i',
    '-',
    '-i',
    tune,
  ]
  // Every Chromium plays VP9; those without licensed codecs don't play H.264.
  const coding = [
    '-c:v',
    'libvpx-vp9',
    '-crf',
    '37',
    '-b:v',
    '0',
    '-row-mt',
    '1',
    '-pix_fmt',
    'yuv420p',
    '-c:a',
    'libopus',
    '-b:a',
    '40k',
    '-movflags',
    '+faststart',
  ]
  const encoder = spawn('ffmpeg', ['-y', '-v', 'error', ...input, ...coding, `${file}.mp4`], {
    stdio: ['pipe', 'inherit', 'inherit'],
  })
  // Listening starts before any frame is written, so an early end of ffmpeg is not missed by the
  // `await` below.
  const done = once(encoder, 'close')
  const count = FRAMES_PER_SECOND * SECONDS
  for (let frame = 0; frame < count; frame++) {
    // Moments run from 0 up to, but not including, 1: the last of 120 frames is at 119 / 120.
    const picture = await drawMoment(name, frame / count)
    if (frame === 0)
      await sharp(picture, { raw: { width: WIDTH, height: HEIGHT, channels: 3 } })
        .jpeg({ quality: 84 })
        .toFile(`${file}.jpg`)
    // When the pipe is full, drawing waits for ffmpeg instead of piling up frames in memory.
    if (!encoder.stdin.write(picture)) await once(encoder.stdin, 'drain')
  }
  // Without this end of input ffmpeg would wait for more frames and never close.
  encoder.stdin.end()
  await done
  await rm(folder, { recursive: true })
}
