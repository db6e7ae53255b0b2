/*
 * Shows the people of the search store in a scrolling pane. The pane and its list are separate
 * components, so the list can also stand in another scroll container, with its own empty title or
 * in one column. Both read the same list of the store.
 */
import { type RefObject, useLayoutEffect, useRef } from 'react'
import { ListEnd } from '#/domain/apps/lists/ListEnd'
import { ErrorView } from '#/ui-kit/feedback/ErrorView'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import { LoadFailure } from '#/ui-kit/feedback/LoadFailure'
import { FollowListSkeleton } from '#/ui-kit/feedback/screenSkeletons'
import { MasonryGrid } from '#/ui-kit/lists/MasonryGrid'
import { useSearchStore } from '../store/useSearchStore'
import { AuthorItem } from './AuthorItem'
import styles from './SearchResults.module.css'

/**
 * At a distance of 1200 nothing is asked for; at 999 the next page is.
 */
const LOAD_AT_PX = 1000
const WIDEST_ROW_PX = 900

/** The people who were found. */
export function SearchUserResults({ isOpen }: { isOpen: boolean }) {
  const scrollRef = useRef<HTMLDivElement>(null)
  const isNew = useSearchStore(({ lists }) => lists.user.items.length === 0)

  // Runs before the browser paints, so a new search doesn't show at the old scroll position first.
  useLayoutEffect(() => {
    if (isNew && isOpen) scrollRef.current?.scrollTo({ top: 0 })
  }, [isNew, isOpen])

  return (
    <div ref={scrollRef} hidden={!isOpen} className={styles.pane}>
      <FoundPeople scrollRef={scrollRef} />
    </div>
  )
}

interface FoundPeopleProps {
  scrollRef: RefObject<HTMLElement | null>
  /** Instead of the usual words. */
  emptyTitle?: string
  isOneColumn?: boolean
}

export function FoundPeople({ scrollRef, emptyTitle, isOneColumn }: FoundPeopleProps) {
  const { items, hasMore, isLoading, isFailed } = useSearchStore(state => state.lists.user)
  const store = useSearchStore()
  // Serves both the scrolling and the retry buttons: the store asks for the next page or for the
  // one that failed.
  const loadMore = () => store.getState().loadMore('user')

  if (items.length === 0) {
    // Empty with more to come means that the first page is still on its way. Only an empty list
    // without more has found nobody.
    if (!isFailed && hasMore) return <FollowListSkeleton />
    return (
      <div className={styles.state}>
        {isFailed ? (
          <LoadFailure onRetry={loadMore} />
        ) : (
          <ErrorView type={ErrorViewType.SEARCH_EMPTY} imageSize="large" propTitle={emptyTitle} />
        )}
      </div>
    )
  }
  // After a failure scrolling asks no more, or each movement would send the request again. The
  // button in `ListEnd` does it instead.
  return (
    <MasonryGrid
      data={items}
      renderer={person => <AuthorItem authorInfo={person} />}
      max={WIDEST_ROW_PX}
      columns={isOneColumn ? () => 1 : undefined}
      scrollRef={scrollRef}
      noRepeated
      onScroll={distance => distance < LOAD_AT_PX && !isFailed && loadMore()}
    >
      {hasMore && <ListEnd hasMore isLoading={isLoading} isFailed={isFailed} onRetry={loadMore} />}
    </MasonryGrid>
  )
}
