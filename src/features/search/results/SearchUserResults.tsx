import { useLayoutEffect, useRef } from 'react'
import { ListEnd } from '#/domain/apps/lists/ListEnd'
import { ErrorView } from '#/ui-kit/feedback/ErrorView'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import { LoadFailure } from '#/ui-kit/feedback/LoadFailure'
import { FollowListSkeleton } from '#/ui-kit/feedback/screenSkeletons'
import { MasonryGrid } from '#/ui-kit/lists/MasonryGrid'
import { useSearchStore } from '../store/useSearchStore'
import { AuthorItem } from './AuthorItem'
import styles from './SearchResults.module.css'

const LOAD_AT_PX = 1000
const WIDEST_ROW_PX = 900

/** The people who were found. */
export function SearchUserResults({ isOpen }: { isOpen: boolean }) {
  const scrollRef = useRef<HTMLDivElement>(null)
  const { items, hasMore, isLoading, isFailed } = useSearchStore(state => state.lists.user)
  const store = useSearchStore()
  const isNew = items.length === 0
  const loadMore = () => store.getState().loadMore('user')

  useLayoutEffect(() => {
    if (isNew && isOpen) scrollRef.current?.scrollTo({ top: 0 })
  }, [isNew, isOpen])

  function renderContent() {
    if (isNew && !isFailed && hasMore) return <FollowListSkeleton />
    if (isNew) {
      return (
        <div className={styles.state}>
          {isFailed ? (
            <LoadFailure onRetry={loadMore} />
          ) : (
            <ErrorView type={ErrorViewType.SEARCH_EMPTY} imageSize="large" />
          )}
        </div>
      )
    }
    return (
      <MasonryGrid
        data={items}
        renderer={person => <AuthorItem authorInfo={person} />}
        max={WIDEST_ROW_PX}
        scrollRef={scrollRef}
        noRepeated
        onScroll={distance => distance < LOAD_AT_PX && !isFailed && loadMore()}
      >
        {hasMore && <ListEnd hasMore isLoading={isLoading} isFailed={isFailed} onRetry={loadMore} />}
      </MasonryGrid>
    )
  }

  return (
    <div ref={scrollRef} hidden={!isOpen} className={styles.pane}>
      {renderContent()}
    </div>
  )
}
