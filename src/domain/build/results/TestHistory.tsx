import { useRef } from 'react'
import { useStore } from 'zustand'
import { ListEnd } from '#/domain/apps/lists/ListEnd'
import type { Result } from '#/domain/runs/model/readResult'
import { openResult } from '#/domain/runs/results/openResult'
import { ResultCard } from '#/domain/runs/results/ResultCard'
import grid from '#/domain/runs/results/ResultGrid.module.css'
import { WorkCorner } from '#/domain/runs/results/WorkCorner'
import { i18n } from '#/foundation/i18n/i18n'
import { EmptyState } from '#/ui-kit/feedback/EmptyState'
import { WaterfallSkeleton } from '#/ui-kit/feedback/screenSkeletons'
import { MasonryGrid } from '#/ui-kit/lists/MasonryGrid'
import type { Draft } from '../Draft'
import { versionWorks } from '../versionWorks'
import styles from './TestHistory.module.css'

const GAP_PX = 16
const COLUMNS = 4
/** The next page is asked for when this much is left. */
const LOAD_AT_PX = 600

interface TestHistoryProps<Content> {
  draft: Draft<Content>
  /** One of them is opened. */
  onLeave: () => void
}

/** What test runs of an open app have made: with its present version, any of which can be the cover, and before. */
export function TestHistory<Content>({ draft, onLeave }: TestHistoryProps<Content>) {
  const app = useStore(draft, state => state.app)
  const list = useStore(draft, state => state.works)
  const scrollRef = useRef<HTMLDivElement>(null)
  const { works: present } = versionWorks({ app, works: list })
  const earlier = list.items.filter(work => !present.includes(work))
  const loadMore = () => void draft.loadMoreWorks()

  function follow(left: number) {
    if (left < LOAD_AT_PX && list.hasMore && !list.isFailed) loadMore()
  }
  const renderCard = (work: Result) => (
    <ResultCard
      result={work}
      origin="history"
      corner={<WorkCorner work={work} isSharpenable={work.appVersionId === app.versionId} />}
      onPress={() => {
        onLeave()
        openResult(work, list.items)
      }}
    />
  )
  const part = { scrollRef, noRepeated: true, gap: GAP_PX, columns: () => COLUMNS, renderer: renderCard }

  if (list.items.length === 0 && !list.isFailed) {
    const isComing = list.isLoading || list.hasMore
    return (
      <div className={grid.panel}>
        {isComing ? (
          <WaterfallSkeleton />
        ) : (
          <EmptyState detail={i18n.get('Business_EmptyAlert_Text')} hasButton={false} imageSize={132} />
        )}
      </div>
    )
  }
  return (
    <div className={grid.panel}>
      <div ref={scrollRef} className={grid.scroller}>
        {present.length > 0 && (
          <MasonryGrid {...part} data={present} onScroll={earlier.length ? undefined : follow} />
        )}
        {earlier.length > 0 && (
          <>
            <p className={styles.divider}>{i18n.get('Build_OldCovers_Text')}</p>
            <MasonryGrid {...part} data={earlier} onScroll={follow} />
          </>
        )}
        <ListEnd {...list} onRetry={loadMore} isShort />
      </div>
    </div>
  )
}
