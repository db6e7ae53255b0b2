// @vitest-environment happy-dom
import { beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { useUserStore } from '#/account/useUserStore'
import { settings } from '#/foundation/config/settings'
import { PopupId } from '#/foundation/popupIds'
import { encryptedLocalStorage } from '#/foundation/storage/EncryptedStorage'
import { enterHomePages } from '#/navigation/homePages'
import { clearStack, usePopupStackStore } from '#/navigation/popupStack'
import { tryOpenFiveStarRating } from './fiveStarRating'

const LAST_SHOWN = 'lastShowFiveRateGuideTime'
/**
 * Months count from zero, so this is 5 January 2026, a Monday, at local midnight, the value that
 * the weekly rows store as last shown.
 */
const monday = new Date(2026, 0, 5).getTime()

beforeAll(async () => {
  await import('#/phone/wire')
  enterHomePages()
  vi.useFakeTimers()
})
beforeEach(() => {
  clearStack()
  localStorage.clear()
  localStorage.setItem('user_country', 'IN')
  settings.playStoreUrl = 'https://store.example/details?id=app'
  // This date lies after the 9 June 2025 limit, so together with the country and the store address
  // each case starts out eligible.
  useUserStore.setState(({ userState }) => ({
    userState: { ...userState, createDate: '2025-12-01 08:00:00' },
  }))
})

const openedOn = (day: Date) => {
  // The clock is set before the call because `isDue` reads the present day.
  vi.setSystemTime(day)
  tryOpenFiveStarRating()
  // The popup opens from a callback that waits for a free screen, so time has to pass before the
  // stack is read.
  vi.advanceTimersByTime(2000)
  return usePopupStackStore.getState().stack.map(({ id }) => id)
}

// Whole days count: Sunday 23:00 falls back to midnight, 6 days after Monday, too soon; 00:01 on
// the 12th gives 7 and is due. The huge stamp lies beyond 2036, so the difference is negative.
test.each<[what: string, lastShown: string | undefined, day: Date, isOpened: boolean]>([
  ['never seen', undefined, new Date(2026, 0, 6, 9), true],
  ['dismissed on Monday, on Sunday', String(monday), new Date(2026, 0, 11, 23), false],
  ['dismissed on Monday, a week later', String(monday), new Date(2026, 0, 12, 0, 1), true],
  ['went to the store', '9999999999999', new Date(2036, 0, 1), false],
])('the invitation to the store: %s', (_, lastShown, day, isOpened) => {
  if (lastShown) encryptedLocalStorage.setItem(LAST_SHOWN, lastShown)
  expect(openedOn(day)).toEqual(isOpened ? [PopupId.FiveRatingGuidePopup] : [])
})

test.each<[what: string, change: () => void]>([
  [
    'an older account',
    () =>
      useUserStore.setState(({ userState }) => ({
        userState: { ...userState, createDate: '2025-06-01 08:00:00' },
      })),
  ],
  ['another country', () => localStorage.setItem('user_country', 'DE')],
  ['no page in the store', () => Object.assign(settings, { playStoreUrl: '' })],
])('%s gets none', (_, change) => {
  // Runs after `beforeEach` and spoils one condition, on a day when the first table expects the
  // popup.
  change()
  expect(openedOn(new Date(2026, 0, 6, 9))).toEqual([])
})
