/*
 * Takes twelve small JPEG pictures from a film by seeking a video element that is never put on the
 * page and drawing each stop on one canvas. The promise of the pictures is kept by address, so
 * callers that ask for the same film at the same time wait for one drawing. A failure is logged
 * and answered with an empty list, and its entry is dropped, so a later call tries again.
 */
import { LogCategory, logger } from '#/foundation/log/logger'

const COUNT = 12
const HEIGHT_PX = 80
const QUALITY = 0.6

/** By the address of their film, for as long as the page lives. */
const known = new Map<string, Promise<string[]>>()

/** Small pictures from all along a film. None if it can't be read. */
export function getFilmFrames(src: string): Promise<string[]> {
  const frames = known.get(src) ?? drawFrames(src).catch(error => fail(src, error))
  // Stored before the drawing is done, which is what lets a second caller join it.
  known.set(src, frames)
  return frames
}

function fail(src: string, error: unknown): string[] {
  logger.error(LogCategory.APP_BUILD, 'The frames of a film could not be drawn', error)
  known.delete(src)
  return []
}

async function drawFrames(src: string): Promise<string[]> {
  const video = document.createElement('video')
  // Without this, a film from another origin would taint the canvas and toDataURL would throw.
  video.crossOrigin = 'anonymous'
  video.muted = true
  video.preload = 'auto'
  video.src = src
  await next(video, 'loadeddata')
  // Shrinks but never enlarges: 1920 by 1080 gives 80 / 1080 and a canvas of 142 by 80, while a
  // film 60 high keeps its size.
  const scale = Math.min(1, HEIGHT_PX / video.videoHeight)
  const canvas = document.createElement('canvas')
  canvas.width = Math.round(video.videoWidth * scale)
  canvas.height = Math.round(video.videoHeight * scale)
  const context = canvas.getContext('2d')
  const frames: string[] = []
  for (let index = 0; index < COUNT; index++) {
    // Aims at the middle of each twelfth: a film of 24 seconds is stopped at 1, 3, 5 and so on up
    // to 23.
    video.currentTime = (video.duration / COUNT) * (index + 0.5)
    // Seeking goes on in the background. Drawing before it ends would repeat the earlier picture.
    await next(video, 'seeked')
    context?.drawImage(video, 0, 0, canvas.width, canvas.height)
    frames.push(canvas.toDataURL('image/jpeg', QUALITY))
  }
  video.removeAttribute('src')
  return frames
}

const next = (video: HTMLVideoElement, event: string) =>
  new Promise<void>((resolve, reject) => {
    video.addEventListener(event, () => resolve(), { once: true })
    video.addEventListener('error', () => reject(video.error), { once: true })
  })
