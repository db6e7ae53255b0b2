import { wantsLessMotion } from '#/foundation/platform/wantsLessMotion'
import { watchSeen } from '#/ui-kit/media/watchSeen'
import type { ParticleOrder } from './particleWorker'

/** Grains are soft: finer pixels would not be noticed, but paid for. */
const MAX_PIXEL_RATIO = 1.5

/** Lives as long as the page. */
let worker: Worker | undefined
let lastId = 0

/**
 * Lets white dust drift over a square element for as long as it can be seen. Another thread does all of it, so the
 * page's own frames never wait. Calls back when the dust is there; where it can't or shouldn't be, nothing happens.
 * Gives back its own undo.
 */
export function showParticles(host: HTMLElement, sidePx: number, onShown: () => void): () => void {
  const canvas = document.createElement('canvas')
  if (wantsLessMotion() || !('transferControlToOffscreen' in canvas)) return () => {}
  canvas.width = canvas.height = sidePx * Math.min(MAX_PIXEL_RATIO, window.devicePixelRatio || 1)

  const id = ++lastId
  const order = (message: ParticleOrder, transfer: Transferable[] = []) =>
    worker?.postMessage(message, transfer)
  try {
    worker ??= new Worker(new URL('./particleWorker.ts', import.meta.url), { type: 'module' })
    const offscreen = canvas.transferControlToOffscreen()
    order({ id, canvas: offscreen, sidePx }, [offscreen])
  } catch {
    // Some web views know the names only. One waits as well without dust.
    return () => {}
  }
  const stop = new AbortController()
  worker.addEventListener('message', ({ data }) => data === id && onShown(), { signal: stop.signal })
  host.append(canvas)
  const stopWatching = watchSeen(canvas, isSeen => order({ id, isSeen }))
  return () => {
    stop.abort()
    stopWatching()
    order({ id, isGone: true })
    canvas.remove()
  }
}
