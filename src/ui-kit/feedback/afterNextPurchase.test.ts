/*
 * Checks when an action that waits for a purchase still runs. Each case registers an action, plays
 * popup, payment and clock steps in order, then announces a purchase and counts the calls.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { contentEvents } from '#/foundation/events/contentEvents'
import { PopupId } from '#/foundation/popupIds'
import { afterNextPurchase } from './afterNextPurchase'

// Has to come before `afterNextPurchase`, which starts a timer as soon as it is called.
beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

// Each call forgets the one before, and the first purchase ends the last one's wait.
test('only who asked last goes on after a purchase, and once', () => {
  const actions = [vi.fn(), vi.fn(), vi.fn()]
  for (const action of actions) afterNextPurchase(action)
  contentEvents.emit('purchased')
  contentEvents.emit('purchased')
  expect(actions.map(action => action.mock.calls.length)).toEqual([0, 0, 1])
})

/**
 * Returns a step instead of emitting, as the table is built before any test runs. Opening and
 * closing share a key, by which a closed paywall is recognised.
 */
const open = (type: PopupId) => () => contentEvents.emit('popupOpened', { type, key: String(type) })
const close = (type: PopupId) => () => contentEvents.emit('popupClosed', { type, key: String(type) })
const wait = (ms: number) => () => void vi.advanceTimersByTime(ms)
const { AppCreditPackPopup: large, AppLittleCreditPackPopup: small, PostDetail } = PopupId
const startPaying = () => contentEvents.emit('paymentStarted')
const endPaying = () => contentEvents.emit('paymentEnded')

// 1100 ms outlasts the 1000 ms of patience after closing, 300 ms doesn't, and 10,000 ms uses up
// the time for a paywall to open.
test.each<[string, boolean, (() => void)[]]>([
  ['left unpaid', false, [open(large), close(large), wait(1100)]],
  ['declined for a smaller offer', true, [open(large), close(large), wait(300), open(small), wait(5000)]],
  ['left for something else', false, [open(large), close(large), open(PostDetail), wait(1100)]],
  ['opened late, after a notice alone', false, [wait(10_000), open(large)]],
  ['opened from another screen, after a notice alone', false, [open(PostDetail), open(large)]],
  ['left while the store was at work', true, [open(small), startPaying, close(small), wait(5000)]],
  ['left, and the store refused', false, [open(small), startPaying, close(small), endPaying, wait(1100)]],
])('a paywall that was %s: the action goes on: %s', (_what, isExpected, steps) => {
  const action = vi.fn()
  afterNextPurchase(action)
  for (const step of steps) step()
  contentEvents.emit('purchased')
  expect(action).toHaveBeenCalledTimes(isExpected ? 1 : 0)
})
