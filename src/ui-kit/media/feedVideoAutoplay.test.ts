// @vitest-environment happy-dom
import { beforeEach, expect, test, vi } from 'vitest'

/**
 * Holds the two fields of an observer's entry that the code under test reads.
 */
type Entry = { target: Element; isIntersecting: boolean }

/**
 * Does nothing until `feedVideoAutoplay` is loaded and builds its observer, whose constructor puts
 * the module's own callback here. From then on `show` and `hide` speak to the module through it.
 */
let see = (_entries: Entry[]) => {}

class Observer {
  constructor(report: typeof see) {
    see = report
  }
  /**
   * Empty, because no layout is measured here: a test says itself which cards are in view.
   */
  observe() {}
}

/** A card whose video has loaded that much, as `readyState` says it. */
function addCard(idx: number, readyState: number, error: object | null = null) {
  // The card must be on the page, since a video that is not connected is dropped before the feed
  // plays.
  const card = document.body.appendChild(document.createElement('div'))
  card.dataset.idx = String(idx)
  card.innerHTML = '<video data-src="clip.mp4"></video>'
  const video = card.firstElementChild as HTMLVideoElement
  // `readyState` stays configurable so that a test can let more of the video load later.
  Object.defineProperties(video, {
    readyState: { value: readyState, configurable: true },
    error: { value: error },
  })
  // Has to give back a promise, as the module calls `catch` on the result.
  video.play = vi.fn(async () => {})
  video.pause = vi.fn()
  return { card, video }
}

const show = (...cards: Entry['target'][]) => see(cards.map(target => ({ target, isIntersecting: true })))
const hide = (...cards: Entry['target'][]) => see(cards.map(target => ({ target, isIntersecting: false })))

beforeEach(() => {
  vi.useFakeTimers()
  // Must come before the import inside each test: the module builds its observer while it loads.
  vi.stubGlobal('IntersectionObserver', Observer)
})

test('videos in view rest while the feed scrolls and then play together', async () => {
  const { feedVideoAutoplay } = await import('./feedVideoAutoplay')
  const ready = addCard(1, 4)
  const late = addCard(2, 1)
  const broken = addCard(3, 0, { code: 4 })
  show(ready.card, late.card, broken.card)
  expect(ready.video.src).toContain('clip.mp4')
  // Longer than the throttle period and the rest together (200 ms each). The late video, at 1 of
  // the 3 it needs, holds the ready one back.
  await vi.advanceTimersByTimeAsync(1000)
  expect(ready.video.play).not.toHaveBeenCalled()

  Object.defineProperty(late.video, 'readyState', { value: 4 })
  late.video.dispatchEvent(new Event('canplay'))
  await vi.advanceTimersByTimeAsync(1000)
  expect(ready.video.play).toHaveBeenCalledOnce()
  expect(late.video.play).toHaveBeenCalledOnce()
  expect(broken.video.play).not.toHaveBeenCalled()

  // The `canplay` above has already paused this video once: the feed counts as running after a
  // round that started nothing.
  vi.mocked(ready.video.pause).mockClear()
  feedVideoAutoplay.schedule()
  expect(ready.video.pause).toHaveBeenCalledOnce()
  hide(late.card)
  await vi.advanceTimersByTimeAsync(1000)
  expect(ready.video.play).toHaveBeenCalledTimes(2)
  expect(late.video.play).toHaveBeenCalledOnce()
})

test('what a popup covers rests, and a card that is gone is forgotten', async () => {
  const { feedVideoAutoplay } = await import('./feedVideoAutoplay')
  const covered = addCard(1, 4)
  const gone = addCard(2, 0)
  const shown = addCard(3, 4)
  show(covered.card, gone.card, shown.card)
  // The card is a direct child of the body, as `COVERED` demands.
  covered.card.inert = true
  // Leaves without a word from the observer. Were it still counted, its `readyState` of 0 would
  // keep the shown video still.
  gone.card.remove()
  feedVideoAutoplay.schedule()
  await vi.advanceTimersByTimeAsync(1000)
  expect(covered.video.play).not.toHaveBeenCalled()
  expect(shown.video.play).toHaveBeenCalledOnce()

  // No call of `schedule` follows: the change of `inert` has to wake the feed by itself.
  covered.card.inert = false
  await vi.advanceTimersByTimeAsync(1000)
  expect(covered.video.play).toHaveBeenCalledOnce()
})
