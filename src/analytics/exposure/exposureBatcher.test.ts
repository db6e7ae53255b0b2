// @vitest-environment happy-dom
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest'

async function openPage() {
  // Clears the module cache, so the imports below run afresh, as after a reload: the pending list
  // is empty and the sent items are read from storage again. EventLogger has to be loaded after
  // the reset too, or counts would read a different queue from the one the batcher fills.
  vi.resetModules()
  const { exposureBatcher } = await import('./exposureBatcher')
  const { EventLogger } = await import('#/analytics/queue/EventLogger')
  const counts = () =>
    EventLogger.getEventQueue().map(({ action, properties }) => [
      action,
      (properties.exposureList as []).length,
    ])
  return { exposureBatcher, counts }
}

// The first load takes longer than a test may.
beforeAll(async () => void (await openPage()))
beforeEach(() => {
  // Must come before openPage in a test, because the batcher starts its interval on import.
  vi.useFakeTimers()
  sessionStorage.clear()
})
afterEach(() => vi.useRealTimers())

test('what the feeds show is reported once a second, each item once per place and session', async () => {
  const first = await openPage()
  for (const imageId of ['1', '2', '3', '1']) {
    first.exposureBatcher.add({ imageId, exposure_location: 'home' }, 'image')
  }
  first.exposureBatcher.add({ name: 'sale', exposure_location: 'home' }, 'banner')
  vi.advanceTimersByTime(1000)
  // Four images were added, but the second 1 finds itself among the pending ones, which leaves
  // three.
  expect(first.counts()).toEqual([
    ['image_exposure', 3],
    ['banner_exposure', 1],
  ])

  // Session storage stays, so the new page still knows image 1 at home; only another location
  // makes it count again.
  localStorage.clear()
  const second = await openPage()
  second.exposureBatcher.add({ imageId: '1', exposure_location: 'home' }, 'image')
  vi.advanceTimersByTime(1000)
  expect(second.counts()).toEqual([])
  second.exposureBatcher.add({ imageId: '1', exposure_location: 'search_result' }, 'image')
  vi.advanceTimersByTime(1000)
  expect(second.counts()).toEqual([['image_exposure', 1]])
})
