import { useIsOtherUser } from '#/account/greenContentRules'
import type { UserBrief } from '#/foundation/api/records/people'
import { platform } from '#/foundation/platform/platform'
import { PopupId } from '#/foundation/popupIds'
import { ScreenLink } from '#/navigation/ScreenLink'
import { isScreenBuilt } from '#/navigation/screens'
import { UserAvatar } from '#/ui-kit/media/UserAvatar'
import styles from './CardAuthor.module.css'
import { openAuthorProfile, type ProfileTab } from './openAuthorProfile'

/** Who made what a card shows. Leads to their profile; where that can't be opened, a tap belongs to the card. */
export function CardAuthor({ user, tab = 'favorite-app' }: { user?: UserBrief; tab?: ProfileTab }) {
  const isRestricted = useIsOtherUser()
  if (!user) return <span className={styles.author} />
  const face = (
    <>
      <UserAvatar size={16} imageSrc={user.userImage} name={user.userName} userId={user.userId} />
      <bdi>{user.userName}</bdi>
    </>
  )
  if (!isScreenBuilt(PopupId.PersonalPopup) || (isRestricted && !platform.isInApp))
    return <span className={styles.author}>{face}</span>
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
