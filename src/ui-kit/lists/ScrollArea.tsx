/*
 * Wraps content in an element that scrolls and reports its position and overflow through callbacks
 * and an imperative handle. Scroll events go through `findEdge` to the caller, while size changes
 * go through a separate check that runs only with `checkOverallScrollable`. That check keeps its
 * last result in a ref, which serves both to notice a change and to answer `getScrollable`. Views
 * inside reach the scrolling element through `ScrollContainerContext`. The pointer only governs
 * whether the bars show, with a timer that delays hiding them.
 */
import {
  type CSSProperties,
  type ReactNode,
  type Ref,
  useEffect,
  useEffectEvent,
  useImperativeHandle,
  useRef,
  useState,
} from 'react'
import { classNames } from '#/ui-kit/classNames'
import { observeSize } from '#/ui-kit/hooks/observeSize'
import styles from './ScrollArea.module.css'
import { ScrollContainerContext } from './ScrollContainerContext'

const STEP_PX = 5

type ScrollEdge = 'left' | 'right' | 'top' | 'bottom' | 'middle' | 'none'

interface ScrollAreaHandle {
  scroll: (action: (scroller: HTMLElement) => void) => void
  scrollUp: (stepPx?: number) => void
  scrollDown: (stepPx?: number) => void
  setScrollVertical: (top: number, isSmooth?: boolean) => void
  getScrollContainer: () => HTMLElement | null
  /** Whether the content runs over, once that has been looked at. */
  getScrollable: () => boolean | undefined
  getContainerHeight: () => number
  getVerticalScroll: () => number
}

interface ScrollAreaProps {
  children: ReactNode
  className?: string
  style?: CSSProperties
  /** Scroll bars show while the pointer is over the area; otherwise never. */
  autoDisappear?: boolean
  /** Milliseconds that they stay after it has left. */
  appearDuration?: number
  onScroll?: (scroller: HTMLElement) => void
  /** Told at every scroll which edge the user has come to, and "none" when there is nothing to scroll. */
  scrollToEnd?: (edge: ScrollEdge) => void
  /** Told when the content begins or ceases to run over; needs `checkOverallScrollable`. */
  scrollHandle?: (isScrollable: boolean) => void
  checkOverallScrollable?: boolean
  /** Steps are animated. */
  smoothScroll?: boolean
  ref?: Ref<ScrollAreaHandle>
}

/**
 * Names one edge only, and the horizontal ones come first: content that runs over both ways and
 * stands at its left reports "left" even when it is also at the bottom. It never returns "none";
 * that comes from the overflow check.
 */
function findEdge(scroller: HTMLElement): ScrollEdge {
  const { scrollWidth, clientWidth, scrollHeight, clientHeight, scrollTop } = scroller
  // Negative where the page runs from right to left: there the start is on the right.
  const isRtl = getComputedStyle(scroller).direction === 'rtl'
  const fromStart = Math.abs(scroller.scrollLeft)
  if (scrollWidth > clientWidth) {
    if (fromStart === 0) return isRtl ? 'right' : 'left'
    // Positions can be fractions, so the sum may stay just below the full width. Scrolled to 699.5
    // with 300 in view, 999.5 is rounded up and meets a width of 1000.
    if (Math.ceil(fromStart + clientWidth) >= scrollWidth) return isRtl ? 'left' : 'right'
  }
  if (scrollHeight > clientHeight) {
    if (scrollTop === 0) return 'top'
    if (Math.ceil(scrollTop + clientHeight) >= scrollHeight) return 'bottom'
  }
  // Also the answer when neither direction runs over.
  return 'middle'
}

/** A region that scrolls by itself and says where it stands. */
export function ScrollArea({
  children,
  className,
  style,
  autoDisappear = true,
  appearDuration = 0,
  onScroll,
  scrollToEnd,
  scrollHandle,
  checkOverallScrollable = false,
  smoothScroll = false,
  ref,
}: ScrollAreaProps) {
  const areaRef = useRef<HTMLDivElement>(null)
  const contentRef = useRef<HTMLDivElement>(null)
  // A ref, since nothing drawn depends on it. It stays undefined until the first check, and for
  // good without `checkOverallScrollable`.
  const isScrollable = useRef<boolean>(undefined)
  const hideTimer = useRef(0)
  const [hasBars, setHasBars] = useState(false)

  const scrollBy = (top: number) =>
    areaRef.current?.scrollBy({ top, behavior: smoothScroll ? 'smooth' : 'instant' })

  // Made anew at every render, so that the steps follow the current `smoothScroll`.
  // `setScrollVertical` takes its own flag and ignores that prop.
  useImperativeHandle(ref, () => ({
    scroll: action => areaRef.current && action(areaRef.current),
    scrollUp: (stepPx = STEP_PX) => scrollBy(-stepPx),
    scrollDown: (stepPx = STEP_PX) => scrollBy(stepPx),
    setScrollVertical: (top, isSmooth = false) =>
      areaRef.current?.scrollTo({ top, behavior: isSmooth ? 'smooth' : 'instant' }),
    getScrollContainer: () => areaRef.current,
    getScrollable: () => isScrollable.current,
    getContainerHeight: () => areaRef.current?.clientHeight ?? 0,
    getVerticalScroll: () => areaRef.current?.scrollTop ?? 0,
  }))

  const checkOverflow = useEffectEvent(() => {
    const area = areaRef.current
    if (!area) return
    const runsOver = area.scrollWidth > area.clientWidth || area.scrollHeight > area.clientHeight
    // Before the first check the content counts as fitting. Content that fits from the start
    // therefore brings no `scrollHandle` call, while content that runs over is told at once.
    const didRunOver = isScrollable.current ?? false
    isScrollable.current = runsOver
    // Told at each check that finds nothing to scroll, not only at a change.
    if (!runsOver) scrollToEnd?.('none')
    if (runsOver !== didRunOver) scrollHandle?.(runsOver)
  })

  useEffect(() => {
    const area = areaRef.current
    const content = contentRef.current
    if (!checkOverallScrollable || !area || !content) return
    const check = () => checkOverflow()
    check()
    // Both are watched because either can change the answer: the area when its surroundings give
    // it another size, the content when its children grow or shrink.
    const stops = [observeSize(area, check), observeSize(content, check)]
    return () => {
      for (const stop of stops) stop()
    }
  }, [checkOverallScrollable])

  // A pointer may have left shortly before the area is removed; the pending timer must not outlive
  // it.
  useEffect(() => () => clearTimeout(hideTimer.current), [])

  function showBars() {
    // Coming back before `appearDuration` is over cancels the hiding, so the bars stay without a
    // flicker.
    clearTimeout(hideTimer.current)
    if (autoDisappear) setHasBars(true)
  }

  function hideBars() {
    hideTimer.current = window.setTimeout(() => setHasBars(false), appearDuration)
  }

  function handleScroll() {
    const area = areaRef.current
    if (!area) return
    scrollToEnd?.(findEdge(area))
    onScroll?.(area)
  }

  return (
    <ScrollContainerContext value={areaRef}>
      <div
        ref={areaRef}
        className={classNames(styles.area, hasBars && styles.hasBars, className)}
        style={style}
        onPointerEnter={showBars}
        onPointerLeave={hideBars}
        onScroll={handleScroll}
      >
        <div ref={contentRef} className={styles.content}>
          {children}
        </div>
      </div>
    </ScrollContainerContext>
  )
}
