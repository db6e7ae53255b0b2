import { type ReactNode, useRef } from 'react'
import { ListEnd } from '#/domain/apps/lists/ListEnd'
import type { PagedList } from '#/foundation/state/pagedList'
import { WaterfallSkeleton } from '#/ui-kit/feedback/screenSkeletons'
import { MasonryGrid } from '#/ui-kit/lists/MasonryGrid'
import type { Result } from '../model/readResult'
import { openResult } from './openResult'
import { ResultCard } from './ResultCard'
import styles from './ResultGrid.module.css'

const GAP_PX = 12
export const COLUMNS = 3
/** The next page is asked for when this much is left. */
const LOAD_AT_PX = 600

interface ResultGridProps {
  list: PagedList<Result>
  onMore: () => void
  /** One of them is opened. */
  onOpen: () => void
  /** In place of the usual card. */
  renderCard?: (result: Result) => ReactNode
}

/** Results in columns that scroll by themselves. */
export function ResultGrid({ list, onMore, onOpen, renderCard }: ResultGridProps) {
  const { items, isLoading, isFailed, hasMore } = list
  const scrollRef = useRef<HTMLDivElement>(null)
  function open(result: Result) {
    onOpen()
    openResult(result, items)
  }

  if (items.length === 0 && (isLoading || hasMore) && !isFailed) return <WaterfallSkeleton />
  return (
    <div ref={scrollRef} className={styles.scroller}>
      <MasonryGrid
        data={items}
        scrollRef={scrollRef}
        noRepeated
        gap={GAP_PX}
        columns={() => (hasMore ? COLUMNS : Math.min(COLUMNS, items.length))}
        onScroll={left => left < LOAD_AT_PX && hasMore && !isFailed && onMore()}
        renderer={result =>
          renderCard?.(result) ?? <ResultCard result={result} origin="history" onPress={() => open(result)} />
        }
      />
      <ListEnd hasMore={hasMore} isLoading={isLoading} isFailed={isFailed} onRetry={onMore} isShort />
    </div>
  )
}
