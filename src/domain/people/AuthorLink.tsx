import { useIsOtherUser } from '#/account/greenContentRules'
import type { UserBrief } from '#/foundation/api/records/people'
import { platform } from '#/foundation/platform/platform'
import { PopupId } from '#/foundation/popupIds'
import { ScreenLink } from '#/navigation/ScreenLink'
import { UserAvatar } from '#/ui-kit/media/UserAvatar'
import styles from './AuthorLink.module.css'
import { openAuthorProfile, type ProfileTab } from './openAuthorProfile'

const AVATAR_PX = 28

/** Who made what is shown, in a header. Leads to their profile where that can be opened. */
export function AuthorLink({ user, tab }: { user: UserBrief; tab: ProfileTab }) {
  const isRestricted = useIsOtherUser()
  const face = (
    <>
      <UserAvatar size={AVATAR_PX} imageSrc={user.userImage} name={user.userName} userId={user.userId} />
      <bdi className={styles.name}>{user.userName}</bdi>
    </>
  )
  if (isRestricted && !platform.isInApp) return <div className={styles.author}>{face}</div>
  return (
    <ScreenLink
      to={PopupId.PersonalPopup}
      params={{ user, tab }}
      className={styles.author}
      onOpen={() => openAuthorProfile(user, tab)}
    >
      {face}
    </ScreenLink>
  )
}
