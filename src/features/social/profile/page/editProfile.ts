import { tracker } from '#/analytics/tracker'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import type { ProfileOwner } from '../store/PersonalState'

/** Opens the user's own record. `loc`: what was pressed, as events name it. */
export function editProfile(userInfo: ProfileOwner, loc: 'profile' | 'button'): void {
  tracker.action.edit_profile_click({ loc })
  openStack(PopupId.UserInfoEditPopup, { userInfo })
}
