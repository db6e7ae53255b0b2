import { accountApi } from '#/foundation/api/accountApi'
import { authEvents } from '#/foundation/events/authEvents'
import { PopupId } from '#/foundation/popupIds'
import { popupStackRef } from '#/foundation/popupStackRef'
import { useUserStore } from './useUserStore'

/** Ends the session. Rejects on a lost connection, and the user stays signed in. */
export async function logOut(): Promise<void> {
  await accountApi.logOutRequest()
  authEvents.emitLogout({ tabIndex: 0 })
  // First the settings, then the user: without a user the page loads anew, and a step back would stop that.
  popupStackRef.store.getState().popStack(PopupId.PersonalSettingPopup)
  useUserStore.getState().clearUserInfo()
}
