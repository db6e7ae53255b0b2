import { FollowButton } from '#/domain/people/follow/FollowButton'
import { isOwnerToCome } from '../store/PersonalState'
import { usePersonalStore } from '../store/usePersonalStore'

/** Follows the person on the screen, or ceases to. Appears once it is known how both stand to each other. */
export function ProfileFollowButton({ size }: { size: 'mini' | 'small' }) {
  const isToCome = usePersonalStore(isOwnerToCome)
  const { userIdParam, currentUserInfo } = usePersonalStore(state => state.initInfo)
  if (!currentUserInfo.userId || isToCome || currentUserInfo.forbiddenFollow) return null
  const person = { ...currentUserInfo, userId: userIdParam, userName: currentUserInfo.userName ?? '' }
  return <FollowButton person={person} size={size} from="profile" />
}
