import { type ReactNode, type RefObject, useEffect, useEffectEvent, useState } from 'react'
import { classNames } from '#/ui-kit/classNames'
import { observeSize } from '#/ui-kit/hooks/observeSize'
import type { ListItem } from './ColumnLayout'
import styles from './HorizontalVirtualList.module.css'

const CELL_PX = 28
const SELECTED_CELL_PX = 44

interface CellRange {
  start: number
  end: number
}

interface HorizontalVirtualListProps<Item extends ListItem> {
  originalList: readonly Item[]
  /** The element that scrolls the strip sideways. */
  scrollContainerRef: RefObject<HTMLElement | null>
  itemRender: (item: Item, index: number) => ReactNode
  /** Px between two cells. */
  gap?: number
  /** Px drawn on both sides of what can be seen. */
  offsetHeight?: number
  /** Called when the drawn part comes to the last cell. */
  onReachEnd?: () => void
  selectedIndex?: number
  className?: string
}

/** A strip of small cells of one width, with a wider one for what is selected. */
export function HorizontalVirtualList<Item extends ListItem>({
  originalList,
  scrollContainerRef,
  itemRender,
  gap = 0,
  offsetHeight = 1000,
  onReachEnd,
  selectedIndex = -1,
  className,
}: HorizontalVirtualListProps<Item>) {
  const count = originalList.length
  const [range, setRange] = useState<CellRange>({ start: 0, end: -1 })

  /** Where a cell begins. */
  function startOf(index: number): number {
    const extra = index > selectedIndex && selectedIndex >= 0 ? SELECTED_CELL_PX - CELL_PX : 0
    return index * (CELL_PX + gap) + extra
  }

  function findCellAt(px: number): number {
    let index = 0
    while (index < count && startOf(index + 1) <= px) index++
    return index
  }

  const follow = useEffectEvent(() => {
    const scroller = scrollContainerRef.current
    if (!scroller || scroller.clientWidth === 0 || count === 0) return
    // Negative where the page runs from right to left.
    const position = Math.abs(scroller.scrollLeft)
    const start = findCellAt(position - offsetHeight)
    const end = findCellAt(position + scroller.clientWidth + offsetHeight)
    if (start === range.start && end === range.end) return
    setRange({ start, end })
    if (end === count) onReachEnd?.()
  })

  useEffect(() => {
    const scroller = scrollContainerRef.current
    if (!scroller) return
    const handleScroll = () => follow()
    scroller.addEventListener('scroll', handleScroll, { passive: true })
    const stopObserving = observeSize(scroller, handleScroll)
    return () => {
      scroller.removeEventListener('scroll', handleScroll)
      stopObserving()
    }
  }, [scrollContainerRef])

  useEffect(() => follow(), [count, selectedIndex, gap])

  const drawn = originalList.slice(range.start, range.end + 1)
  return (
    <div className={classNames(styles.strip, className)}>
      <div style={{ width: startOf(range.start) }} />
      {drawn.map((item, offset) => {
        const index = range.start + offset
        const width = index === selectedIndex ? SELECTED_CELL_PX : CELL_PX
        return (
          <div key={item.id} style={{ width, marginInlineEnd: gap }}>
            {itemRender(item, index)}
          </div>
        )
      })}
      <div style={{ width: startOf(count) - startOf(range.start + drawn.length) }} />
    </div>
  )
}
