/*
 * Deals cards out to columns, whose number follows from the width of a container or of the window,
 * and draws them or a loading or empty state in their stead. The placement is kept in state
 * together with the data and the column count it was made from, and is made anew during render
 * when either differs. The drawn columns, the handle, the report to `onDataChange` and the watched
 * first card all read that placement, not `data`. Hence old cards can stay during a reload
 * although `data` is already empty.
 */
import {
  type CSSProperties,
  type ReactNode,
  type Ref,
  type RefObject,
  useEffect,
  useEffectEvent,
  useImperativeHandle,
  useRef,
  useState,
} from 'react'
import { classNames } from '#/ui-kit/classNames'
import { LoadingIndicator } from '#/ui-kit/feedback/LoadingIndicator'
import { observeSize } from '#/ui-kit/hooks/observeSize'
import {
  countColumns,
  type ExtraHeight,
  interleaveColumns,
  type PlacedCard,
  placeInColumns,
  type WaterfallColumnOption,
  type WaterfallItem,
} from './placeInColumns'
import styles from './WaterfallList.module.css'

/**
 * One shared array, because the placement is compared with `data` by reference: a fresh `[]` as
 * the default would differ at every render and place the cards without end.
 */
const NO_ITEMS: never[] = []
const LOADING = <LoadingIndicator className={styles.loading} />
const LOADING_MORE = <LoadingIndicator className={styles.loadingMore} />
const END = <div className={styles.end} />

export interface WaterfallListHandle<Item> {
  columnsData: PlacedCard<Item>[][]
}

export interface WaterfallListProps<Item extends WaterfallItem> {
  data?: readonly Item[]
  /** At least one rule. */
  columnOptions: readonly WaterfallColumnOption[]
  /** The element whose width counts, instead of the window. */
  containerRef?: RefObject<HTMLElement | null>
  waterfallItemRender: (item: PlacedCard<Item>, indexInColumn: number, dataIndex: number) => ReactNode
  /** Px that a card adds below its picture. */
  offsetHeight?: ExtraHeight<Item>
  loading?: boolean
  loadingMore?: boolean
  noMore?: boolean
  /** Keeps the cards on the screen while they are loaded anew. */
  savePreData?: boolean
  loadingRender?: ReactNode
  loadingMoreRender?: ReactNode
  noMoreTipRender?: ReactNode
  emptyStatusRender?: ReactNode
  title?: ReactNode
  titleClassName?: string
  className?: string
  columnClassName?: string
  style?: CSSProperties
  /** Receives the cards row by row whenever they were placed. */
  onDataChange?: (cards: PlacedCard<Item>[]) => void
  onFirstItemResize?: (size: { width: number; height: number }) => void
  ref?: Ref<WaterfallListHandle<Item>>
}

