/*
 * Shows a heading, a single page of recommended apps and a button that leads on to other apps. The
 * apps come from the parent as they are, and the list scrolls in the parent's container through
 * scrollRef. The tracking context gives the cards the same origin as the list.
 */
import { type RefObject, useEffect } from 'react'
import { TrackingParamsProvider } from '#/analytics/context/TrackingParamsProvider'
import { tracker } from '#/analytics/tracker'
import { FeedAppCard } from '#/domain/apps/cards/FeedAppCard'
import { AppMasonryFeed } from '#/domain/apps/lists/AppMasonryFeed'
import type { AppCardData } from '#/domain/apps/model/appCards'
import { i18n } from '#/foundation/i18n/i18n'
import { Button } from '#/ui-kit/controls/Button'
import styles from './LikeRecommendList.module.css'

const ORIGIN = 'collection_like_recommend'
/**
 * Kept outside the component so that the context value stays the same object and a render alone
 * doesn't update its consumers.
 */
const TRACKING = { origin: ORIGIN }
/**
 * There is nothing to page through, which is why loadMore below does nothing.
 */
const ONE_PAGE = { hasMore: false }

interface LikeRecommendListProps {
  apps: readonly AppCardData[]
  scrollRef: RefObject<HTMLElement | null>
  openExplore: () => void
}

/** Apps for somebody who likes none yet. One that gets a heart stays where it is until the list is looked at again. */
export function LikeRecommendList({ apps, scrollRef, openExplore }: LikeRecommendListProps) {
  // Reports once per mount, not when the apps change.
  useEffect(() => {
    tracker.exposure.like_recommend_exposure({ state: 1 })
  }, [])

  return (
    <TrackingParamsProvider value={TRACKING}>
      <h2 className={styles.title}>{i18n.get('ImageDetails_AlsoLike_Title')}</h2>
      <AppMasonryFeed
        data={apps}
        page={ONE_PAGE}
        loadMore={() => {}}
        scrollRef={scrollRef}
        renderCard={card => <FeedAppCard {...card} isInFeed />}
        origin={ORIGIN}
        isPart
      />
      <Button type="outline" size="large" className={styles.more} onClick={openExplore}>
        {i18n.get('Discover_Likes_Empty_ButtonText')}
      </Button>
    </TrackingParamsProvider>
  )
}
