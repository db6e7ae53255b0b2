// @vitest-environment happy-dom
import { act } from 'react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { i18n } from '#/foundation/i18n/i18n'
import { renderView } from '#/foundation/renderView.fixture'
import english from '../../../../translations/en-US.json'
import { CreatorEventCountdown } from './CreatorEventCountdown'
import { useCreatorActivityStore } from './useCreatorActivityStore'

/**
 * Taken from the translations themselves, so a reworded text does not break the tests.
 */
const { Creator_Event_Judging: JUDGING, Creator_Event_Announced: ANNOUNCED } = english

i18n.init('en-US', english)
beforeEach(() => {
  // Fakes Date along with the timers, which setSystemTime needs.
  vi.useFakeTimers()
  vi.spyOn(console, 'log').mockImplementation(() => {})
  // The store outlives each test. Dates this far off clear both ended flags again, whatever the
  // last test or today's date has made of them.
  useCreatorActivityStore.getState().setActivityEndDate('2999-01-01')
  useCreatorActivityStore.getState().setPublicEndDate('2999-01-01')
})
afterEach(() => vi.useRealTimers())

async function showAt(time: Date) {
  vi.setSystemTime(time)
  const { host } = await renderView(<CreatorEventCountdown />)
  // The hook is on window only while a countdown is mounted, so the date can be set only after
  // rendering.
  await act(async () => window.CREATOR_BANNER_CONFIG?.setCreatorBannerDate('2030-05-10'))
  return host
}

// From 22:55 on the 7th, two days reach 22:55 on the 9th, and 1 h 5 min remain until midnight.
// With 30 seconds left all three numbers are 0, so judging shows a little before the end.
test.each([
  { at: new Date(2030, 4, 7, 22, 55), says: '2d01h05min' },
  { at: new Date(2030, 4, 9, 23, 58, 30), says: '0d00h01min' },
  { at: new Date(2030, 4, 9, 23, 59, 30), says: JUDGING },
  { at: new Date(2030, 4, 11), says: JUDGING },
])('at $at it says $says', async ({ at, says }) => {
  expect((await showAt(at)).textContent).toBe(says)
})

test('time passes, the results come, and then all of it is over', async () => {
  // 61 seconds are left, which still shows one minute; two seconds later 59 are left, which shows
  // none.
  const host = await showAt(new Date(2030, 4, 9, 23, 58, 59))
  await act(async () => vi.advanceTimersByTime(2000))
  expect(host.textContent).toBe(JUDGING)
  await act(async () => useCreatorActivityStore.getState().setPublicEndDate('2030-05-09'))
  expect(host.textContent).toBe(ANNOUNCED)
  await act(async () => useCreatorActivityStore.getState().setActivityEndDate('2030-05-09'))
  expect(host.textContent).toBe('')
  // What is no date has not come.
  await act(async () => useCreatorActivityStore.getState().setActivityEndDate('soon'))
  // Date.parse gives NaN, which is not <= now, so the ended flag is cleared and the text returns.
  expect(host.textContent).toBe(ANNOUNCED)
})
