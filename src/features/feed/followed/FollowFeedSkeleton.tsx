/*
 * Draws four placeholder cards with the outline of a followed app's card: avatar and author line,
 * a picture, two lines of text. It has no props or state, and aria-busy tells screen readers that
 * the content is still loading.
 */
import { Skeleton } from '#/ui-kit/feedback/Skeleton'
import styles from './FollowFeedSkeleton.module.css'

const COVER_PX = 298

/** Apps of followed people on their way. */
export function FollowFeedSkeleton() {
  return (
    <div className={styles.list} aria-busy="true">
      {[0, 1, 2, 3].map(key => (
        <div key={key}>
          <div className={styles.author}>
            <Skeleton shape="avatar" width={28} height={28} />
            <Skeleton width={96} height={10} isStill />
          </div>
          <Skeleton shape="picture" height={COVER_PX} />
          <div className={styles.lines}>
            <Skeleton width="45%" height={10} isStill />
            <Skeleton width="30%" height={8} isStill />
          </div>
        </div>
      ))}
    </div>
  )
}
