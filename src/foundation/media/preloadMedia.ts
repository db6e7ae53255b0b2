import { loadImage } from './drawImage'
import { isVideoUrl } from './mediaInfo'

interface Sample {
  cNetImg?: string[]
  sampleImg?: string
  digitalAvatar?: string
}

interface Entry {
  address: string
  onSettled: () => void
}

const LOAD_LIMIT_MS = 2000
const TICK_MS = 500
const CHUNK_SIZE = 10
const IDLE_TICKS = 3

let pending: Entry[] = []
let timer: ReturnType<typeof setInterval> | undefined
let idleTicks = 0

/** Pictures are loaded ten at a time, so that a feed that scrolls by does not ask for hundreds at once. */
export const imagePreloadQueue = { preload: preloadImages, collectSampleUrls }

/** `onSettled` runs once for each address, when its picture is there or has failed. */
function preloadImages(addresses: string[], onSettled: () => void): void {
  pending.push(...addresses.filter(Boolean).map(address => ({ address, onSettled })))
  timer ??= setInterval(loadChunk, TICK_MS)
}

function loadChunk(): void {
  const chunk = pending.slice(0, CHUNK_SIZE)
  pending = pending.slice(CHUNK_SIZE)
  for (const { address, onSettled } of chunk) {
    const image = new Image()
    image.onload = onSettled
    image.onerror = onSettled
    image.src = address
  }
  if (chunk.length > 0) return
  idleTicks += 1
  if (idleTicks < IDLE_TICKS) return
  clearInterval(timer)
  timer = undefined
  idleTicks = 0
}

/** The pictures of an app card. Repeats among the extra ones stay: each is counted when it has loaded. */
export function collectSampleUrls(samples: Sample[], related: string[], extra: string[] = []): string[] {
  const ofSamples = samples.flatMap(({ cNetImg = [], sampleImg, digitalAvatar }) => [
    ...cNetImg,
    ...(sampleImg ? [sampleImg] : []),
    ...(digitalAvatar ? [digitalAvatar] : []),
  ])
  const addresses = [...new Set([...ofSamples, ...related])]
  return [...addresses, ...extra.filter(address => !addresses.includes(address))]
}

/**
 * Loads all addresses at once. `completion` resolves when every one is there and rejects at the first failure;
 * after `cancel` it stays open. Of videos only the metadata is loaded.
 */
export function preloadMedia(addresses: string[]): { completion: Promise<void>; cancel: () => void } {
  const elements: (HTMLImageElement | HTMLVideoElement)[] = []
  let isCancelled = false

  const loads = addresses.map((address, position) => {
    const isVideo = address.endsWith('.mp4')
    const element = document.createElement(isVideo ? 'video' : 'img')
    elements[position] = element
    return new Promise<void>((resolve, reject) => {
      const settle = (action: () => void) => () => {
        if (!isCancelled) action()
      }
      element.addEventListener(isVideo ? 'loadedmetadata' : 'load', settle(resolve))
      element.addEventListener('error', settle(reject))
      element.crossOrigin = 'anonymous'
      element.src = address
    })
  })

  return {
    completion: Promise.all(loads).then(() => {}),
    cancel() {
      isCancelled = true
      for (const element of elements) element.src = ''
    },
  }
}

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
