import { FollowButton } from '#/domain/people/follow/FollowButton'
import { openAuthorProfile } from '#/domain/people/openAuthorProfile'
import type { FoundUser } from '#/foundation/api/records/posts'
import { i18n } from '#/foundation/i18n/i18n'
import { platform } from '#/foundation/platform/platform'
import { CrawlableLink } from '#/ui-kit/controls/CrawlableLink'
import { UserAvatar } from '#/ui-kit/media/UserAvatar'
import styles from './AuthorItem.module.css'

const AVATAR_PX = platform.isDesktopOS ? 72 : 48

/** Somebody who was found. The row leads to their profile, its button only follows. */
export function AuthorItem({ authorInfo }: { authorInfo: FoundUser }) {
  const { id, name, image, forbiddenFollow, followerTotal, publishAppTotal } = authorInfo
  return (
    <div className={styles.row}>
      <CrawlableLink
        path={`/user/${id}`}
        className={styles.person}
        onClick={() => openAuthorProfile({ userId: id, userName: name, userImage: image }, 'app')}
      >
        <UserAvatar size={AVATAR_PX} imageSrc={image} name={name} userId={id} />
        <span className={styles.words}>
          <bdi className={styles.name}>{name}</bdi>
          <span className={styles.facts}>
            <span>
              {followerTotal || 0} {i18n.get('FollowPage_Follower_Text')}
            </span>
            <span>
              {publishAppTotal || 0} {i18n.get('AppDetails_apps')}
            </span>
          </span>
        </span>
      </CrawlableLink>
      {!forbiddenFollow && (
        <FollowButton person={{ ...authorInfo, userId: id }} size="mini" from="search_user_result" />
      )}
    </div>
  )
}