/** Cards in columns, by the known sizes of their pictures. For long feeds take `MasonryGrid`. */
export function WaterfallList<Item extends WaterfallItem>({
  data = NO_ITEMS,
  columnOptions,
  containerRef,
  waterfallItemRender,
  offsetHeight = 0,
  loading = false,
  loadingMore = false,
  noMore = false,
  savePreData = false,
  loadingRender = LOADING,
  loadingMoreRender = LOADING_MORE,
  noMoreTipRender = END,
  emptyStatusRender,
  title,
  titleClassName,
  className,
  columnClassName,
  style,
  onDataChange,
  onFirstItemResize,
  ref,
}: WaterfallListProps<Item>) {
  const width = useContainerWidth(containerRef)
  const count = countColumns(columnOptions, width)
  const place = () => ({
    data,
    count,
    columns: placeInColumns(data, columnOptions, width, offsetHeight),
  })
  // A little more or less width must not make cards change their column.
  const [placed, setPlaced] = useState(place)
  // Compared by reference: a list that was changed in place keeps its old placement.
  const isStale = placed.data !== data || placed.count !== count
  // While a list is loaded anew it may be empty for a moment; the cards of before stay.
  const isKept = savePreData && loading && data.length === 0 && placed.data.length > 0
  // Set while rendering, so React runs the component again before any child sees the outdated
  // columns. The second run finds `data` and `count` equal and goes on.
  if (isStale && !isKept) setPlaced(place())
  const { columns } = placed

  useImperativeHandle(ref, () => ({ columnsData: columns }))
  // An effect event reads the newest callback, so a parent that passes a new function at each
  // render is not told again; only new columns count.
  const tellChange = useEffectEvent(() => onDataChange?.(interleaveColumns(columns)))
  useEffect(() => tellChange(), [columns])

  const firstCardRef = useRef<HTMLDivElement>(null)
  const tellSize = useEffectEvent(({ offsetWidth, offsetHeight }: HTMLElement) =>
    onFirstItemResize?.({ width: offsetWidth, height: offsetHeight }),
  )
  const firstCard = columns[0][0]
  const isFirstWatched = Boolean(onFirstItemResize && firstCard)
  useEffect(() => {
    const element = firstCardRef.current
    if (isFirstWatched && element) return observeSize(element, card => tellSize(card))
  }, [isFirstWatched])

  // Counts start at 1 and positions at 0: three columns take their gaps and margins from the third
  // rule.
  const active = columnOptions[count - 1]
  const { maxWidth, columnGap = 0, rowGap = 0, bothSideMargin, marginLeft = 0, marginRight = 0 } = active
  // With a gap of 8 in the first rule and 3 columns this gives 15. A width of 630 without side
  // margins then makes a card width of 630 / 3 = 210 px and a column width of (630 - 30) / 3 - 4 =
  // 196 px.
  const gapAtCards = (columnOptions[0].columnGap ?? 0) + 10 - count
  const areaStyle = {
    maxWidth,
    columnGap,
    '--card-width': `${width / count}px`,
    '--column-width': `${(width - gapAtCards * (count - 1) - marginLeft - marginRight) / count - 4}px`,
  } as CSSProperties

  function renderColumns(): ReactNode {
    return (
      <div className={classNames('waterFallContent', styles.columns)} style={areaStyle}>
        {columns.map((column, columnIndex) => (
          <div
            // biome-ignore lint/suspicious/noArrayIndexKey: a column is its place.
            key={columnIndex}
            className={classNames('waterFallColumnItem', styles.column, columnClassName)}
            style={{ rowGap }}
          >
            {column.map((card, index) => (
              <div
                key={card.dataIndex}
                ref={card === firstCard ? firstCardRef : undefined}
                className={styles.card}
                style={{ containIntrinsicBlockSize: estimateHeight(card, width / count) }}
              >
                {waterfallItemRender(card, index, card.dataIndex)}
              </div>
            ))}
          </div>
        ))}
      </div>
    )
  }

  // Loading is asked about before emptiness, or a first load would show the empty state.
  function renderContent(): ReactNode {
    const hasCards = placed.data.length > 0
    if (loading && !(savePreData && hasCards)) return loadingRender
    if (!hasCards) return emptyStatusRender
    return (
      <>
        {renderColumns()}
        {loadingMore && loadingMoreRender}
        {noMore && !loading && !loadingMore && noMoreTipRender}
      </>
    )
  }

  return (
    <div className={className} style={{ paddingInline: bothSideMargin, ...style }}>
      {title && (
        <div className={classNames(styles.title, titleClassName)} style={{ maxWidth }}>
          {title}
        </div>
      )}
      {renderContent()}
    </div>
  )
}

/**
 * A picture of 300 by 600 in a column of 200 px gives `auto 400px`. With `auto` the browser
 * prefers a size it remembers from rendering the card; the estimate serves until then.
 */
const estimateHeight = ({ width, height }: WaterfallItem, columnWidth: number): string =>
  `auto ${Math.round((columnWidth * height) / width)}px`

/** A hidden container keeps the width that it had. */
function useContainerWidth(containerRef?: RefObject<HTMLElement | null>): number {
  // The container's element may not exist yet at the first render, so the window's width stands in
  // until the effect measures.
  const [width, setWidth] = useState(() => innerWidth)

  useEffect(() => {
    const container = containerRef?.current
    const measure = () => setWidth(known => (container ? container.clientWidth : innerWidth) || known)
    measure()
    if (container) return observeSize(container, measure)
    addEventListener('resize', measure)
    return () => removeEventListener('resize', measure)
  }, [containerRef])

  return width
}
