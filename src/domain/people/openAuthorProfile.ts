import { requireLogin } from '#/account/requireLogin'
import type { UserBrief } from '#/foundation/api/records/people'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { canSeeProfiles } from './canSeeProfiles'

/** The part of a profile that opens first. */
export type ProfileTab = 'app' | 'post' | 'favorite-app'

/** Opens the profile of who made what is shown. Visitors of restricted content stay where they are. */
export function openAuthorProfile(user: UserBrief, tab: ProfileTab): void {
  if (!canSeeProfiles()) return
  requireLogin('profile_click', () => openStack(PopupId.PersonalPopup, { user, tab }))
}
