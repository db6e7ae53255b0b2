// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { useCreditsStore } from '#/account/useCreditsStore'
import type { Level } from '#/foundation/api/records/plans'
import { contentEvents } from '#/foundation/events/contentEvents'
import { i18n } from '#/foundation/i18n/i18n'
import { clearStack, usePopupStackStore } from '#/navigation/popupStack'
import '#/phone/wire'
import english from '../../../../translations/en-US.json'
import { offerPrivateApps } from './privateApps'

// The scenario counts on fake time: every wait below moves the clock by 500 ms instead of really
// waiting.
beforeEach(() => {
  vi.useFakeTimers()
  i18n.init('en-US', english)
})
afterEach(() => void vi.useRealTimers())

test('only a plan that brings private apps lets the choice stand; after another purchase the plans are there again', async () => {
  const goOn = vi.fn()
  // Plays one purchase and returns how often `goOn` has run so far, so the counts add up. It first
  // demands that exactly one popup is open.
  const buy = async (level?: Level) => {
    await vi.advanceTimersByTimeAsync(500)
    expect(usePopupStackStore.getState().stack).toHaveLength(1)
    clearStack()
    // The plan must be in the store before the event goes out, because `mayKeepPrivate` reads the
    // store only when the purchase is heard.
    useCreditsStore.setState({ level, isVIP: level !== undefined })
    contentEvents.emit('purchased')
    return goOn.mock.calls.length
  }
  offerPrivateApps(goOn)
  expect([await buy(), await buy('Basic'), await buy('Standard')]).toEqual([0, 0, 1])
  // Once the right is there, no further offer may follow.
  await vi.advanceTimersByTimeAsync(500)
  expect(usePopupStackStore.getState().stack).toEqual([])
})
