import { loadImage } from './drawImage'
import { isVideoUrl } from './mediaInfo'

const LOAD_LIMIT_MS = 2000

/** Resolves with the loaded element, whose size frames are made for. Rejects with "timeout" when it takes too long. */
export function waitMediaLoaded(
  address: string,
  limitMs = LOAD_LIMIT_MS,
): Promise<HTMLImageElement | HTMLVideoElement> {
  return new Promise((resolve, reject) => {
    const timer = setTimeout(() => reject('timeout'), limitMs)
    const load = isVideoUrl(address) ? loadVideo(address) : loadImage(address)
    load.then(resolve, () => reject()).finally(() => clearTimeout(timer))
  })
}

function loadVideo(address: string): Promise<HTMLVideoElement> {
  return new Promise((resolve, reject) => {
    const video = document.createElement('video')
    video.muted = true
    video.preload = 'auto'
    video.crossOrigin = 'anonymous'
    video.onloadeddata = () => resolve(video)
    video.onerror = reject
    video.src = address
  })
}
