/*
 * Shows the recommended apps under a heading of their own, in the same kind of feed and cards as
 * the results. They come whole with the first answer of a search, so this feed has nothing to
 * load.
 */
import type { RefObject } from 'react'
import { FeedAppCard } from '#/domain/apps/cards/FeedAppCard'
import { AppMasonryFeed } from '#/domain/apps/lists/AppMasonryFeed'
import type { AppCardData } from '#/domain/apps/model/appCards'
import { i18n } from '#/foundation/i18n/i18n'
import styles from './SearchResults.module.css'

interface SearchRecommendAppsProps {
  recommendList: readonly AppCardData[]
  /** What scrolls them together with the apps that were found. */
  scrollRef: RefObject<HTMLElement | null>
}

/**
 * Stands outside the component so that each render passes the same object.
 */
const ALL = { hasMore: false }
const stay = () => {}

/** Apps that go with what was searched for. */
export function SearchRecommendApps({ recommendList, scrollRef }: SearchRecommendAppsProps) {
  // Without apps the heading goes too.
  if (recommendList.length === 0) return null
  return (
    <section>
      <h2 className={styles.recommended}>{i18n.get('Search_Recommendforyou_Text')}</h2>
      <AppMasonryFeed
        data={recommendList}
        page={ALL}
        loadMore={stay}
        scrollRef={scrollRef}
        renderCard={card => <FeedAppCard {...card} isInFeed />}
        origin="search_result"
        isSearch
        isPart
      />
    </section>
  )
}
