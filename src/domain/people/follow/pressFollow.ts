import { requireLogin } from '#/account/requireLogin'
import { useUserStore } from '#/account/useUserStore'
import type { Author } from '#/foundation/api/records/people'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { type LivePerson, livePeople } from '../livePeople'
import { changeFollow, type FollowOptions } from './changeFollow'
import { isFollowed } from './FollowRelation'

export type NamedPerson = LivePerson & Pick<Author, 'userName'>

/** A tap on a follow button. Asks for a login first, and before somebody is followed no more. */
export function pressFollow(person: NamedPerson, options: FollowOptions): void {
  const { getIsLogin, getIsMyself } = useUserStore.getState()
  if (getIsLogin() && isFollowed(livePeople.read(person).followType)) {
    const confirmCallback = () => void changeFollow(person, false, options)
    openStack(PopupId.CancelFollowPopup, { name: person.userName, confirmCallback })
    return
  }
  requireLogin('follow_button_click', () => {
    // The user who signs in now may be the person on the screen.
    if (!getIsMyself(person.userId)) void changeFollow(person, true, options)
  })
}
