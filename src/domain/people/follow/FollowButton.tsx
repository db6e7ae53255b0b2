import type { MouseEvent } from 'react'
import { useIsLogin } from '#/account/useUserStore'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { platform } from '#/foundation/platform/platform'
import { Button } from '#/ui-kit/controls/Button'
import { usePerson } from '../livePeople'
import type { FollowOptions } from './changeFollow'
import { FollowRelation, isFollowed } from './FollowRelation'
import { type NamedPerson, pressFollow } from './pressFollow'

const TEXTS: Record<number, TextKey | undefined> = {
  [FollowRelation.Following]: 'Following_Button_Text',
  [FollowRelation.Friends]: 'FollowPage_Friends_Text',
}

interface FollowButtonProps extends FollowOptions {
  person: NamedPerson
  size?: 'mini' | 'small' | 'large'
}

/** Follows a person, or ceases to. Visitors follow nobody yet. */
export function FollowButton({ person, size, ...options }: FollowButtonProps) {
  const { followType } = usePerson(person)
  const relation = useIsLogin() ? followType : undefined

  function press(event: MouseEvent) {
    // In a list the row around it leads to the person.
    event.stopPropagation()
    // The second half of a double tap would take back the first.
    if (event.detail <= 1) pressFollow(person, options)
  }

  return (
    <Button
      type={isFollowed(relation) ? 'outline' : 'secondary'}
      size={size ?? (platform.isDesktopOS ? 'large' : 'mini')}
      style={{ flex: 'none' }}
      onClick={press}
    >
      {i18n.get(TEXTS[Number(relation)] ?? 'Discover_Follow_Tab')}
    </Button>
  )
}
