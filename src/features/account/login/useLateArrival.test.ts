// @vitest-environment happy-dom
import { act, createElement } from 'react'
import { createRoot } from 'react-dom/client'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { useCreditsStore } from '#/account/useCreditsStore'
import { useLoginPopupStore } from '#/account/useLoginPopupStore'
import { useUserStore } from '#/account/useUserStore'
import { PopupId } from '#/foundation/popupIds'
import '#/phone/wire'
import { clearStack, isPopupOpen, openStack } from '#/navigation/popupStack'
import { useLateArrival } from './useLateArrival'

function Sheet({ reason }: { reason: 'like_click' | 'profile_click' }) {
  useLateArrival(reason)
  return null
}

beforeEach(() => {
  Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: true })
  vi.useFakeTimers()
  useCreditsStore.setState({ inited: true })
})
afterEach(() => vi.useRealTimers())

test.each([
  ['like_click', [], true],
  ['like_click', [PopupId.EmailAndPhoneLoginPopup], false],
  ['profile_click', [], false],
] as const)(
  'a guest who comes late to a sheet opened by %s, under %j, ends it: %s',
  async (reason, above, ends) => {
    useUserStore.getState().clearUserInfo()
    openStack(PopupId.LoginPopup)
    for (const id of above) openStack(id)
    await vi.advanceTimersByTimeAsync(1)
    const action = vi.fn()
    useLoginPopupStore.getState().onChangeSet({ onSuccess: action })
    const root = createRoot(document.createElement('div'))
    await act(async () => root.render(createElement(Sheet, { reason })))

    useUserStore.setState({ userState: { userId: '7', tourist: true } })
    await vi.advanceTimersByTimeAsync(1)
    expect([isPopupOpen(PopupId.LoginPopup), action.mock.calls.length]).toEqual(ends ? [false, 1] : [true, 0])

    await act(async () => root.unmount())
    clearStack()
  },
)
