// @vitest-environment happy-dom
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest'

/** Opens the page in the host app, whose bridge answers as given; without an answer it stays silent. */
async function openPage({ isInApp = true, hostId }: { isInApp?: boolean; hostId?: string } = {}) {
  // DeviceIdManager keeps the known id in module variables. Resetting the modules makes each call
  // act like a page reload: that memory is gone, while localStorage stays.
  vi.resetModules()
  // The bridge below exists in both cases, so only the user agent tells the app from a browser.
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue(`Android Mobile${isInApp ? ' orvo.art.app' : ''}`)
  // Answers inside the call itself. An empty string is still an answer; only a missing `hostId`
  // means silence.
  const getDeviceId = vi.fn(() => hostId !== undefined && window.setDeviceId?.(hostId))
  window.AndroidInterface = { getDeviceId }
  const { DeviceIdManager } = await import('./DeviceIdManager')
  return { DeviceIdManager, getDeviceId }
}

// The first load takes longer than a test may.
beforeAll(async () => void (await openPage()))
beforeEach(() => localStorage.clear())
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
  delete window.AndroidInterface
})

test('a browser has no device id, whatever is stored', async () => {
  localStorage.setItem('device_id', 'd1')
  const { DeviceIdManager } = await openPage({ isInApp: false })
  expect([DeviceIdManager.isAvailable, DeviceIdManager.deviceId]).toEqual([false, ''])
})

test('the host is asked once; an empty answer means that there is none', async () => {
  const first = await openPage({ hostId: 'd1' })
  expect(first.DeviceIdManager.isAvailable).toBe(true)
  expect(await first.DeviceIdManager.asyncCheckAvailability()).toEqual({ isAvailable: true, deviceId: 'd1' })

  // The first page stored 'd1', so this one finds it in localStorage and never gets as far as the
  // host's 'd2'.
  const second = await openPage({ hostId: 'd2' })
  expect(await second.DeviceIdManager.asyncCheckAvailability()).toEqual({ isAvailable: true, deviceId: 'd1' })
  expect(second.getDeviceId).not.toHaveBeenCalled()

  localStorage.clear()
  const { DeviceIdManager } = await openPage({ hostId: '' })
  await DeviceIdManager.asyncCheckAvailability()
  expect(DeviceIdManager.isAvailable).toBe(false)
})

test('a silent host ends the wait but not the chance: a late id still counts', async () => {
  const { DeviceIdManager } = await openPage()
  // Must come before the call below, or its ten-second limit would run on the real clock.
  vi.useFakeTimers()
  const answer = DeviceIdManager.asyncCheckAvailability()
  await vi.advanceTimersByTimeAsync(10_000)
  expect(await answer).toEqual({ isAvailable: false, deviceId: '' })
  // Running out of time returns a negative answer without remembering it, so the stored state
  // still counts as available.
  expect(DeviceIdManager.isAvailable).toBe(true)
  // The handler of the expired wait is still installed and saves the id, although its promise has
  // long been settled.
  window.setDeviceId?.('late')
  expect(DeviceIdManager.deviceId).toBe('late')
})
