// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { useCreditsStore } from '#/account/useCreditsStore'
import { useLoginPopupStore } from '#/account/useLoginPopupStore'
import { useUserStore } from '#/account/useUserStore'
import { PopupId } from '#/foundation/popupIds'
import { renderHook } from '#/foundation/renderView.fixture'
import '#/phone/wire'
import { clearStack, isPopupOpen, openStack } from '#/navigation/popupStack'
import { useLateArrival } from './useLateArrival'

beforeEach(() => {
  // The test moves the clock itself, which lets pending timers and promises finish before it looks
  // at the stack.
  vi.useFakeTimers()
  useCreditsStore.setState({ inited: true })
})
afterEach(() => vi.useRealTimers())

// Each row gives the reason, the popups above the sheet and whether the sheet ends. With
// `like_click` and nothing above, the sheet closes and the pending action runs once: [false, 1].
// An open e-mail screen, or `profile_click` for a guest, leaves it open with the action not run:
// [true, 0].
test.each([
  ['like_click', [], true],
  ['like_click', [PopupId.EmailAndPhoneLoginPopup], false],
  ['profile_click', [], false],
] as const)(
  'a guest who comes late to a sheet opened by %s, under %j, ends it: %s',
  async (reason, above, ends) => {
    // There must be no user at first, because `useLateArrival` ignores a change that had a
    // previous id.
    useUserStore.getState().clearUserInfo()
    openStack(PopupId.LoginPopup)
    for (const id of above) openStack(id)
    await vi.advanceTimersByTimeAsync(1)
    const action = vi.fn()
    useLoginPopupStore.getState().onChangeSet({ onSuccess: action })
    await renderHook(() => useLateArrival(reason))

    useUserStore.setState({ userState: { userId: '7', tourist: true } })
    await vi.advanceTimersByTimeAsync(1)
    expect([isPopupOpen(PopupId.LoginPopup), action.mock.calls.length]).toEqual(ends ? [false, 1] : [true, 0])

    clearStack()
  },
)
