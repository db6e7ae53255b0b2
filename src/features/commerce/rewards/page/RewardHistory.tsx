/*
 * Lists the credit history from the reward store and loads further pages as the reader nears the
 * end. The list scrolls with the page, not within itself, and therefore needs the page's scroll
 * element. The first load is started by the page, not here.
 */
import type { RefObject } from 'react'
import { useRewardStore } from '#/domain/plans/useRewardStore'
import { i18n } from '#/foundation/i18n/i18n'
import { FailureLine } from '#/ui-kit/feedback/FailureLine'
import { Skeleton, SkeletonBox } from '#/ui-kit/feedback/Skeleton'
import { VirtualList } from '#/ui-kit/lists/VirtualList'
import styles from './RewardHistory.module.css'
import { RewardRow } from './RewardRow'

/**
 * Three placeholder rows; the numbers serve as React keys and nothing else.
 */
const ROWS_ON_THEIR_WAY = [1, 2, 3]

/** Where the credits came from, and which were taken back. */
export function RewardHistory({ scrollRef }: { scrollRef: RefObject<HTMLElement | null> }) {
  const { items, isLoading, isFailed, hasMore } = useRewardStore(state => state.history)
  const loadMore = useRewardStore(state => state.loadMoreHistory)
  return (
    <section className={styles.history}>
      <h2>{i18n.get('CreditsReward_Details')}</h2>
      <VirtualList
        originalList={items}
        scrollContainerRef={scrollRef}
        itemRender={reward => <RewardRow reward={reward} />}
        isLoading={isLoading}
        page={{ hasMore }}
        showBottomTips={false}
        onReachEnd={() => {
          // A failed load must not start again by itself, or a list resting at its end could keep
          // asking a server that fails. After a failure, the retry line below is the way on, and
          // it calls the same loadMore without this check.
          if (!isLoading && !isFailed) void loadMore()
        }}
        Skeleton={HistorySkeleton}
        Empty={NoHistory}
      />
      {isFailed && <FailureLine onRetry={() => void loadMore()} />}
    </section>
  )
}

/**
 * Stands outside the component, like the skeleton below, so its identity stays the same between
 * renders and React doesn't remount it.
 */
const NoHistory = () => <p className={styles.nothing}>{i18n.get('Business_EmptyAlert_Text')}</p>

function HistorySkeleton() {
  return (
    <SkeletonBox className={styles.skeleton}>
      {ROWS_ON_THEIR_WAY.map(row => (
        <div key={row}>
          <Skeleton shape="picture" width={60} height={60} />
          <span>
            <Skeleton width="60%" />
            <Skeleton width="40%" />
          </span>
        </div>
      ))}
    </SkeletonBox>
  )
}
