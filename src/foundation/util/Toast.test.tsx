// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, test, vi } from 'vitest'

beforeEach(() => {
  // The module keeps its store, its closers and its unread queue at top level, so each test needs
  // a fresh import.
  vi.resetModules()
  vi.useFakeTimers()
})
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

/**
 * Stubs the browser before importing, because the module is evaluated during that import. With
 * `canDraw` false, notices stay in the unread queue and their timers wait.
 */
async function loadOn(userAgent: string, canDraw = true) {
  vi.stubGlobal('navigator', { userAgent, languages: [] })
  const { Toast, PartToast, startNotices, useToastStore } = await import('./Toast')
  if (canDraw) startNotices()
  return {
    Toast,
    PartToast,
    startNotices,
    getShown: () => useToastStore.getState().notices.map(notice => notice.content),
  }
}

test('on a phone the next text replaces the last one', async () => {
  const { Toast, PartToast, getShown } = await loadOn('iPhone')
  const onClose = vi.fn()
  Toast.error('first', undefined, onClose)
  Toast.success('second')
  expect(getShown()).toEqual(['second'])
  expect(onClose).toHaveBeenCalledOnce()
  PartToast.toast('third')
  expect(getShown()).toEqual(['third'])
  vi.advanceTimersByTime(2000)
  expect(getShown()).toEqual([])
  Toast.info('fourth')
  // A phone toast lasts 4000 ms, so it still stands at 3999 and goes with the next millisecond.
  vi.advanceTimersByTime(3999)
  expect(getShown()).toEqual(['fourth'])
  vi.advanceTimersByTime(1)
  expect(getShown()).toEqual([])
})

test('on a phone a view replaces the last view', async () => {
  const { Toast, getShown } = await loadOn('iPhone')
  // Views have no text to build an id from; on a phone they share the id '1', and the second
  // closes the first.
  const [first, second] = [<b key="1">1</b>, <b key="2">2</b>]
  Toast.info(first)
  Toast.info(second)
  expect(getShown()).toEqual([second])
})

test('on a desktop notices stack, each says something else, and each can be closed', async () => {
  const { Toast, getShown } = await loadOn('Macintosh')
  Toast.info('first')
  // Saying it again closes the earlier notice and appends a new one, so this handle belongs to the
  // notice now shown.
  const handle = Toast.info('first')
  Toast.info('second')
  expect(getShown()).toEqual(['first', 'second'])
  Toast.info('second')
  expect(getShown()).toEqual(['first', 'second'])
  handle.close()
  expect(getShown()).toEqual(['second'])
  vi.advanceTimersByTime(2000)
  expect(getShown()).toEqual([])
})

test('what is said before the page can show it keeps its time until then', async () => {
  const { Toast, startNotices, getShown } = await loadOn('Macintosh', false)
  Toast.error('early')
  // Longer than the 2000 ms of a desktop notice, yet nothing runs out, since the timer begins with
  // `startNotices`.
  vi.advanceTimersByTime(5000)
  startNotices()
  vi.advanceTimersByTime(1999)
  expect(getShown()).toEqual(['early'])
  vi.advanceTimersByTime(1)
  expect(getShown()).toEqual([])
})
