import type { ReactNode } from 'react'
import { emptyList, type PagedList } from '#/foundation/state/pagedList'
import { LoadFailure } from '#/ui-kit/feedback/LoadFailure'
import { useLoadMoreSentinel } from '#/ui-kit/hooks/useInView'
import { ListEnd } from './ListEnd'

interface PagedItemsProps<Item> {
  /** Nothing until it was asked for. */
  list: PagedList<Item> | undefined
  loadMore: () => void
  /** A list that is hidden doesn't go on. */
  isOpen?: boolean
  /** Keeps the place of the first page. */
  skeleton: ReactNode
  empty: ReactNode
  children: (items: Item[]) => ReactNode
}

/** A list that goes on as one comes to its end, in each of its states. Long lists take `MasonryGrid` or `VirtualList`. */
export function PagedItems<Item>({
  list = emptyList(),
  loadMore,
  isOpen = true,
  skeleton,
  empty,
  children,
}: PagedItemsProps<Item>) {
  const { items, hasMore, isLoading, isFailed } = list
  const canGoOn = items.length > 0 && hasMore && !isLoading && !isFailed
  const sentinel = useLoadMoreSentinel(loadMore, isOpen && canGoOn)

  if (items.length === 0) {
    if (isFailed) return <LoadFailure onRetry={loadMore} />
    return hasMore ? skeleton : empty
  }
  return (
    <>
      {children(items)}
      {sentinel}
      <ListEnd hasMore={hasMore} isLoading={isLoading} isFailed={isFailed} onRetry={loadMore} />
    </>
  )
}
