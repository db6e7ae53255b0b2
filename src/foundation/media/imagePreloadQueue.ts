interface Sample {
  cNetImg?: string[]
  sampleImg?: string
  digitalAvatar?: string
}

interface Entry {
  address: string
  onSettled: () => void
}

const TICK_MS = 500
const CHUNK_SIZE = 10
const IDLE_TICKS = 3

let pending: Entry[] = []
let timer: ReturnType<typeof setInterval> | undefined
let idleTicks = 0

/** Pictures are loaded ten at a time, so that a feed that scrolls by does not ask for hundreds at once. */
export const imagePreloadQueue = { preload: preloadImages, collectSampleUrls }

/** `onSettled` runs once for each address, when its picture is there or has failed. */
export function preloadImages(addresses: string[], onSettled: () => void): void {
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
