import { useUserStore } from '#/account/useUserStore'
import { UserOrigin, useUserOriginStore } from '#/analytics/visitor/useUserOriginStore'
import { settings } from '#/foundation/config/settings'
import { authEvents } from '#/foundation/events/authEvents'
import { i18n } from '#/foundation/i18n/i18n'
import { hostBridge } from '#/foundation/platform/hostBridge'
import { platform } from '#/foundation/platform/platform'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { sayAfterLoad } from '#/foundation/util/noticeAfterLoad'
import { forEachUser, type Undo } from './runSteps'

const SIGNED_OUT_AT = 'signedOutAt'
/** A server that signs everybody out at once must not keep the page loading for ever. */
const CALM_MS = 10_000

function isSignedOutAgain(): boolean {
  const isRepeated = Date.now() - Number(sessionStorage.getItem(SIGNED_OUT_AT)) < CALM_MS
  sessionStorage.setItem(SIGNED_OUT_AT, String(Date.now()))
  return isRepeated
}

let hasLoggedOut = false
authEvents.on('loggedOut', () => {
  hasLoggedOut = true
})

/**
 * Loads another page for another account, and for nobody. The first sign-in changes nothing. Whose session has ended by
 * itself is told so there.
 */
export function followAccount(load: (userId: string, hasLoggedOut: boolean) => void): Undo {
  let known = useUserStore.getState().getUserId()
  return useUserStore.subscribe((state, { userState: before }) => {
    const userId = state.getUserId()
    if (userId === known) return
    const previous = known
    known = userId
    if (!previous || (!userId && isSignedOutAgain())) return
    if (!userId && !hasLoggedOut && !before.tourist)
      sayAfterLoad(i18n.get('Login_Session_Ended_Toast'), 'info')
    load(userId, hasLoggedOut)
  })
}

/** One account, such as that of a store's reviewers, counts as of unknown origin wherever it signs in. */
export const restrictOtherUser = (): Undo =>
  forEachUser(userId => {
    if (userId === settings.otherUserId) useUserOriginStore.getState().setUserType(UserOrigin.OTHER_USER)
  })

/** Keeps the Android app informed of who is signed in. */
export function tellHostUser(): Undo | undefined {
  if (!platform.isInApp) return undefined
  const tell = (userId: string) => {
    hostBridge.serUniqueId?.(localStorage.getItem(STORAGE_KEYS.UNIQUE_ID) ?? '')
    hostBridge.setUserId?.(userId)
  }
  let known = useUserStore.getState().getUserId()
  tell(known)
  return useUserStore.subscribe(state => {
    const userId = state.getUserId()
    if (userId === known) return
    known = userId
    tell(userId)
  })
}
