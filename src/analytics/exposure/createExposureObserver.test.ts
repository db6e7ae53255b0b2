// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { createExposureObserver } from './createExposureObserver'

/**
 * Set by the stubbed IntersectionObserver below, so an observer must be created before see is
 * called.
 */
let report: IntersectionObserverCallback
const send = vi.fn()
const onSendInView = vi.fn()

/**
 * Makes a new element each time, so a card is recognised by its data-id alone. The ratio 0.5 lies
 * above the threshold of 0.3 used in the test.
 */
function see(id: string, isIntersecting: boolean) {
  const target = Object.assign(document.createElement('div'), { id })
  Object.assign(target.dataset, { id, appid: `app-${id}`, idx: '3' })
  const entry = { target, isIntersecting, intersectionRatio: isIntersecting ? 0.5 : 0 }
  report([entry as unknown as IntersectionObserverEntry], {} as IntersectionObserver)
}
const sentIds = () => send.mock.calls.flatMap(([ids]) => ids)

beforeEach(() => {
  vi.useFakeTimers()
  send.mockClear()
  vi.stubGlobal(
    'IntersectionObserver',
    class {
      constructor(callback: IntersectionObserverCallback) {
        report = callback
      }
      disconnect() {}
    },
  )
})
afterEach(() => vi.useRealTimers())

test('cards that were looked at are reported once, in batches', () => {
  const ratios = new Map<string, number>()
  const observer = createExposureObserver({ send, onSendInView, ratios, duration: 400, threshold: 0.3 })
  see('passing', true)
  see('read', true)
  vi.advanceTimersByTime(700)
  // 'passing' leaves after 700 ms, under the 1000 ms that a card leaving between flushes needs,
  // and is dropped. 'read' leaves after 1100 ms and counts.
  see('passing', false)
  vi.advanceTimersByTime(400)
  see('read', false)
  see('staying', true)
  expect([...ratios.keys()]).toEqual(['staying'])

  // The clock reaches 2000 ms and the first flush runs. 'staying' has been in view for 900 ms,
  // more than the duration of 400, so it joins the batch.
  vi.advanceTimersByTime(900)
  expect(send).toHaveBeenCalledExactlyOnceWith(
    ['read', 'staying'],
    [
      expect.objectContaining({ appid: 'app-read', idx: '3' }),
      expect.objectContaining({ appid: 'app-staying' }),
    ],
  )
  expect(onSendInView).toHaveBeenLastCalledWith('staying')

  see('staying', false)
  // Already sent, so coming back into view does not watch it again.
  see('staying', true)
  vi.advanceTimersByTime(4000)
  see('last', true)
  // 'last' has 500 ms in view and no flush is due yet, so only stop can report it.
  vi.advanceTimersByTime(500)
  observer.stop()
  expect(sentIds()).toEqual(['read', 'staying', 'last'])
})
