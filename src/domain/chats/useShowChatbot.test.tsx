// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { useCreditsStore } from '#/account/useCreditsStore'
import { TouristLoginStatus, useUserStore } from '#/account/useUserStore'
import { UserOrigin, useUserOriginStore } from '#/analytics/visitor/useUserOriginStore'
import { brandConfig } from '#/foundation/config/brandConfig'
import { feConfig } from '#/foundation/config/feConfig'
import { platform } from '#/foundation/platform/platform'
import { renderHook } from '#/foundation/renderView.fixture'
import { CHAT_HIDDEN_FROM } from '#/foundation/storage/localKeys'
import { useShowChatbot } from './useShowChatbot'

/**
 * Both the limit in the spec and the date of the account in the setup, so the first row tests the
 * exact boundary.
 */
const SINCE = '2025-06-01 12:00:00'
const spec = feConfig.appSpec[brandConfig.productKey]

// Sets up the one situation in which the chats show: in the app, signed in with an old enough
// account, and with a plan known not to be premium. Stores and shared objects outlive a test, so
// all of this is set anew.
beforeEach(() => {
  vi.useFakeTimers({ now: new Date(2026, 0, 5, 12) })
  platform.isInApp = true
  localStorage.clear()
  spec.showChatbotSince = SINCE
  signIn(SINCE)
  useCreditsStore.setState({ isKnown: true, isPremiumVIP: false })
  useUserOriginStore.setState({ userType: UserOrigin.UNKNOWN_USER })
})
afterEach(() => vi.useRealTimers())

const signIn = (createDate: string) => useUserStore.setState({ userState: { userId: '7', createDate } })
const leaveApp = () => {
  platform.isInApp = false
}
const signOut = () =>
  useUserStore.setState({ userState: {}, touristLoginStatus: TouristLoginStatus.LoginError })
/**
 * The store merges this into its state, so the plan stays known from the setup.
 */
const becomePremium = () => useCreditsStore.setState({ isPremiumVIP: true })
/** The plan is still to load; the last time it was premium. */
const returnAsPremium = () => {
  // While the plan is unknown, the note in localStorage decides. It names user 7, the one whom
  // signIn signs in.
  useCreditsStore.setState({ isKnown: false })
  localStorage.setItem(CHAT_HIDDEN_FROM, '7')
}
/**
 * Not the same as UNKNOWN_USER from the setup, which doesn't hide the chats.
 */
const comeFromNowhere = () => useUserOriginStore.setState({ userType: UserOrigin.OTHER_USER })

test.each([
  { who: 'an account of the last day', prepare: () => {}, isShown: true },
  { who: 'an account made a second later', prepare: () => signIn('2025-06-01 12:00:01'), isShown: false },
  { who: 'a visitor of a browser', prepare: leaveApp, isShown: false },
  { who: 'nobody', prepare: signOut, isShown: false },
  { who: 'a premium member', prepare: becomePremium, isShown: false },
  { who: 'a premium member who returns', prepare: returnAsPremium, isShown: false },
  { who: 'a user of unknown origin', prepare: comeFromNowhere, isShown: false },
])('the chats show to $who: $isShown', async ({ prepare, isShown }) => {
  // Has to come before rendering, so that the hook's first reading already meets the prepared
  // state.
  prepare()
  const { read } = await renderHook(() => useShowChatbot())
  expect(read()).toBe(isShown)
})
