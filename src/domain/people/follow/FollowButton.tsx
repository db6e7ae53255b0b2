import type { MouseEvent } from 'react'
import { useIsLogin } from '#/account/useUserStore'
import { platform } from '#/foundation/platform/platform'
import { Button } from '#/ui-kit/controls/Button'
import { FollowRelation } from './FollowRelation'
import { type FollowState, followButtonText } from './followButtonText'

interface FollowButtonProps {
  type?: FollowState
  buttonClick: (event: MouseEvent) => void
}

/** Follows a person in a list, or ceases to. Whoever is not signed in follows nobody yet. */
export function FollowButton({ type, buttonClick }: FollowButtonProps) {
  const isLogin = useIsLogin()
  return (
    <Button
      type={type && type !== FollowRelation.Follower ? 'outline' : 'secondary'}
      size={platform.isDesktopOS ? 'large' : 'mini'}
      onClick={buttonClick}
    >
      {followButtonText(isLogin ? type : undefined)}
    </Button>
  )
}
