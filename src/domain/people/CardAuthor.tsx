/*
 * Shows a small avatar and name that lead to the profile through ProfileLink, on the favorites tab
 * unless the caller names another.
 */
import type { UserBrief } from '#/foundation/api/records/people'
import { UserAvatar } from '#/ui-kit/media/UserAvatar'
import styles from './CardAuthor.module.css'
import type { ProfileTab } from './openAuthorProfile'
import { ProfileLink } from './ProfileLink'

/** Who made what a card shows. */
export function CardAuthor({ user, tab = 'favorite-app' }: { user?: UserBrief; tab?: ProfileTab }) {
  // Without a user an empty span still carries the author class.
  if (!user) return <span className={styles.author} />
  return (
    <ProfileLink user={user} tab={tab} className={styles.author}>
      <UserAvatar size={16} imageSrc={user.userImage} name={user.userName} userId={user.userId} />
      <bdi>{user.userName}</bdi>
    </ProfileLink>
  )
}
