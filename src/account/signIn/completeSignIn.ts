import { whenRightsKnown } from '#/account/requireLogin'
import type { UserInfo } from '#/foundation/api/records/people'
import { PopupId } from '#/foundation/popupIds'
import { popupStackRef } from '#/foundation/popupStackRef'
import { Toast } from '#/foundation/util/Toast'
import { refreshUserInfo } from '../refreshUserInfo'
import { removeInvitationParam } from '../removeInvitationParam'
import { useLoginPopupStore } from '../useLoginPopupStore'
import { useUserStore } from '../useUserStore'

const WELCOME_MS = 800

/**
 * What every way of signing in ends with, once the server has agreed: loads the user, greets them, closes the
 * sign-in screens and carries out the action that had asked for the login. Rejects when the user can't be loaded;
 * the screens then stay, to try again.
 */
export async function completeSignIn(welcome?: string): Promise<UserInfo> {
  removeInvitationParam()
  const previousId = useUserStore.getState().getUserId()
  const user = await refreshUserInfo()
  if (!user) throw new Error('Signed in, but the server does not know the user')

  if (welcome) Toast.success(welcome, WELCOME_MS)
  void carryOutPendingAction(user)
  // Another account starts with a page of its own. That is loading by now, and a step back would stop it.
  const isSwitching = previousId !== '' && previousId !== user.userId
  if (!isSwitching) closeSignInScreens()
  return user
}

/** Does, once, what was asked for before anybody was signed in. */
export async function carryOutPendingAction(user: UserInfo): Promise<void> {
  const pendingAction = useLoginPopupStore.getState().takePendingAction()
  await whenRightsKnown()
  if (useUserStore.getState().getUserId() === user.userId) pendingAction(user)
}

export function closeSignInScreens(): void {
  popupStackRef.close(PopupId.EmailAndPhoneLoginPopup)
  popupStackRef.close(PopupId.LoginPopup)
}
