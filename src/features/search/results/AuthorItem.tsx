import { PersonRow } from '#/domain/people/PersonRow'
import type { FoundUser } from '#/foundation/api/records/posts'
import { i18n } from '#/foundation/i18n/i18n'
import styles from './AuthorItem.module.css'

/** Somebody who was found. */
export function AuthorItem({ authorInfo }: { authorInfo: FoundUser }) {
  const { id, name, image, followerTotal, publishAppTotal } = authorInfo
  return (
    <PersonRow
      person={{ ...authorInfo, userId: id, userName: name, userImage: image }}
      from="search_user_result"
    >
      <span className={styles.facts}>
        <span>
          {followerTotal || 0} {i18n.get('FollowPage_Follower_Text')}
        </span>
        <span>
          {publishAppTotal || 0} {i18n.get('AppDetails_apps')}
        </span>
      </span>
    </PersonRow>
  )
}
