import { requireLogin } from '#/account/requireLogin'
import { useUserStore } from '#/account/useUserStore'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { changeFollow, type FollowTarget } from './changeFollow'
import { isFollowed } from './FollowRelation'

/** A tap on a follow button. Asks for a login first, and before somebody is followed no more. */
export function pressFollow(target: FollowTarget): void {
  const { getIsLogin, getIsMyself } = useUserStore.getState()
  if (getIsLogin() && isFollowed(target.followType)) {
    const confirmCallback = () => void changeFollow(target, false)
    openStack(PopupId.CancelFollowPopup, { confirmCallback })
    return
  }
  requireLogin('follow_button_click', () => {
    // Whoever signs in now may be the person on the screen.
    if (!getIsMyself(target.userId)) void changeFollow(target, true)
  })
}
