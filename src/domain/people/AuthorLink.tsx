/*
 * Draws an avatar and a name as one press target. ProfileLink decides whether that target is a
 * link or a plain span, and the caller has to name the tab, since there is no default here.
 */
import type { UserBrief } from '#/foundation/api/records/people'
import { UserAvatar } from '#/ui-kit/media/UserAvatar'
import styles from './AuthorLink.module.css'
import type { ProfileTab } from './openAuthorProfile'
import { ProfileLink } from './ProfileLink'

const AVATAR_PX = 28

/** Who made what is shown, in a header. */
export function AuthorLink({ user, tab }: { user: UserBrief; tab: ProfileTab }) {
  return (
    <ProfileLink user={user} tab={tab} className={styles.author}>
      <UserAvatar size={AVATAR_PX} imageSrc={user.userImage} name={user.userName} userId={user.userId} />
      <bdi className={styles.name}>{user.userName}</bdi>
    </ProfileLink>
  )
}
