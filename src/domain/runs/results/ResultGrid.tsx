import { type CSSProperties, Fragment, type ReactNode, useLayoutEffect, useRef } from 'react'
import { ListEnd } from '#/domain/apps/lists/ListEnd'
import { i18n } from '#/foundation/i18n/i18n'
import type { PagedList } from '#/foundation/state/pagedList'
import { EmptyState } from '#/ui-kit/feedback/EmptyState'
import { FailureLine } from '#/ui-kit/feedback/FailureLine'
import { WaterfallSkeleton } from '#/ui-kit/feedback/screenSkeletons'
import { MasonryGrid } from '#/ui-kit/lists/MasonryGrid'
import type { Result } from '../model/readResult'
import { openResult } from './openResult'
import { ResultCard } from './ResultCard'
import styles from './ResultGrid.module.css'

const GAP_PX = 12
/** The next page is asked for when this much is left. */
const LOAD_AT_PX = 600

interface ResultPart {
  title?: string
  results: Result[]
}

interface ResultGridProps {
  list: PagedList<Result>
  /** Parts of the list, each below its title; without them all stand together. */
  parts?: ResultPart[]
  /** At the most. */
  columns: number
  onMore: () => void
  /** One of them is opened. */
  onLeave: () => void
  /** In place of share and save. */
  renderCorner?: (result: Result) => ReactNode
}

/** How far the panel was scrolled that closed last, and the result that it began with: a new one is seen at once. */
const left = { first: '', top: 0 }

/** Earlier results in a panel behind a button, in columns that scroll by themselves. */
export function ResultGrid(props: ResultGridProps) {
  const { list, parts, onMore, onLeave, renderCorner } = props
  const { items, isLoading, isFailed, hasMore } = list
  const scrollRef = useRef<HTMLDivElement>(null)
  const shown: ResultPart[] = (parts ?? [{ results: items }]).filter(({ results }) => results.length > 0)
  // Few need less room, but titles need some.
  const longest = Math.max(parts ? 2 : 1, ...shown.map(({ results }) => results.length))
  const columns = hasMore ? props.columns : Math.min(props.columns, longest)
  const first = items[0]?.id ?? ''

  useLayoutEffect(() => {
    const scroller = scrollRef.current
    if (!scroller) return
    const { top } = left
    if (left.first !== first) return
    scroller.scrollTop = top
    // Its last rows are placed with the first frame.
    const frame = requestAnimationFrame(() => {
      scroller.scrollTop = top
    })
    return () => cancelAnimationFrame(frame)
  }, [first])

  function follow(left: number) {
    if (left < LOAD_AT_PX && hasMore && !isFailed) onMore()
  }
  function open(result: Result) {
    onLeave()
    openResult(result, items)
  }

  function renderContent() {
    if (items.length === 0) {
      if (isFailed) {
        return (
          <div className={styles.scroller}>
            <FailureLine onRetry={onMore} />
          </div>
        )
      }
      if (isLoading || hasMore) return <WaterfallSkeleton />
      return <EmptyState detail={i18n.get('Business_EmptyAlert_Text')} hasButton={false} imageSize={132} />
    }
    return (
      <div
        ref={scrollRef}
        className={styles.scroller}
        // When it closes, the page may be hidden already, and nothing in it scrolled.
        onScroll={({ currentTarget }) => Object.assign(left, { first, top: currentTarget.scrollTop })}
      >
        {shown.map(({ title, results }, index) => (
          <Fragment key={title ?? ''}>
            {title && <p className={styles.title}>{title}</p>}
            <MasonryGrid
              data={results}
              scrollRef={scrollRef}
              noRepeated
              gap={GAP_PX}
              columns={() => columns}
              onScroll={index === shown.length - 1 ? follow : undefined}
              renderer={result => (
                <ResultCard
                  result={result}
                  origin="history"
                  corner={renderCorner?.(result)}
                  onPress={() => open(result)}
                />
              )}
            />
          </Fragment>
        ))}
        <ListEnd hasMore={hasMore} isLoading={isLoading} isFailed={isFailed} onRetry={onMore} isShort />
      </div>
    )
  }
  return (
    <div className={styles.panel} style={{ '--share': columns / props.columns } as CSSProperties}>
      {renderContent()}
    </div>
  )
}
