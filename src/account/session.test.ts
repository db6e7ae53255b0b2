// @vitest-environment happy-dom

import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { renderHook } from '#/foundation/renderView.fixture'
import { type StartedPlatform, startPlatform } from '../../platform/startPlatform'
import english from '../../translations/en-US.json'

const PASSWORD = 'open-sesame'
/** The machine may be busy. */
const PATIENCE_MS = 10_000
/**
 * One server runs for all the tests, so each fault is ordered with `times: 1` and is used up by
 * the test that ordered it.
 */
let platform: StartedPlatform

/**
 * The imports wait until a test runs, when beforeAll has started the platform. Later calls get the
 * same modules, so the stores keep what the test before left in them.
 */
async function load() {
  await import('#/phone/wire')
  const { i18n } = await import('#/foundation/i18n/i18n')
  i18n.init('en-US', english)
  const { accountApi } = await import('#/foundation/api/accountApi')
  const { useUserStore } = await import('./useUserStore')
  const { useCreditsStore } = await import('./useCreditsStore')
  const { useUserBehaviorStore } = await import('./useUserBehaviorStore')
  const { refreshUserInfo } = await import('./refreshUserInfo')
  const { requireLogin } = await import('./requireLogin')
  const { completeSignIn } = await import('./signIn/completeSignIn')
  const { useLoginSessionInit } = await import('./useLoginSessionInit')
  // Leaves out completeSignIn, so an action waiting for a sign-in is neither taken nor run.
  const signIn = async (email: string) => {
    await accountApi.postLogin({ email, password: PASSWORD }, 'email')
    await refreshUserInfo()
  }
  return {
    useUserStore,
    useCreditsStore,
    useUserBehaviorStore,
    refreshUserInfo,
    requireLogin,
    completeSignIn,
    useLoginSessionInit,
    accountApi,
    signIn,
  }
}

beforeAll(async () => {
  platform = await startPlatform()
  for (const method of ['log', 'info', 'error', 'debug', 'timeEnd'] as const) {
    vi.spyOn(console, method).mockImplementation(() => {})
  }
})
afterAll(() => platform.close())
// This empties the storage only. The stores in memory stay as they are, which is why several tests
// call clearUserInfo themselves.
beforeEach(() => localStorage.clear())

test('the next user finds nothing of the one before', async () => {
  const { useCreditsStore, useUserBehaviorStore, useUserStore, useLoginSessionInit, signIn } = await load()
  await renderHook(useLoginSessionInit)

  await signIn('plus@example.com')
  // Signing in doesn't wait for the rights. Until they are here, the credits store could be empty
  // anyway, and the check for leftovers would prove nothing.
  await vi.waitFor(
    () => expect(useCreditsStore.getState()).toMatchObject({ level: 'Plus', isVIP: true }),
    PATIENCE_MS,
  )
  useUserBehaviorStore.setState({ likeTotal: 7, skipButtonClickIsRead: true })
  localStorage.setItem('LastCachedFeeds', 'with likes')
  localStorage.setItem('searchKeyword', 'a boat')
  const { taskContexts } = await import('#/analytics/context/taskContexts')
  taskContexts.note('a run', { location: 'profile' })

  const seen: object[] = []
  // Zustand calls listeners in the order in which they subscribed. This one comes after those that
  // clear the data, so it records what a view would find at each change of the user.
  const stop = useUserStore.subscribe(() => {
    const { level, countryGroupName, freeCredit } = useCreditsStore.getState()
    const { likeTotal, skipButtonClickIsRead } = useUserBehaviorStore.getState()
    const feed = localStorage.getItem('LastCachedFeeds')
    const search = localStorage.getItem('searchKeyword')
    const runs = localStorage.getItem('trackRecorder_task')
    seen.push({
      level,
      countryGroupName,
      free: freeCredit?.effective,
      likeTotal,
      skipButtonClickIsRead,
      feed,
      search,
      runs,
    })
  })
  await signIn('free@example.com')
  stop()
  // The first record counts: later ones may already hold data of the new user. likeTotal falls
  // from 7 to 0, while skipButtonClickIsRead keeps the true set above, as the reset leaves it
  // alone.
  expect(seen[0]).toEqual({
    level: undefined,
    countryGroupName: undefined,
    free: 0,
    likeTotal: 0,
    skipButtonClickIsRead: true,
    feed: null,
    search: null,
    runs: null,
  })
  await vi.waitFor(() => expect(useCreditsStore.getState().getUserPower()).toBe(24), PATIENCE_MS)
})

