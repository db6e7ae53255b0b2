import {
  type RefObject,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useRef,
  useState,
  useSyncExternalStore,
} from 'react'
import { findScroller, scrollTargetOf } from '#/ui-kit/hooks/findScroller'
import { observeSize } from '#/ui-kit/hooks/observeSize'
import { ColumnLayout, type ListItem } from './ColumnLayout'

interface Options<Item> {
  items: readonly Item[]
  columnCount?: number
  gap?: number
  hasRepeats?: boolean
  /** Px drawn above and below what can be seen. */
  margin: number
  isActive?: boolean
  listRef: RefObject<HTMLElement | null>
  scrollRef?: RefObject<HTMLElement | null>
  /**
   * Told at every scroll, and when a list that has changed ends within the margin: a short one never scrolls.
   * Also how many items have come onto the screen up to now.
   */
  onDistance?: (distanceToEnd: number, reached: number) => void
}

/** Keeps a list's layout in step with its items and its scroller. The view is drawn again only when `drawn` changes. */
export function useColumnLayout<Item extends ListItem>({
  items,
  columnCount,
  gap,
  hasRepeats,
  margin,
  isActive = true,
  listRef,
  scrollRef,
  onDistance,
}: Options<Item>) {
  // Filled at once: cards that came with an effect would all be built in one go, however long that takes.
  const [layout] = useState(() => {
    const newLayout = new ColumnLayout<Item>()
    newLayout.look(0, innerHeight, margin)
    newLayout.arrange({ items, columnCount, gap, hasRepeats })
    return newLayout
  })
  const drawn = useSyncExternalStore(layout.subscribe, layout.getWindow)
  const seenBottom = useRef(innerHeight)

  useLayoutEffect(() => {
    layout.arrange({ items, columnCount, gap, hasRepeats })
  }, [layout, items, columnCount, gap, hasRepeats])

  const tellDistance = useEffectEvent(() => {
    const { cells, height } = layout.getWindow()
    const lastSeen = cells.findLast(({ top }) => top < seenBottom.current)
    onDistance?.(height - seenBottom.current, lastSeen ? lastSeen.index + 1 : 0)
  })

  useEffect(() => {
    const list = listRef.current
    if (!isActive || !list) return
    const scroller = scrollRef?.current ?? findScroller(list)

    function follow() {
      const { clientHeight } = scroller
      if (!list || clientHeight === 0) return
      const edge = scroller === document.documentElement ? 0 : scroller.getBoundingClientRect().top
      const top = edge - list.getBoundingClientRect().top
      seenBottom.current = top + clientHeight
      layout.look(top, top + clientHeight, margin)
    }

    function handleScroll() {
      follow()
      tellDistance()
    }

    follow()
    const target = scrollTargetOf(scroller)
    target.addEventListener('scroll', handleScroll, { passive: true })
    const stopObserving = observeSize(scroller, follow)
    return () => {
      target.removeEventListener('scroll', handleScroll)
      stopObserving()
    }
  }, [layout, isActive, margin])

  useEffect(() => {
    if (isActive && items.length > 0 && drawn.height <= seenBottom.current + margin) tellDistance()
  }, [isActive, items, drawn.height])

  return { layout, drawn }
}

/**
 * Reports the height of a list's item now and whenever it changes. One that was drawn for another width of the list is
 * about to change: it may be gone before it tells.
 */
export function useItemHeight<Item extends ListItem>(
  layout: ColumnLayout<Item>,
  item: Item,
  ref: RefObject<HTMLElement | null>,
  listWidth?: number,
): void {
  useLayoutEffect(() => {
    const element = ref.current
    if (!element) return
    function measure() {
      if (!element) return
      const isFitting = listWidth === undefined || element.parentElement?.clientWidth === listWidth
      if (isFitting) layout.measure(item, element.offsetHeight)
    }
    measure()
    return observeSize(element, measure)
  }, [layout, item, listWidth])
}
