import { accountApi } from '#/foundation/api/accountApi'
import { authEvents } from '#/foundation/events/authEvents'
import { LOGOUT_CODE, NOT_SIGNED_IN_CODE } from '#/foundation/net/errorCodeTable'
import { PopupId } from '#/foundation/popupIds'
import { popupStackRef } from '#/foundation/popupStackRef'
import { useUserStore } from './useUserStore'

/** The session is over already: that is what the user wants. */
const SIGNED_OUT_CODES = [NOT_SIGNED_IN_CODE, LOGOUT_CODE]

/** Ends the session. Rejects when the server can't, and the user stays signed in: a reload would bring them back. */
export async function logOut(): Promise<void> {
  const reply = await accountApi.logOutRequest()
  if (reply.code !== 0 && !SIGNED_OUT_CODES.includes(reply.code)) throw reply
  authEvents.emit('loggedOut', { tabIndex: 0 })
  // First the settings, then the user: without a user the page loads anew, and a step back would stop that.
  popupStackRef.close(PopupId.PersonalSettingPopup)
  useUserStore.getState().clearUserInfo()
}
