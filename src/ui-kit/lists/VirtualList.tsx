import { type ComponentType, type ReactNode, type RefObject, useEffect, useLayoutEffect, useRef } from 'react'
import type { ExposureItem } from '#/analytics/exposure/createExposureObserver'
import { useExposureObserver } from '#/analytics/exposure/useExposureObserver'
import type { Id, PageInfo } from '#/foundation/api/records/common'
import { i18n } from '#/foundation/i18n/i18n'
import { LoadingIndicator } from '#/ui-kit/feedback/LoadingIndicator'
import { findScroller } from '#/ui-kit/hooks/findScroller'
import type { ColumnLayout, ListItem } from './ColumnLayout'
import { useColumnLayout, useItemHeight } from './useColumnLayout'
import styles from './VirtualList.module.css'

interface ListExposure<Item> {
  /** Receives each row once, together with all others that were seen since the last time. */
  send: (ids: string[], items: ExposureItem[]) => void
  onSendInView?: (id: string) => void
  /** The id under which a row is reported; by default that of its resource, else its own. */
  idGetter?: (item: Item) => string
}

export interface VirtualListProps<Item extends ListItem> {
  originalList: readonly Item[]
  scrollContainerRef: RefObject<HTMLElement | null>
  /** Rows may have any height and are measured by the list. */
  itemRender: (item: Item, index: number) => ReactNode
  /** Px drawn above and below what can be seen. */
  offsetHeight?: number
  /** Px between two rows. */
  gap?: number
  isLoading?: boolean
  page?: Partial<Pick<PageInfo, 'hasMore'>>
  showBottomTips?: boolean
  /** Called again and again while the end is near: ask for a page only if there is one and none is on its way. */
  onReachEnd?: () => void
  Empty?: ComponentType
  Skeleton?: ComponentType
  LoadingMore?: ComponentType
  exposure?: ListExposure<Item>
  /** Asked once: the row that is seen first, at the upper edge or in the middle. */
  openAt?: () => { id?: Id; isCentred?: boolean }
  className?: string
}

const getReportedId = (item: ListItem & { resource?: { id?: string } }): string =>
  item.resource?.id ?? item.id

/** A column of rows of any height, of which only those near the screen exist. */
export function VirtualList<Item extends ListItem>({
  originalList,
  scrollContainerRef,
  itemRender,
  offsetHeight = 2000,
  gap = 0,
  isLoading = false,
  page,
  showBottomTips = true,
  onReachEnd,
  Empty,
  Skeleton = ListSkeleton,
  LoadingMore = LoadingIndicator,
  exposure,
  openAt,
  className,
}: VirtualListProps<Item>) {
  const listRef = useRef<HTMLDivElement>(null)
  const observer = useExposureObserver(exposure)
  const { layout, drawn } = useColumnLayout({
    items: originalList,
    gap,
    margin: offsetHeight,
    listRef,
    scrollRef: scrollContainerRef,
    onDistance: distance => distance <= offsetHeight && onReachEnd?.(),
  })
  // The rows on the screen have been measured by now: the others are guessed by them.
  useLayoutEffect(() => {
    const { id, isCentred } = openAt?.() ?? {}
    const list = listRef.current
    const cell = id && layout.getPositions().get(id)
    if (!cell || !list) return
    // The reference to it is filled after this.
    const scroller = findScroller(list)
    const top = list.getBoundingClientRect().top - scroller.getBoundingClientRect().top + cell.top
    scroller.scrollTop += isCentred ? top - (scroller.clientHeight - cell.height) / 2 : top
  }, [])

  const { cells, height, heightBelow } = drawn
  const isEmpty = originalList.length === 0

  function renderFooter(): ReactNode {
    if (isLoading && isEmpty) return <Skeleton />
    if (isLoading && page?.hasMore) return <LoadingMore />
    if (isEmpty) return !page?.hasMore && Empty && <Empty />
    return showBottomTips && <p className={styles.end}>{i18n.get('Comment_NoMore_Text')}</p>
  }

  return (
    <div className={className}>
      <div ref={listRef}>
        {/* Boxes rather than paddings: a padding that changes would switch off the browser's scroll anchoring. */}
        <div style={{ height: cells[0]?.top ?? 0 }} />
        {cells.map(({ key, item, index }) => (
          <ListRow
            key={key}
            layout={layout}
            item={item}
            index={index}
            gap={gap}
            reportedId={(exposure?.idGetter ?? getReportedId)(item)}
            observer={observer}
            itemRender={itemRender}
          />
        ))}
        <div style={{ height: cells.length > 0 ? heightBelow : height }} />
      </div>
      {renderFooter()}
    </div>
  )
}

interface ListRowProps<Item extends ListItem> {
  layout: ColumnLayout<Item>
  item: Item
  index: number
  gap: number
  reportedId: string
  observer?: ReturnType<typeof useExposureObserver>
  itemRender: VirtualListProps<Item>['itemRender']
}

function ListRow<Item extends ListItem>(props: ListRowProps<Item>) {
  const { layout, item, index, gap, reportedId, observer, itemRender } = props
  const ref = useRef<HTMLDivElement>(null)
  useItemHeight(layout, item, ref)

  useEffect(() => {
    const row = ref.current
    if (!row || !observer) return
    observer.observe(row)
    return () => observer.unobserve(row)
  }, [observer])

  return (
    <div ref={ref} className={styles.row} style={{ marginBlockEnd: gap }} data-id={reportedId}>
      {itemRender(item, index)}
    </div>
  )
}

function ListSkeleton() {
  return (
    <div aria-hidden>
      <div className={`${styles.skeleton} common_skeleton_gradient`} />
      <div className={`${styles.skeleton} common_skeleton_gradient`} />
    </div>
  )
}
