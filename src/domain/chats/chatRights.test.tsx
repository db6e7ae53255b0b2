// @vitest-environment happy-dom
import { act } from 'react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { useCreditsStore } from '#/account/useCreditsStore'
import { TouristLoginStatus, useUserStore } from '#/account/useUserStore'
import { UserOrigin, useUserOriginStore } from '#/analytics/visitor/useUserOriginStore'
import { brandConfig } from '#/foundation/config/brandConfig'
import { feConfig } from '#/foundation/config/feConfig'
import { platform } from '#/foundation/platform/platform'
import { renderHook } from '#/foundation/renderView.fixture'
import { CHAT_HIDDEN_FROM } from '#/foundation/storage/localKeys'
import { useChatGuide } from './guide/useChatGuide'
import { useChatGuideStore } from './guide/useChatGuideStore'
import { useShowChatbot } from './useShowChatbot'

/**
 * The limit is inclusive: an account made in this very second still sees the chats, one made a
 * second later doesn't.
 */
const SINCE = '2025-06-01 12:00:00'
const spec = feConfig.appSpec[brandConfig.productKey]

beforeEach(() => {
  // The clock stands at noon on 5 January, as months count from 0. Days are compared as dates, and
  // the timers of the invitation run only when a test moves them.
  vi.useFakeTimers({ now: new Date(2026, 0, 5, 12) })
  // The platform and the app spec are shared objects that tests change in place, so each test has
  // to set them again.
  platform.isInApp = true
  localStorage.clear()
  spec.showChatbotSince = SINCE
  signIn(SINCE)
  useCreditsStore.setState({ isKnown: true, isPremiumVIP: false })
  useUserOriginStore.setState({ userType: UserOrigin.UNKNOWN_USER })
})
afterEach(() => vi.useRealTimers())

/**
 * Advancing within act lets React apply the state that the timers set before the test reads the
 * hook.
 */
const pass = (ms: number) => act(async () => void (await vi.advanceTimersByTimeAsync(ms)))

const signIn = (createDate: string) => useUserStore.setState({ userState: { userId: '7', createDate } })
const leaveApp = () => {
  platform.isInApp = false
}
const signOut = () =>
  useUserStore.setState({ userState: {}, touristLoginStatus: TouristLoginStatus.LoginError })
const becomePremium = () => useCreditsStore.setState({ isPremiumVIP: true })
/** The plan is still to load; the last time it was premium. */
const returnAsPremium = () => {
  // The stored "7" is the user id that signIn gives, so the note is about the user who is signed
  // in.
  useCreditsStore.setState({ isKnown: false })
  localStorage.setItem(CHAT_HIDDEN_FROM, '7')
}
/**
 * The setup uses UNKNOWN_USER, with which the chats do show. OTHER_USER is the origin that hides
 * them.
 */
const comeFromNowhere = () => useUserOriginStore.setState({ userType: UserOrigin.OTHER_USER })

// Each row departs from a setup in which the chats show, so a false is due to what that row
// prepares.
test.each([
  { who: 'an account of the last day', prepare: () => {}, isShown: true },
  { who: 'an account made a second later', prepare: () => signIn('2025-06-01 12:00:01'), isShown: false },
  { who: 'a visitor of a browser', prepare: leaveApp, isShown: false },
  { who: 'nobody', prepare: signOut, isShown: false },
  { who: 'a premium member', prepare: becomePremium, isShown: false },
  { who: 'a premium member who returns', prepare: returnAsPremium, isShown: false },
  { who: 'a user of unknown origin', prepare: comeFromNowhere, isShown: false },
])('the chats show to $who: $isShown', async ({ prepare, isShown }) => {
  prepare()
  const { read } = await renderHook(() => useShowChatbot())
  expect(read()).toBe(isShown)
})

test('nobody is invited to the same character twice a day, nor more than three times', async () => {
  // Without a chatbotId the kind is "guide", and as it is neither saved nor a recall, only the
  // wait of 10 seconds makes it due.
  const result = { id: '1', isSaved: false, conversation: { personaId: 'p1' } }
  const { read } = await renderHook(() => useChatGuide(result))
  expect(read()).toBeUndefined()
  await pass(10_000)
  expect(read()).toBe('guide')
  const { noteGuide, resetIfNewDay } = useChatGuideStore.getState()
  // One invitation is below the daily limit of three; it disappears because this character was
  // already noted today.
  act(() => noteGuide('p1'))
  expect(read()).toBeUndefined()
  // These make four invitations in all, but the count stops at 3.
  for (const persona of ['p2', 'p3', 'p4']) act(() => noteGuide(persona))
  expect(useChatGuideStore.getState().guidePopupInfo?.count).toBe(3)

  // Setting the clock changes the day without running timers. The notes of the day before then no
  // longer match today and are dropped.
  vi.setSystemTime(new Date(2026, 0, 6, 12))
  act(() => resetIfNewDay())
  expect(useChatGuideStore.getState()).toMatchObject({ guidePopupInfo: undefined, guidedPersonaMap: {} })
})

test('who has begun a talk is called back at once, but not on the day of the last visit', async () => {
  const conversation = { personaId: 'p9', chatbotId: 'c1', conversationId: 't1', isRecall: true }
  const { read } = await renderHook(() => useChatGuide({ id: '1', isSaved: false, conversation }))
  // No time has to pass: isRecall makes the invitation due in the first effect. The visit noted
  // next takes the kind away for today.
  expect(read()).toBe('recall')
  act(() => useChatGuideStore.getState().noteVisit('t1'))
  expect(read()).toBeUndefined()
})
