import { useUserStore } from '#/account/useUserStore'
import { accountApi } from '#/foundation/api/accountApi'
import { authEvents } from '#/foundation/events/authEvents'
import { i18n } from '#/foundation/i18n/i18n'
import { errorText, SIGNED_OUT_CODES } from '#/foundation/net/errorText'
import { Toast } from '#/foundation/util/Toast'

/**
 * Ends the session and says so. If the server can't, the user stays signed in: a reload would bring them back. `leave`
 * closes what belongs to the account; after it the page loads anew.
 */
export async function logOut(leave?: () => void | Promise<void>): Promise<void> {
  try {
    const reply = await accountApi.logOutRequest()
    // A session that is over already is what the user wants.
    if (reply.code !== 0 && !SIGNED_OUT_CODES.includes(reply.code)) throw reply
    authEvents.emit('loggedOut', { tabIndex: 0 })
    await leave?.()
    useUserStore.getState().clearUserInfo()
    Toast.success(i18n.get('Login_LogOutSucceed_Toast'))
  } catch (error) {
    Toast.error(errorText(error))
  }
}