test('what a visitor asked for happens once, after the sign-in, with the rights of the user', async () => {
  const { useUserStore, useCreditsStore, useLoginSessionInit, requireLogin, accountApi, completeSignIn } =
    await load()
  // The user of the test before is still in the store, and for a signed-in user requireLogin would
  // run the actions at once.
  useUserStore.getState().clearUserInfo()
  await renderHook(useLoginSessionInit)
  const first = vi.fn()
  // Reads the level at the moment of the call, so the return value 'Pro' proves that the rights
  // were known before the action ran.
  const second = vi.fn(() => useCreditsStore.getState().level)
  requireLogin('like_click', first)
  // There is one place for a waiting action, onSuccess, so this one takes the place of the first.
  requireLogin('create_click', second)
  expect(second).not.toHaveBeenCalled()

  await accountApi.postLogin({ email: 'pro@example.com', password: PASSWORD }, 'email')
  const user = await completeSignIn()
  // The first call has taken the pending action, so a repeated sign-in finds nothing more to run.
  await completeSignIn()
  await vi.waitFor(() => expect(second).toHaveReturnedWith('Pro'), PATIENCE_MS)
  expect(first).not.toHaveBeenCalled()
  expect(second.mock.calls).toEqual([[user]])

  // Somebody is signed in now, so the action runs within the call itself and needs no waiting.
  requireLogin('like_click', first)
  expect(first).toHaveBeenCalledOnce()
})

test('a tap in the app waits for the guest instead of asking for a login', async () => {
  const { useUserStore, requireLogin } = await load()
  const { useLoginPopupStore } = await import('./useLoginPopupStore')
  const { TouristLoginStatus } = await import('./useUserStore')
  const { platform: device } = await import('#/foundation/platform/platform')
  const { useCreditsStore } = await import('./useCreditsStore')
  device.isInApp = true
  useUserStore.getState().clearUserInfo()
  // While this is false, runForGuest can hold an action back for up to 3 seconds after the guest
  // is known.
  useCreditsStore.setState({ inited: true })
  const [first, second, third] = [vi.fn(), vi.fn(), vi.fn()]

  requireLogin('like_click', first)
  // Both taps wait in runForGuest. When the guest arrives, latestAction is the second one, and the
  // first returns without doing anything.
  requireLogin('create_click', second)
  useUserStore.setState({ userState: { userId: '7', tourist: true } })
  await vi.waitFor(() => expect(second).toHaveBeenCalledOnce(), PATIENCE_MS)
  expect(first).not.toHaveBeenCalled()

  useUserStore.getState().clearUserInfo()
  requireLogin('create_click', third)
  // The wait ends with nobody signed in, so the action isn't run but handed to the login popup
  // store, to follow a sign-in.
  useUserStore.setState({ touristLoginStatus: TouristLoginStatus.LoginError })
  await vi.waitFor(() => expect(useLoginPopupStore.getState().onSuccess).toBe(third), PATIENCE_MS)
  expect(third).not.toHaveBeenCalled()
  // The platform object is shared with the tests that follow, which would otherwise run as if
  // inside the app.
  device.isInApp = false
})

test.each([
  ['has an account', false],
  ['is a guest', true],
])('a tap on what needs an account waits until it is known that somebody %s', async (_, tourist) => {
  const { useUserStore } = await load()
  const { TouristLoginStatus } = await import('./useUserStore')
  const { requireAccount } = await import('./requireLogin')
  const { useLoginPopupStore } = await import('./useLoginPopupStore')
  const { platform: device } = await import('#/foundation/platform/platform')
  device.isInApp = true
  useUserStore.getState().clearUserInfo()
  // The test before set LoginError in this same store; with Init a guest can be expected again.
  useUserStore.setState({ touristLoginStatus: TouristLoginStatus.Init })
  const open = vi.fn()
  requireAccount('profile_click', open)
  expect(useLoginPopupStore.getState().onSuccess).not.toBe(open)
  useUserStore.setState({ userState: { userId: '7', tourist } })
  const isAsked = () => useLoginPopupStore.getState().onSuccess === open
  // Both values are compared as a pair: a guest gives [0, true], not run but asked to sign in, and
  // an account gives [1, false], run without being asked.
  await vi.waitFor(() =>
    expect([open.mock.calls.length, isAsked()]).toEqual(tourist ? [0, true] : [1, false]),
  )
  device.isInApp = false
})

