import { FeedSkeleton } from '#/domain/apps/lists/FeedSkeleton'
import { DiscoverHeader } from './DiscoverHeader'
import styles from './DiscoverPage.module.css'
import feed from './ExploreFeed.module.css'
import { LabelBarSkeleton } from './LabelBarSkeleton'

/** The page's layout while its code is on its way. */
export function DiscoverSkeleton() {
  return (
    <div className={styles.page}>
      <DiscoverHeader />
      <LabelBarSkeleton />
      <div className={feed.scroller}>
        <div className={feed.pane}>
          <FeedSkeleton />
        </div>
      </div>
    </div>
  )
}
