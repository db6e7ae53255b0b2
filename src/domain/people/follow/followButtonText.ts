import type { FollowType } from '#/foundation/api/records/people'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { FollowRelation } from './FollowRelation'

/** A relation, or "follow" for none and "edit" on the user's own profile. */
export type FollowState = FollowType | 'follow' | 'edit'

const TEXTS: Partial<Record<FollowState, TextKey>> = {
  [FollowRelation.Following]: 'Following_Button_Text',
  [FollowRelation.Friends]: 'FollowPage_Friends_Text',
  edit: 'Profile_Editprofile_Button',
}

/** What a follow button says. */
export const followButtonText = (state?: FollowState): string =>
  i18n.get((state && TEXTS[state]) || 'Discover_Follow_Tab')
