import { useIsLogin } from '#/account/useUserStore'
import { isFollowed } from '#/domain/people/follow/FollowRelation'
import { followButtonText } from '#/domain/people/follow/followButtonText'
import { pressFollow } from '#/domain/people/follow/pressFollow'
import { Button } from '#/ui-kit/controls/Button'
import { usePersonalStore } from '../store/usePersonalStore'

/** Follows the person on the screen, or ceases to. Appears once it is known how both stand to each other. */
export function ProfileFollowButton({ size }: { size: 'mini' | 'small' }) {
  const store = usePersonalStore()
  const isLoading = usePersonalStore(state => state.userInfoLoading)
  const { userId, followType, forbiddenFollow } = usePersonalStore(state => state.initInfo.currentUserInfo)
  const isLogin = useIsLogin()
  if (!userId || isLoading || forbiddenFollow) return null

  const relation = isLogin ? followType : undefined
  const show = (followType?: typeof relation) => store.getState().updateUserInfo({ followType })
  return (
    <Button
      type={isFollowed(relation) ? 'outline' : 'secondary'}
      size={size}
      style={{ flex: 'none' }}
      onClick={() => pressFollow({ userId, followType: relation, from: 'profile', show })}
    >
      {followButtonText(relation)}
    </Button>
  )
}
