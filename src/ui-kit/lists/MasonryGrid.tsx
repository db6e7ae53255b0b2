import {
  type ReactNode,
  type Ref,
  type RefObject,
  useImperativeHandle,
  useLayoutEffect,
  useRef,
  useState,
} from 'react'
import { useScreenWidth } from '#/foundation/util/layoutContexts'
import { classNames } from '#/ui-kit/classNames'
import { observeSize } from '#/ui-kit/hooks/observeSize'
import type { ColumnLayout, ListItem, PlacedItem } from './ColumnLayout'
import styles from './MasonryGrid.module.css'
import { useColumnLayout, useItemHeight } from './useColumnLayout'

const SIDE_MARGINS_PX = 8

interface CellPosition {
  id: string
  top: number
  left: number
  height: number
}

export interface MasonryGridHandle {
  /** The element that scrolls the grid. */
  readonly scrollContainer: HTMLElement | null
  containerRef: RefObject<HTMLDivElement | null>
  /** By item id, followed by the item's index unless `noRepeated` is set. */
  readonly positions: Map<string, CellPosition>
}

export interface MasonryGridProps<Item extends ListItem> {
  data: readonly Item[]
  /** With `pure` off, the item also carries its place as `pos`. */
  renderer: (item: Item & { pos?: CellPosition }, index: number, columnWidth: number) => ReactNode
  /** Widest column in px. */
  max?: number
  /** Decides by the grid's width in place of `max`. */
  columns?: (width: number) => number
  gap?: number
  /** Px drawn above and below what can be seen. */
  distance?: number
  /**
   * Told how many px are left to the grid's end, and how many items have been scrolled to: at every scroll, and when
   * new cards end near the screen.
   */
  onScroll?: (distanceToBottom: number, reached: number) => void
  /** What scrolls the grid; without it the grid scrolls itself. */
  scrollRef?: RefObject<HTMLElement | null>
  pure?: boolean
  /** A hidden tab's grid rests. */
  active?: boolean
  /** No item stands in the list twice. */
  noRepeated?: boolean
  /** Drawn below the grid. */
  children?: ReactNode
  className?: string
  ref?: Ref<MasonryGridHandle>
}

/** A wall of cards of any height, each in the shortest column. Only the cards near the screen exist. */
export function MasonryGrid<Item extends ListItem>({
  data,
  renderer,
  max = 300,
  columns,
  gap = 4,
  distance = 1000,
  onScroll,
  scrollRef,
  pure = true,
  active = true,
  noRepeated = false,
  children,
  className,
  ref,
}: MasonryGridProps<Item>) {
  const boxRef = useRef<HTMLDivElement>(null)
  const gridRef = useRef<HTMLDivElement>(null)
  const width = useGridWidth(gridRef)
  const columnCount = columns?.(width) ?? Math.max(1, Math.ceil((width + gap) / max))
  const columnWidth = (width - (columnCount - 1) * gap) / columnCount

  const { layout, drawn } = useColumnLayout({
    items: data,
    columnCount,
    gap,
    hasRepeats: !noRepeated,
    margin: distance,
    isActive: active,
    listRef: gridRef,
    scrollRef: scrollRef ?? boxRef,
    onDistance: onScroll,
  })

  const columnStep = columnWidth + gap
  useImperativeHandle(ref, () => makeHandle({ layout, columnStep, gridRef, scrollRef: scrollRef ?? boxRef }))

  return (
    <div ref={boxRef} className={classNames(!scrollRef && styles.scroller, className)}>
      <div ref={gridRef} className={styles.grid} style={{ height: drawn.height }}>
        {drawn.cells.map(cell => (
          <MasonryCell
            key={cell.key}
            layout={layout}
            cell={cell}
            gridWidth={width}
            width={columnWidth}
            start={cell.column * columnStep}
            position={pure ? undefined : positionOf(cell, columnStep)}
            renderer={renderer}
          />
        ))}
      </div>
      {children}
    </div>
  )
}

function positionOf<Item extends ListItem>(cell: PlacedItem<Item>, columnStep: number): CellPosition {
  const { item, column, top, height } = cell
  return { id: item.id, top, left: column * columnStep, height }
}

interface HandleParts<Item extends ListItem> {
  layout: ColumnLayout<Item>
  columnStep: number
  gridRef: RefObject<HTMLDivElement | null>
  scrollRef: RefObject<HTMLElement | null>
}

const makeHandle = <Item extends ListItem>(parts: HandleParts<Item>): MasonryGridHandle => ({
  get scrollContainer() {
    return parts.scrollRef.current
  },
  containerRef: parts.gridRef,
  get positions() {
    const cells = [...parts.layout.getPositions()]
    return new Map(cells.map(([key, cell]) => [key, positionOf(cell, parts.columnStep)]))
  },
})

interface MasonryCellProps<Item extends ListItem> {
  layout: ColumnLayout<Item>
  cell: PlacedItem<Item>
  gridWidth: number
  width: number
  start: number
  position?: CellPosition
  renderer: MasonryGridProps<Item>['renderer']
}

function MasonryCell<Item extends ListItem>(props: MasonryCellProps<Item>) {
  const { layout, cell, gridWidth, width, start, position, renderer } = props
  const ref = useRef<HTMLDivElement>(null)
  useItemHeight(layout, cell.item, ref, gridWidth)
  return (
    <div
      ref={ref}
      className={styles.cell}
      style={{ width, insetInlineStart: start, transform: `translateY(${cell.top}px)` }}
    >
      {renderer(position ? { ...cell.item, pos: position } : cell.item, cell.index, width)}
    </div>
  )
}

/** A hidden grid keeps the width that it had. */
function useGridWidth(gridRef: RefObject<HTMLDivElement | null>): number {
  const screenWidth = useScreenWidth()
  const [width, setWidth] = useState(screenWidth - SIDE_MARGINS_PX)
  useLayoutEffect(() => {
    const grid = gridRef.current
    if (!grid) return
    const measure = () => setWidth(known => grid.clientWidth || known)
    measure()
    return observeSize(grid, measure)
  }, [])
  return width
}
