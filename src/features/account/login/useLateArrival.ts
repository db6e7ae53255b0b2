import { useEffect } from 'react'
import type { LoginReason } from '#/account/LoginReason'
import { onUserChange } from '#/account/onUserChange'
import { carryOutPendingAction, closeSignInScreens } from '#/account/signIn/completeSignIn'
import { useUserStore } from '#/account/useUserStore'
import type { UserInfo } from '#/foundation/api/records/people'
import { PopupId } from '#/foundation/popupIds'
import { isPopupOpen } from '#/navigation/popupStack'

/**
 * Closes the sheet when somebody is signed in without it: the guest of this device, whose first attempt had failed,
 * or a user whom the server still knew.
 */
export function useLateArrival(reason?: LoginReason): void {
  useEffect(
    () =>
      onUserChange((_, previousId) => {
        // Somebody may be typing an address: leave them to it.
        if (previousId || isPopupOpen(PopupId.EmailAndPhoneLoginPopup)) return
        const { userState, getIsTourist } = useUserStore.getState()
        // For their profile, guests are asked to sign in too.
        if (getIsTourist() && reason === 'profile_click') return
        void carryOutPendingAction(userState as UserInfo)
        closeSignInScreens()
      }),
    [],
  )
}
