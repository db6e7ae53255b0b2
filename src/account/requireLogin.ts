import type { UserInfo } from '#/foundation/api/records/people'
import { whenState } from '#/foundation/state/whenState'
import { accountHooks } from './accountHooks'
import { isGuestComing } from './isGuestComing'
import type { LoginReason } from './LoginReason'
import { useCreditsStore } from './useCreditsStore'
import { useLoginPopupStore } from './useLoginPopupStore'
import { useUserStore } from './useUserStore'

/** Beyond it the login sheet is the better answer to a tap. */
const GUEST_LIMIT_MS = 5000
const RIGHTS_LIMIT_MS = 3000

type LoginAction = (user?: UserInfo) => void

let latestAction: LoginAction | undefined

/** Runs the action now for a signed-in user (guests are), else once after the sign-in it asks for. */
export function requireLogin(reason: LoginReason, action: LoginAction): void {
  latestAction = action
  if (useUserStore.getState().getIsLogin()) action()
  else if (isGuestComing(useUserStore.getState())) void runForGuest(reason, action)
  else askToSignIn(reason, action)
}

/** Guests have to sign in as well. Who has an account isn't asked only because its answer is still on the way. */
export function requireAccount(reason: LoginReason, action: LoginAction): void {
  latestAction = action
  if (isGuestComing(useUserStore.getState())) void waitForAccount(reason, action)
  else askGuest(reason, action)
}

async function waitForAccount(reason: LoginReason, action: LoginAction): Promise<void> {
  await whenState(useUserStore, state => !isGuestComing(state), GUEST_LIMIT_MS)
  if (latestAction === action) askGuest(reason, action)
}

function askGuest(reason: LoginReason, action: LoginAction): void {
  const { getIsLogin, getIsTourist } = useUserStore.getState()
  if (getIsLogin() && !getIsTourist()) action()
  else askToSignIn(reason, action)
}

/** Asks also guests to sign in, and runs the action once afterwards. */
function askToSignIn(reason: LoginReason, action: LoginAction): void {
  useLoginPopupStore.getState().onChangeSet({ onSuccess: action })
  openLoginWithReason(reason)
}

export function openLoginWithReason(reason: LoginReason): void {
  accountHooks.askToSignIn(reason)
}

async function runForGuest(reason: LoginReason, action: LoginAction): Promise<void> {
  await whenState(useUserStore, state => !isGuestComing(state), GUEST_LIMIT_MS)
  const isLogin = useUserStore.getState().getIsLogin()
  if (isLogin) await whenRightsKnown()
  // Of several taps meanwhile the last one counts.
  if (latestAction !== action) return
  if (isLogin) action()
  else askToSignIn(reason, action)
}

/** What costs credits would end at a paywall if it ran before the first answer about a new user. */
export function whenRightsKnown(): Promise<void> {
  return whenState(useCreditsStore, ({ inited }) => inited, RIGHTS_LIMIT_MS)
}
