/*
 * Checks the shared timer manager on a fake clock: restarting a key, and removing it. Since both
 * tests use one instance, timers and listeners are taken down after each.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { timerManager } from './timerManager'

const onTimeout = vi.fn()
const onChange = vi.fn()

beforeEach(() => {
  // Must precede any startTimer, because a timer reads the clock and sets its interval when
  // constructed.
  vi.useFakeTimers()
  vi.clearAllMocks()
  timerManager.addTimeoutListener(onTimeout)
  timerManager.addChangeListener(onChange)
})
afterEach(() => {
  timerManager.clear()
  timerManager.removeTimeoutListener(onTimeout)
  timerManager.removeChangeListener(onChange)
  vi.useRealTimers()
})

test('a key has one timer and one time-out, which a new start puts off', () => {
  const timer = timerManager.startTimer('job', 1000)
  vi.advanceTimersByTime(500)
  expect(timerManager.startTimer('job', 1000)).toBe(timer)
  expect(timer.getCurrent()).toBe(500)
  expect(onChange).toHaveBeenCalledOnce()
  // Now at 1499 ms: the first time-out, due at 1000, was cancelled, and the second is due at 1500.
  vi.advanceTimersByTime(999)
  expect(onTimeout).not.toHaveBeenCalled()
  vi.advanceTimersByTime(1000)
  expect(onTimeout.mock.calls).toEqual([['job']])
})

test('a removed timer stands still and announces nothing', () => {
  const timer = timerManager.startTimer('job', 1000)
  timerManager.removeTimer('job')
  vi.advanceTimersByTime(2000)
  expect([timer.getCurrent(), timerManager.getTimer('job'), onTimeout.mock.calls]).toEqual([0, undefined, []])
})
