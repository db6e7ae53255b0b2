/*
 * Shows a profile on a poster: avatar, name, description and a row of counts. Both texts are cut
 * by truncateByWidth before they are rendered, so their length is bounded by the characters and
 * not by the style sheet.
 */
import type { ShareDetail } from '#/domain/share/shareRecords'
import { i18n } from '#/foundation/i18n/i18n'
import { CompactNumber } from '#/ui-kit/controls/CompactNumber'
import { UserAvatar } from '#/ui-kit/media/UserAvatar'
import styles from './ProfilePoster.module.css'
import { truncateByWidth } from './truncateByWidth'

const AVATAR_PX = 90
/**
 * Counted in ideographs: 13 of them fit, or 26 other characters, before "..." is added.
 */
const NAME_WIDTH = 13
const ABOUT_WIDTH = 40

/** Who somebody is and how much people like it. */
export function ProfilePoster({ data }: { data: ShareDetail }) {
  const { avatarUrl, name, desc, userId, postTotal, apps, likes } = data
  // A count that is undefined gets no list item, while a count of 0 is still shown, because the
  // test below compares with undefined.
  const counts = [
    { label: i18n.get('Profile_Posts_Text'), count: postTotal },
    { label: i18n.get('Profile_Creators_Text'), count: apps },
    { label: i18n.get('Profile_Likes_Text'), count: likes },
  ]
  return (
    <div className={styles.profile}>
      <UserAvatar size={AVATAR_PX} imageSrc={avatarUrl} name={name} userId={userId} />
      <h2 dir="auto" className={styles.name}>
        {truncateByWidth(name, NAME_WIDTH)}
      </h2>
      <p dir="auto" className={styles.about}>
        {truncateByWidth(desc, ABOUT_WIDTH)}
      </p>
      <ul className={styles.counts}>
        {counts.map(
          ({ label, count }) =>
            count !== undefined && (
              <li key={label} className={styles.count}>
                <CompactNumber num={count} className={styles.number} />
                {label}
              </li>
            ),
        )}
      </ul>
    </div>
  )
}
