/*
 * Draws one row of a list of people: a link with avatar, name and the caller's extra content, and
 * beside it a follow button. The link hands its press to openAuthorProfile, which checks for
 * itself whether profiles may be seen and asks for a login.
 */
import type { ReactNode } from 'react'
import { useIsMyself } from '#/account/useUserStore'
import type { Author } from '#/foundation/api/records/people'
import { platform } from '#/foundation/platform/platform'
import { PopupId } from '#/foundation/popupIds'
import { ScreenLink } from '#/navigation/ScreenLink'
import { UserAvatar } from '#/ui-kit/media/UserAvatar'
import type { FollowOptions } from './follow/changeFollow'
import { FollowButton } from './follow/FollowButton'
import { openAuthorProfile } from './openAuthorProfile'
import styles from './PersonRow.module.css'

/**
 * Chosen once when the module loads, not on each render.
 */
const AVATAR_PX = platform.isDesktopOS ? 72 : 48

interface PersonRowProps extends FollowOptions {
  person: Author
  /** Stands below the name. */
  children: ReactNode
}

/** Somebody in a list of people. The row leads to their profile, its button only follows. */
export function PersonRow({ person, children, from }: PersonRowProps) {
  const { userId, userName, userImage, forbiddenFollow } = person
  // Nobody can follow themselves, so the user's own row has no button, just as one with
  // forbiddenFollow set.
  const isMyself = useIsMyself(userId)
  return (
    <div className={styles.row}>
      <ScreenLink
        to={PopupId.PersonalPopup}
        params={{ user: person, tab: 'app' }}
        className={styles.person}
        onOpen={() => openAuthorProfile(person, 'app')}
      >
        <UserAvatar size={AVATAR_PX} imageSrc={userImage} name={userName} userId={userId} />
        <span className={styles.words}>
          <bdi className={styles.name}>{userName}</bdi>
          {children}
        </span>
      </ScreenLink>
      {!forbiddenFollow && !isMyself && <FollowButton person={person} size="mini" from={from} />}
    </div>
  )
}
