import { accountApi } from '#/foundation/api/accountApi'
import { authEvents } from '#/foundation/events/authEvents'
import { useUserStore } from './useUserStore'

/** Ends the session. Rejects on a lost connection, and the user stays signed in. */
export async function logOut(): Promise<void> {
  await accountApi.logOutRequest()
  authEvents.emitLogout({ tabIndex: 0 })
  useUserStore.getState().clearUserInfo()
}
