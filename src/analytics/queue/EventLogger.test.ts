// @vitest-environment happy-dom

import { afterAll, afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { type StartedPlatform, startPlatform } from '../../../platform/startPlatform'

/**
 * Shared by all tests; its list of events is what the warehouse has received.
 */
let platform: StartedPlatform

/** As after a reload: all that is kept is what was stored. */
async function openPage() {
  // Fresh modules get an empty memory and read the queue from localStorage again. Listeners of
  // earlier pages stay on the window.
  vi.resetModules()
  const { EventLogger } = await import('./EventLogger')
  const { tracker } = await import('#/analytics/tracker')
  const { loggingEvent } = await import('#/analytics/loggingEvent')
  const click = (...tabs: string[]) => {
    for (const current_tab of tabs) tracker.action.tabbar_click({ current_tab })
  }
  return { EventLogger, tracker, loggingEvent, click }
}

/**
 * Clicks are told apart by their tab; events without one show their action.
 */
const arrived = () =>
  platform.platform.world.events.map(({ action, properties }) => properties.current_tab ?? action)
const later = (milliseconds: number) => vi.setSystemTime(Date.now() + milliseconds)

beforeAll(async () => {
  platform = await startPlatform()
  vi.spyOn(console, 'error').mockImplementation(() => {})
  await openPage()
})
afterAll(async () => {
  // The last events are stored a moment after they came.
  await new Promise(resolve => setTimeout(resolve, 150))
  await platform.close()
})
beforeEach(() => {
  // The periodic check must not send by itself, and the clock moves only through later().
  // setTimeout stays real, so delayed saving and polling still work.
  vi.useFakeTimers({ toFake: ['setInterval', 'Date'] })
  localStorage.clear()
  // Empties the array in place, since the platform goes on filling the same one.
  platform.platform.world.events.length = 0
  platform.platform.faults.clear()
})
afterEach(() => {
  vi.restoreAllMocks()
  vi.useRealTimers()
})

test('few events wait for five seconds, many or urgent ones do not', async () => {
  const { EventLogger, tracker, click } = await openPage()
  click('1', '2', '3', '4')
  await EventLogger.checkAndSend()
  expect(arrived()).toEqual([])

  click('5')
  await EventLogger.checkAndSend()
  expect(arrived()).toEqual(['1', '2', '3', '4', '5'])

  click('6')
  // The clock stands still otherwise, so this is exactly the five seconds at which a single event
  // becomes due.
  later(5000)
  await EventLogger.checkAndSend()
  expect(arrived()).toHaveLength(6)

  // One event with no time passed: only its urgent action makes it due.
  tracker.action.is_read({ scene: 'guide' })
  await EventLogger.checkAndSend()
  expect(arrived()).toEqual(['1', '2', '3', '4', '5', '6', 'is_read'])
})

test('a warehouse that is down loses nothing, changes no order and gets nothing twice', async () => {
  // One refusal meets userpath, which travels alone, and the other meets the batch.
  platform.platform.faults.order({ path: '/warehouse', times: 2, status: 503 })
  const { EventLogger, loggingEvent, click } = await openPage()
  await loggingEvent('userpath', { isnew: true })
  // Gives userpath an earlier time than the clicks, as returned records are sorted by time.
  later(1)
  click('1', '2', '3', '4', '5')
  await EventLogger.checkAndSend()
  click('6')
  // userpath is posted without being awaited, so its return to the queue has to be polled for.
  await expect.poll(() => EventLogger.getEventQueue()).toHaveLength(7)
  expect(arrived()).toEqual([])

  await EventLogger.checkAndSend()
  expect(arrived()).toEqual(['userpath', '1', '2', '3', '4', '5', '6'])
})

test('a page that is left during an upload sends the rest, and after a reload nothing is missing or doubled', async () => {
  const beacon = vi.spyOn(navigator, 'sendBeacon').mockReturnValue(true)
  // Taken before the spy is set, or the mock would call itself.
  const fetchNow = globalThis.fetch
  let endUpload = () => {}
  const uploadEnds = new Promise<void>(resolve => {
    endUpload = resolve
  })
  // Holds each request back until endUpload is called, so the batch stays under way meanwhile.
  vi.spyOn(globalThis, 'fetch').mockImplementation((...request) =>
    uploadEnds.then(() => fetchNow(...request)),
  )
  const first = await openPage()
  first.click('1', '2', '3', '4', '5')
  const upload = first.EventLogger.checkAndSend()
  first.click('6')
  window.dispatchEvent(new Event('pagehide'))
  // The five under way and the one waiting. The beacon is mocked, so none of them arrives by it.
  expect(JSON.parse(String(beacon.mock.lastCall?.[1]))).toHaveLength(6)

  const second = await openPage()
  expect(second.EventLogger.getEventQueue()).toHaveLength(6)
  endUpload()
  await upload
  // Sends all six again, though five have arrived by now; the warehouse keeps one of each.
  await second.EventLogger.checkAndSend()
  expect(arrived()).toEqual(['1', '2', '3', '4', '5', '6'])
})

test('a full storage neither stops the page nor its events', async () => {
  const { EventLogger, click } = await openPage()
  // Every write fails, so the events can only come from the queue in memory.
  vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new DOMException('full', 'QuotaExceededError')
  })
  click('1', '2', '3', '4', '5')
  await EventLogger.checkAndSend()
  expect(arrived()).toEqual(['1', '2', '3', '4', '5'])
})

test('only the newest thousand wait', async () => {
  const { EventLogger, click } = await openPage()
  // Tabs 0 to 1002 are three too many: 0, 1 and 2 fall out and 3 becomes the oldest.
  click(...Array.from({ length: 1003 }, (_, index) => `${index}`))
  const queue = EventLogger.getEventQueue()
  expect([queue.length, queue[0].properties.current_tab]).toEqual([1000, '3'])
})
