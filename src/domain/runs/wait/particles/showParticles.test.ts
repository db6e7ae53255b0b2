// @vitest-environment happy-dom
import { beforeEach, expect, test, vi } from 'vitest'
import type { ParticleOrder } from './particleWorker'
import { showParticles } from './showParticles'

const orders: ParticleOrder[] = []
let tellPlace = (_: { isIntersecting: boolean }[]) => {}

beforeEach(() => {
  // Emptied in place: the module under test keeps its worker between tests, and that worker goes
  // on writing to this same array.
  orders.length = 0
  class FakeWorker extends EventTarget {
    postMessage(order: ParticleOrder) {
      orders.push(order)
    }
  }
  class FakeObserver {
    constructor(callback: typeof tellPlace) {
      tellPlace = callback
    }
    observe() {}
    disconnect() {}
  }
  vi.stubGlobal('Worker', FakeWorker)
  vi.stubGlobal('IntersectionObserver', FakeObserver)
  // Without this method on the canvas, showParticles would return before it sends any order.
  Object.assign(HTMLCanvasElement.prototype, { transferControlToOffscreen: () => ({}) })
})

test('particles move while somebody can see them, and no longer', async () => {
  const host = document.body.appendChild(document.createElement('div'))
  const stop = showParticles(host, 680, () => {})
  tellPlace([{ isIntersecting: true }])
  // A popup opens over the page.
  host.inert = true
  // The canvas, seen, and unseen because the host became inert. That last one arrives later, hence
  // the waiting.
  await vi.waitFor(() => expect(orders).toHaveLength(3))
  host.inert = false
  await vi.waitFor(() => expect(orders).toHaveLength(4))
  tellPlace([{ isIntersecting: false }])
  stop()
  // The first order carries the canvas and is left out. The undo adds only the farewell, as the
  // view was already reported unseen.
  expect(orders.slice(1)).toMatchObject([
    { isSeen: true },
    { isSeen: false },
    { isSeen: true },
    { isSeen: false },
    { isGone: true },
  ])
  expect(host.children).toHaveLength(0)
})

test('who wants less motion gets none', () => {
  vi.spyOn(window, 'matchMedia').mockReturnValue({ matches: true } as MediaQueryList)
  showParticles(document.body, 680, () => {})
  // Not even a canvas is sent: the wish is checked before any worker is asked.
  expect(orders).toEqual([])
})
