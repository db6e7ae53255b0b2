import { loadImage } from './drawImage'

const VIDEO_PATH = /\.(mp4|avi|mkv|mov|flv|wmv|mpeg|mpg|webm|3gp|gif)$/i
const LOAD_LIMIT_MS = 2000

const ASPECTS = [
  { label: '1:2', ratio: 1 / 2 },
  { label: '3:4', ratio: 3 / 4 },
  { label: '1:1', ratio: 1 },
  { label: '4:3', ratio: 4 / 3 },
  { label: '2:1', ratio: 2 },
]

/** Animated pictures count as videos. */
export function isVideoUrl(address?: string): boolean {
  return VIDEO_PATH.test(address?.split('?')[0] ?? '')
}

/** What comes from a file picker or an upload, by its name. */
export function isVideoFileName(name = ''): boolean {
  return /\.(mp4|mov)$/i.test(name)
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

export function isInViewport(element: Element): boolean {
  const { top, left, bottom, right } = element.getBoundingClientRect()
  return top >= 0 && left >= 0 && bottom <= window.innerHeight && right <= window.innerWidth
}

type TimerHandle = ReturnType<typeof setInterval>

/** Repeats `tick` after a first delay. `guard` gets the handle before each tick, to stop the repetition. */
export function startDelayedInterval(
  tick: () => void,
  intervalMs: number,
  delayMs: number,
  guard?: (handle: TimerHandle) => void,
): Promise<TimerHandle> {
  return new Promise(resolve => {
    setTimeout(() => {
      const handle = setInterval(() => {
        guard?.(handle)
        tick()
      }, intervalMs)
      resolve(handle)
    }, delayMs)
  })
}

/** The usual proportions that come nearest; empty when the size is not known. */
export function nearestAspectLabel(width?: number, height?: number): string {
  if (!width || !height) return ''
  const distance = ({ ratio }: { ratio: number }) => Math.abs(ratio - width / height)
  return ASPECTS.reduce((nearest, aspect) => (distance(aspect) < distance(nearest) ? aspect : nearest)).label
}

/** Without the point and as it is written; null when the name ends otherwise. */
export function fileExtension(fileName = ''): string | null | undefined {
  if (!fileName) return undefined
  return /\.([a-z\d]+)$/i.exec(fileName)?.[1] ?? null
}
