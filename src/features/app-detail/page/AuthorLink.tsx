/*
 * Joins a user's avatar and name in a single button, and hands the user and the wanted tab to
 * openAuthorProfile when pressed.
 */
import type { UserBrief } from '#/foundation/api/records'
import { UserAvatar } from '#/ui-kit/media/UserAvatar'
import styles from './AuthorLink.module.css'
import { openAuthorProfile, type ProfileTab } from './openAuthorProfile'

const AVATAR_PX = 28

/** Who made what is shown, in a header. Leads to their profile. */
export function AuthorLink({ user, tab }: { user: UserBrief; tab: ProfileTab }) {
  // The explicit type keeps a press from submitting a surrounding form; bdi keeps a right-to-left
  // name from reordering its neighbours.
  return (
    <button type="button" className={styles.author} onClick={() => openAuthorProfile(user, tab)}>
      <UserAvatar
        isMobile
        size={AVATAR_PX}
        imageSrc={user.userImage}
        name={user.userName}
        userId={user.userId}
      />
      <bdi className={styles.name}>{user.userName}</bdi>
    </button>
  )
}
