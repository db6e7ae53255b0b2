// @vitest-environment happy-dom
import { act, type PointerEvent } from 'react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { i18n } from '#/foundation/i18n/i18n'
import { platform } from '#/foundation/platform/platform'
import { renderHook, renderView } from '#/foundation/renderView.fixture'
import { useToastStore } from '#/foundation/util/Toast'
import english from '../../../translations/en-US.json'
import { useDelayedInViewport } from './useDelayedInViewport'
import { useLoadMoreSentinel } from './useInView'
import { useKeyboardOffset } from './useKeyboardOffset'
import { useLongPressSelect } from './useLongPressSelect'
import { useProcessingCountdown } from './useProcessingCountdown'
import { useSwipeForMore } from './useSwipeForMore'
import { useUserActive } from './useUserActive'

i18n.init('en-US', english)

/**
 * Moves the fake clock within `act`, so that promises and state updates have settled before the
 * next check.
 */
const pass = (ms: number) => act(async () => void (await vi.advanceTimersByTimeAsync(ms)))

beforeEach(() => {
  // The fake clock also drives `Date.now()`, which the countdown test relies on.
  vi.useFakeTimers()
})

afterEach(() => {
  vi.unstubAllGlobals()
})

/**
 * Loading switches the sentinel off, which takes its element out of the page.
 */
const ListEnd = ({ isLoading = false, onVisible }: { isLoading?: boolean; onVisible: () => void }) =>
  useLoadMoreSentinel(onVisible, !isLoading)

test('a list goes on only when its new end has been seen', async () => {
  // Does nothing until the hook builds its observer; from then on it reports to the latest one
  // built.
  let see = (_isIntersecting: boolean) => {}
  class Observer {
    constructor(report: (entries: object[]) => void) {
      see = isIntersecting => act(() => report([{ isIntersecting }]))
    }
    observe() {}
    disconnect() {}
  }
  vi.stubGlobal('IntersectionObserver', Observer)
  const loadMore = vi.fn()
  const view = await renderView(<ListEnd onVisible={loadMore} />)
  see(true)
  expect(loadMore).toHaveBeenCalledTimes(1)

  // Loading removes the sentinel and the next render mounts a new one. The hook forgets the old
  // sight in between, so `loadMore` stays at one call until the new element is reported.
  await view.render(<ListEnd isLoading onVisible={loadMore} />)
  await view.render(<ListEnd onVisible={loadMore} />)
  expect(loadMore).toHaveBeenCalledTimes(1)
  see(true)
  expect(loadMore).toHaveBeenCalledTimes(2)
})

test('a card counts as seen after a second without a break, until it leaves', async () => {
  let see = (_isIntersecting: boolean) => {}
  class Observer {
    constructor(report: (entries: object[]) => void) {
      // The hook goes by `isIntersecting` alone; the ratio is merely passed on to the callback.
      see = isIntersecting => act(() => report([{ isIntersecting, intersectionRatio: 0.9 }]))
    }
    observe() {}
    disconnect() {}
  }
  vi.stubGlobal('IntersectionObserver', Observer)
  const callback = vi.fn()
  const card = document.createElement('div')
  await renderHook(() => useDelayedInViewport(card, { threshold: 0.8, callback }))

  see(true)
  // 900 ms is short of the default delay of one second. Leaving drops the timer, and as nothing
  // was reported, the leaving isn't either.
  await pass(900)
  see(false)
  await pass(2000)
  expect(callback).not.toHaveBeenCalled()

  see(true)
  await pass(1000)
  see(false)
  expect(callback.mock.calls.map(([isInView]) => isInView)).toEqual([true, false])
})

test('a long press starts selecting, and its own release selects nothing', async () => {
  const { read } = await renderHook(() => useLongPressSelect())
  const press = () =>
    read().handlePointerDown({ preventDefault() {}, stopPropagation() {} } as PointerEvent, onLongPress)
  const onLongPress = vi.fn()
  const toggle = vi.fn()
  const open = vi.fn()

  press()
  read().handlePointerUp(toggle, open)
  await pass(2000)
  expect(open).toHaveBeenCalledOnce()

  press()
  await pass(1000)
  read().handlePointerUp(toggle, open)
  // Once in all: the 2000 ms after the first, released press must not have counted as holding.
  expect(onLongPress).toHaveBeenCalledOnce()
  expect(toggle).not.toHaveBeenCalled()

  // Who presses slowly selects as well.
  press()
  await pass(1000)
  read().handlePointerUp(toggle, open)
  expect(toggle).toHaveBeenCalledOnce()
  // Still the one call from the second press: holding while selecting doesn't start it again.
  expect(onLongPress).toHaveBeenCalledOnce()
})

