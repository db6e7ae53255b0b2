/*
 * Draws the real Discover header with placeholder shapes below it. The open tab comes from the
 * same hook that the page uses, so the shapes fit the list to come: only explore gets a label bar,
 * and follow has a feed shape of its own.
 */
import { FeedSkeleton } from '#/domain/apps/lists/FeedSkeleton'
import { LabelBarSkeleton } from '#/ui-kit/controls/LabelBarSkeleton'
import { FollowFeedSkeleton } from '../followed/FollowFeedSkeleton'
import { DiscoverHeader } from './DiscoverHeader'
import styles from './DiscoverPage.module.css'
import feed from './FeedPane.module.css'
import { useDiscoverTabs } from './useDiscoverTabs'

/** The page's layout while its code is on its way. */
export function DiscoverSkeleton() {
  const { open } = useDiscoverTabs()
  return (
    <div className={styles.page}>
      <DiscoverHeader />
      {open.key === 'explore' && <LabelBarSkeleton />}
      <div className={feed.scroller}>
        <div className={feed.pane}>{open.key === 'follow' ? <FollowFeedSkeleton /> : <FeedSkeleton />}</div>
      </div>
    </div>
  )
}
