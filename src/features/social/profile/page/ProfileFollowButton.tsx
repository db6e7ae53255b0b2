import { useIsLogin } from '#/account/useUserStore'
import { isFollowed } from '#/domain/people/follow/FollowRelation'
import { followButtonText } from '#/domain/people/follow/followButtonText'
import { pressFollow } from '#/domain/people/follow/pressFollow'
import { usePerson } from '#/domain/people/livePeople'
import { Button } from '#/ui-kit/controls/Button'
import { usePersonalStore } from '../store/usePersonalStore'

/** Follows the person on the screen, or ceases to. Appears once it is known how both stand to each other. */
export function ProfileFollowButton({ size }: { size: 'mini' | 'small' }) {
  const isLoading = usePersonalStore(state => state.userInfoLoading)
  const { userIdParam, currentUserInfo } = usePersonalStore(state => state.initInfo)
  const person = usePerson({ ...currentUserInfo, userId: userIdParam })
  const isLogin = useIsLogin()
  if (!currentUserInfo.userId || isLoading || person.forbiddenFollow) return null

  const relation = isLogin ? person.followType : undefined
  return (
    <Button
      type={isFollowed(relation) ? 'outline' : 'secondary'}
      size={size}
      style={{ flex: 'none' }}
      onClick={() => pressFollow(person, { from: 'profile' })}
    >
      {followButtonText(relation)}
    </Button>
  )
}