test('no more than fifty are selected', async () => {
  const { read } = await renderHook(() => useLongPressSelect())
  const ids = Array.from({ length: 51 }, (_, index) => String(index))
  // Fifty ids, '1' to '50', are just allowed.
  act(() => read().setSelects(ids.slice(1)))
  act(() => read().setSelects(ids))
  // The list of 51 is refused as a whole and not cut to its first fifty, which would begin with
  // '0'.
  expect(read().selects).toEqual(ids.slice(1))
  expect(useToastStore.getState().notices).toHaveLength(1)
})

// With 90 s to show and an estimate of 60 s, the bar is empty at first. After 60 s, 30 s are left:
// (60 - 30) / 60 = 0.5. After 100 s the time is over, and the countdown stops at 0 instead of
// going below.
test('a bar starts to fill once no more than the estimate is left', async () => {
  const startDate = String(Date.now())
  const { read } = await renderHook(() =>
    useProcessingCountdown({ originalEstimatedTime: 60, actualDisplayTime: 90, startDate }),
  )
  expect(read().percent).toBe(0)
  await pass(60_000)
  expect(read().percent).toBeCloseTo(0.5)
  await pass(40_000)
  expect(read()).toEqual({ countdown: 0, duration: 90, percent: 1 })
})

test('who does nothing for a minute is away until the next touch', async () => {
  const { read } = await renderHook(() => useUserActive())
  await pass(60_000)
  expect(read()).toBe(false)
  act(() => void window.dispatchEvent(new Event('touchstart')))
  expect(read()).toBe(true)
})

test('the on-screen keyboard belongs to the field with the focus, which may have it from the start', async () => {
  platform.isMobile = true
  // As high as the window, so no keyboard is up yet and `focus` is false although the field has
  // it.
  const viewport = Object.assign(new EventTarget(), { height: innerHeight, offsetTop: 0 })
  vi.stubGlobal('visualViewport', viewport)
  const field = { current: document.body.appendChild(document.createElement('input')) }
  // Focused before the hook listens: no focus event will tell it, so it must look at the active
  // element itself.
  field.current.focus()
  const { read } = await renderHook(() => useKeyboardOffset(field))
  expect(read().focus).toBe(false)

  viewport.height = innerHeight - 300
  act(() => void viewport.dispatchEvent(new Event('resize')))
  // The window's height less the viewport's gives 300; `offsetTop` is 0 and takes nothing away.
  expect(read()).toEqual({ bottom: 300, enable: true, focus: true })
  // The viewport stays small, so only the lost focus can turn this false.
  act(() => field.current.blur())
  expect(read().focus).toBe(false)
})

function Row({ onTrigger }: { onTrigger: () => void }) {
  const { imagesRef, moreContentRef } = useSwipeForMore({ isRtl: false, hasMore: true, onTrigger })
  return (
    <div ref={imagesRef}>
      <div ref={moreContentRef} />
    </div>
  )
}

// Each row goes 200 px sideways. The second also goes 400 px down, more than sideways, and the
// third differs from the first only in how the touch ends.
test.each([
  ['pulled past its end', { clientX: 0, clientY: 120 }, 'touchend', 1],
  ['scrolled by with the page', { clientX: 0, clientY: 500 }, 'touchend', 0],
  ['taken from the finger', { clientX: 0, clientY: 120 }, 'touchcancel', 0],
])('a row that is %s', async (_what, to, end, opened) => {
  const onTrigger = vi.fn()
  const { host } = await renderView(<Row onTrigger={onTrigger} />)
  const touch = (type: string, at?: object) =>
    host.firstElementChild?.dispatchEvent(Object.assign(new Event(type), { touches: [at] }))
  touch('touchstart', { clientX: 200, clientY: 100 })
  // A first step of 1 px sideways, the same in each row, so the result hangs on the later move and
  // the ending.
  touch('touchmove', { clientX: 199, clientY: 100 })
  touch('touchmove', to)
  touch(end)
  expect(onTrigger).toHaveBeenCalledTimes(opened)
})
