/*
 * Shows the app results of the search store in a pane that scrolls by itself and is hidden, not
 * unmounted, while another tab is open. The recommended apps hang on the same scroll element, so
 * both lists move as one.
 */
import { useLayoutEffect, useRef } from 'react'
import { FeedAppCard } from '#/domain/apps/cards/FeedAppCard'
import { AppMasonryFeed } from '#/domain/apps/lists/AppMasonryFeed'
import { classNames } from '#/ui-kit/classNames'
import { ErrorView } from '#/ui-kit/feedback/ErrorView'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import { useSearchStore } from '../store/useSearchStore'
import { SearchRecommendApps } from './SearchRecommendApps'
import styles from './SearchResults.module.css'

/** The apps that were found, and below them others that may do. */
export function SearchAppResults({ isOpen }: { isOpen: boolean }) {
  const scrollRef = useRef<HTMLDivElement>(null)
  const list = useSearchStore(state => state.lists.app)
  const loadMore = useSearchStore(state => state.loadMore)
  const recommended = useSearchStore(state => state.recommended.app)
  // A new search or another order empties the list, which turns this true. Further pages leave it
  // false, so reading on never jumps to the top.
  const isNew = list.items.length === 0

  // Another search begins at the top.
  useLayoutEffect(() => {
    // A hidden pane can't be scrolled, so the effect also runs when the pane opens.
    if (isNew && isOpen) scrollRef.current?.scrollTo({ top: 0 })
  }, [isNew, isOpen])

  // Used in two places: under the empty message, and as what `exploreMore` gives.
  const others = <SearchRecommendApps recommendList={recommended} scrollRef={scrollRef} />
  return (
    <div ref={scrollRef} hidden={!isOpen} className={classNames(styles.pane, styles.apps)}>
      <AppMasonryFeed
        data={list.items}
        page={list}
        isLoading={list.isLoading}
        isFailed={list.isFailed}
        loadMore={() => loadMore('app')}
        scrollRef={scrollRef}
        renderCard={card => <FeedAppCard {...card} isInFeed />}
        origin="search_result"
        isSearch
        isSaveList
        Empty={
          <>
            <ErrorView type={ErrorViewType.SEARCH_EMPTY} />
            {others}
          </>
        }
        exploreMore={() => others}
      />
    </div>
  )
}
