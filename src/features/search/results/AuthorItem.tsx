/*
 * Shows one found person as a `PersonRow` with the numbers of followers and published apps
 * beneath. A missing number counts as 0.
 */
import { PersonRow } from '#/domain/people/PersonRow'
import type { FoundUser } from '#/foundation/api/records/posts'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { placeCountLetter } from '#/foundation/i18n/runCountLabel'
import { formatCompactNumber } from '#/ui-kit/controls/formatCompactNumber'
import styles from './AuthorItem.module.css'

/**
 * The raw count picks the text before it is shortened: exactly 1 takes the singular, 0 and the
 * rest the plural.
 */
const countOf = (count: number, one: TextKey, more: TextKey) =>
  i18n.get(count === 1 ? one : more, { number: placeCountLetter(formatCompactNumber(count, 1)) })

/** Somebody who was found. */
export function AuthorItem({ authorInfo }: { authorInfo: FoundUser }) {
  // `PersonRow` gets these three under other names, next to the fields as they came.
  const { id, name, image, followerTotal, publishAppTotal } = authorInfo
  return (
    <PersonRow
      person={{ ...authorInfo, userId: id, userName: name, userImage: image }}
      from="search_user_result"
    >
      <span className={styles.facts}>
        <span>{countOf(followerTotal || 0, 'Search_Follower_Count', 'Search_Followers_Count')}</span>
        <span>{countOf(publishAppTotal || 0, 'Search_App_Count', 'Search_Apps_Count')}</span>
      </span>
    </PersonRow>
  )
}