test('a late answer about the time before the sign-in changes nothing', async () => {
  const { useUserStore, refreshUserInfo, signIn, accountApi } = await load()
  // The server must forget the session too, so that the delayed request is about a time when
  // nobody was signed in.
  await accountApi.logOutRequest()
  useUserStore.getState().clearUserInfo()
  // Only the first request is held up for 400 ms. The one within signIn isn't, so the newer answer
  // arrives before the older.
  platform.platform.faults.order({ path: 'v2/accounts', waitMs: 400, times: 1 })
  const late = refreshUserInfo()
  await signIn('lite@example.com')
  // The expected user has changed since the question was asked, so refreshUserInfo drops the
  // answer and doesn't clear the user who has come since.
  expect(await late).toBeUndefined()
  expect(useUserStore.getState().userState.email).toBe('lite@example.com')
})

test('the user is known before any reply, and forgotten only when the session has ended', async () => {
  const { useUserStore, signIn, refreshUserInfo } = await load()
  await signIn('basic@example.com')
  const stored = JSON.parse(localStorage.getItem('userInfoWeb') ?? '{}')
  expect(stored.state.userState.email).toBe('basic@example.com')
  expect(JSON.stringify(localStorage)).not.toContain(PASSWORD)

  // No answer comes at all. The rejection carries no error object, and the known user stays.
  platform.platform.faults.order({ path: 'v2/accounts', isSilent: true, times: 1 })
  await expect(refreshUserInfo()).rejects.toBeUndefined()
  expect(useUserStore.getState().getIsLogin()).toBe(true)

  // A refusal with a code outside SIGNED_OUT_CODES throws before the store is touched.
  platform.platform.faults.order({ path: 'v2/accounts', code: 5, times: 1 })
  await expect(refreshUserInfo()).rejects.toThrow('Refused with 5')
  expect(useUserStore.getState().getIsLogin()).toBe(true)

  // This code is in SIGNED_OUT_CODES: the answer counts as a valid one, so nothing is thrown and
  // the user is cleared.
  platform.platform.faults.order({ path: 'v2/accounts', code: 100007, times: 1 })
  expect(await refreshUserInfo()).toBeUndefined()
  expect(useUserStore.getState().getIsLogin()).toBe(false)
})

test('who has signed in in another tab is the user here, too, before anything is spent', async () => {
  const { useUserStore, signIn, accountApi } = await load()
  // Writes what the user store would persist in another tab. Browsers send no storage event to the
  // window that wrote, so the store here still holds the old user.
  const signInElsewhere = (userId: string) =>
    localStorage.setItem('userInfoWeb', JSON.stringify({ state: { userState: { userId } }, version: 0 }))
  await signIn('plus@example.com')
  signInElsewhere('7')
  // The request itself notices the different user in storage: it is rejected, and the store takes
  // over user 7.
  await expect(accountApi.countBehavior([])).rejects.toThrow('Another user')
  expect(useUserStore.getState().userState).toEqual({ userId: '7' })
  // Only the storage was changed, so the server's session still belongs to the first user.
  expect((await accountApi.getUserInfoV()).data.email).toBe('plus@example.com')

  signInElsewhere('8')
  // Sent by hand in place of the browser. This time the store follows without any request.
  window.dispatchEvent(new StorageEvent('storage', { key: 'userInfoWeb' }))
  expect(useUserStore.getState().getUserId()).toBe('8')
})

test('a balance that could not be read is asked for again, and a late answer undoes no booking', async () => {
  const { useCreditsStore, signIn } = await load()
  const { emptyBucket } = await import('./model/billing')
  const { hasCredits } = await import('./hasCredits')
  await signIn('free@example.com')
  const { reset, fetchProperty, getUserPower, setCredit } = useCreditsStore.getState()
  reset()
  platform.platform.faults.order({ path: 'user-property', status: 500, times: 1 })
  // Not awaited, to look at the state between the failed attempt and the repeated one: inited is
  // already true, isKnown still false.
  const done = fetchProperty()
  await vi.waitFor(() => expect(useCreditsStore.getState().inited).toBe(true), PATIENCE_MS)
  expect(useCreditsStore.getState().isKnown).toBe(false)
  // An unknown balance doesn't count as an empty one, so the user isn't stopped.
  expect(hasCredits('generate', 5)).toBe(true)
  await done
  expect(getUserPower()).toBe(24)

  platform.platform.faults.order({ path: 'user-property', waitMs: 300, times: 1 })
  const late = fetchProperty()
  // Booked while the answer is on its way: the server still says 24, and 23 has to remain once
  // that answer is in.
  setCredit([{ ...emptyBucket('free'), effective: 23 }])
  await late
  expect(getUserPower()).toBe(23)
})
