import type { UserInfo } from '#/foundation/api/records'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { popupStackRef } from '#/foundation/popupStackRef'
import { removeInvitationParam } from '#/foundation/util/removeInvitationParam'
import { Toast } from '#/foundation/util/Toast'
import { refreshUserInfo } from '../refreshUserInfo'
import { useLoginPopupStore } from '../useLoginPopupStore'

const WELCOME_MS = 800

/**
 * What every way of signing in ends with, once the server has agreed: loads the user, greets them, closes the
 * sign-in screens and carries out the action that had asked for the login. Answers nothing when the user could
 * not be loaded; the screens then stay, to try again.
 */
export async function completeSignIn(welcome: string): Promise<UserInfo | undefined> {
  removeInvitationParam()
  const user = await refreshUserInfo()
  if (!user) {
    Toast.error(i18n.get('Common_Try_Later_Toast'))
    return undefined
  }
  Toast.success(welcome, WELCOME_MS)
  const runPendingAction = useLoginPopupStore.getState().takePendingAction()
  closeSignInScreens()
  runPendingAction(user)
  return user
}

export function closeSignInScreens(): void {
  const { popStack } = popupStackRef.store.getState()
  popStack(PopupId.EmailAndPhoneLoginPopup)
  popStack(PopupId.LoginPopup)
}
