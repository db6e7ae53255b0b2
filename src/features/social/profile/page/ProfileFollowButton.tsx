import { FollowButton } from '#/domain/people/follow/FollowButton'
import { usePersonalStore } from '../store/usePersonalStore'

/** Follows the person on the screen, or ceases to. Appears once it is known how both stand to each other. */
export function ProfileFollowButton({ size }: { size: 'mini' | 'small' }) {
  const isLoading = usePersonalStore(state => state.userInfoLoading)
  const { userIdParam, currentUserInfo } = usePersonalStore(state => state.initInfo)
  if (!currentUserInfo.userId || isLoading || currentUserInfo.forbiddenFollow) return null
  return <FollowButton person={{ ...currentUserInfo, userId: userIdParam }} size={size} from="profile" />
}
