import {
  type ReactNode,
  type Ref,
  type RefObject,
  useEffect,
  useEffectEvent,
  useImperativeHandle,
  useRef,
  useState,
} from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { vibrate } from '#/foundation/platform/hostBridge'
import { classNames } from '#/ui-kit/classNames'
import { MoonPhase } from '#/ui-kit/feedback/MoonPhase'
import { Spinner } from '#/ui-kit/feedback/Spinner'
import { findInnerScroller, findScroller, scrollTargetOf } from '#/ui-kit/hooks/findScroller'
import { attachPullGesture } from './attachPullGesture'
import styles from './PullToRefresh.module.css'

/** Pull distance in px at which the layer behind the content is fully there. */
const OPAQUE_AT_PX = 65
const MOON_STEPS = 16
const THRESHOLD_TICK_MS = 12
/**
 * At the top of a list the browser leaves fingers that go down to us, so that our handlers can be passive: the
 * list scrolls without asking them.
 */
const PULLABLE_TOUCH_ACTION = 'pan-x pan-down pinch-zoom'

function setTouchAction({ style }: HTMLElement, touchAction: string): void {
  if (style.touchAction !== touchAction) style.touchAction = touchAction
}

export interface PullToRefreshHandle {
  /** Refreshes as if the user had pulled and let go. */
  refresh: () => void
}

export interface PullToRefreshProps {
  onRefresh: () => Promise<unknown>
  isPullable?: boolean
  canFetchMore?: boolean
  onFetchMore?: () => Promise<unknown>
  /** Pull distance in px from which letting go refreshes. */
  pullDownThreshold?: number
  maxPullDownDistance?: number
  /** The content follows the finger by this fraction: 2 means half as far. */
  resistance?: number
  /** Px to the end of the content from which the next page is asked for. */
  fetchMoreThreshold?: number
  refreshingContent?: ReactNode
  pullingContent?: ReactNode
  /** Receives the box around the content. */
  scrollRef?: Ref<HTMLDivElement>
  /** Give the grid's handle where the content scrolls inside of this box. */
  checkPullableRef?: RefObject<{ readonly scrollContainer: HTMLElement | null } | null>
  backgroundColor?: string
  className?: string
  children: ReactNode
  ref?: Ref<PullToRefreshHandle>
}

/** Lets a list be pulled down to load it anew: a moon fills on the way, and full means let go. */
export function PullToRefresh({
  onRefresh,
  isPullable = true,
  canFetchMore = false,
  onFetchMore,
  pullDownThreshold = 67,
  maxPullDownDistance = 95,
  resistance = 1,
  fetchMoreThreshold = 100,
  refreshingContent,
  pullingContent,
  scrollRef,
  checkPullableRef,
  backgroundColor,
  className,
  children,
  ref,
}: PullToRefreshProps) {
  const contentRef = useRef<HTMLDivElement>(null)
  const layerRef = useRef<HTMLDivElement>(null)
  const distanceRef = useRef(0)
  const [state, setState] = useState<'resting' | 'pulling' | 'refreshing'>('resting')
  const [moonPhase, setMoonPhase] = useState(0)
  const [isFetchingMore, setIsFetchingMore] = useState(false)

  /** Straight to the elements: the finger does not wait for a render. */
  function moveTo(distance: number) {
    distanceRef.current = distance
    if (contentRef.current)
      contentRef.current.style.transform = distance > 0 ? `translateY(${distance}px)` : ''
    if (layerRef.current) layerRef.current.style.opacity = String(Math.min(1, distance / OPAQUE_AT_PX))
  }

  function rest() {
    moveTo(0)
    setState('resting')
  }

  function refresh() {
    if (state === 'refreshing') return
    setState('refreshing')
    moveTo(pullDownThreshold)
    onRefresh().then(rest, rest)
  }

  useImperativeHandle(ref, () => ({ refresh }))
  useImperativeHandle(scrollRef, () => contentRef.current as HTMLDivElement, [])

  function getScroller(): HTMLElement | null {
    const content = contentRef.current
    if (!content) return null
    return checkPullableRef?.current?.scrollContainer ?? findInnerScroller(content) ?? findScroller(content)
  }

  const canStart = useEffectEvent((target: Element) => {
    if (state === 'refreshing') return false
    if (checkPullableRef && checkPullableRef.current?.scrollContainer?.scrollTop !== 0) return false
    for (let above: Element | null = target; above; above = above.parentElement) {
      if (above.scrollTop > 0) return false
    }
    return (contentRef.current?.getBoundingClientRect().top ?? -1) >= 0
  })

  const pull = useEffectEvent((travel: number) => {
    const distance = Math.min(travel / resistance, maxPullDownDistance)
    if (distance >= pullDownThreshold && distanceRef.current < pullDownThreshold) vibrate(THRESHOLD_TICK_MS)
    moveTo(distance)
    setState('pulling')
    setMoonPhase(Math.floor(Math.min(1, distance / pullDownThreshold) * MOON_STEPS) / MOON_STEPS)
  })

  const release = useEffectEvent(() => {
    if (distanceRef.current >= pullDownThreshold) refresh()
    else rest()
  })

  useEffect(() => {
    const content = contentRef.current
    if (!content || !isPullable) return
    return attachPullGesture(content, { canStart, onPull: pull, onRelease: release })
  }, [isPullable])

  const fetchMore = useEffectEvent(() => {
    const content = contentRef.current
    const scroller = getScroller()
    if (!content || !scroller?.clientHeight || !canFetchMore || !onFetchMore || isFetchingMore) return
    const screenEnd = scroller.getBoundingClientRect().top + scroller.clientHeight
    const end = scroller === document.documentElement ? innerHeight : screenEnd
    if (content.getBoundingClientRect().bottom - end >= fetchMoreThreshold) return
    setIsFetchingMore(true)
    const finish = () => setIsFetchingMore(false)
    onFetchMore().then(finish, finish)
  })

  useEffect(() => fetchMore(), [children, canFetchMore])

  useEffect(() => {
    const content = contentRef.current
    const scroller = getScroller()
    if (!content || !scroller || !isPullable) return
    const surface = content.contains(scroller) ? scroller : content
    const handleScroll = () => {
      setTouchAction(surface, scroller.scrollTop > 0 ? '' : PULLABLE_TOUCH_ACTION)
      fetchMore()
    }
    setTouchAction(surface, scroller.scrollTop > 0 ? '' : PULLABLE_TOUCH_ACTION)
    const target = scrollTargetOf(scroller)
    target.addEventListener('scroll', handleScroll, { passive: true })
    return () => {
      target.removeEventListener('scroll', handleScroll)
      setTouchAction(surface, '')
    }
  }, [children, isPullable])

  const refreshingView = refreshingContent ?? <RefreshingHint />
  return (
    <div
      className={classNames(styles.box, state === 'pulling' && styles.pulling, className)}
      style={{ backgroundColor }}
    >
      <div
        ref={layerRef}
        className={styles.layer}
        style={{ height: pullDownThreshold }}
        aria-hidden={state !== 'refreshing'}
      >
        {state === 'refreshing' ? refreshingView : (pullingContent ?? <PullingHint phase={moonPhase} />)}
      </div>
      <div ref={contentRef} className={styles.content}>
        {children}
        {isFetchingMore && refreshingView}
      </div>
    </div>
  )
}

function PullingHint({ phase }: { phase: number }) {
  return (
    <div className={styles.hint}>
      <MoonPhase phase={phase} />
      {i18n.get('Common_loading_Loosing')}
    </div>
  )
}

function RefreshingHint() {
  return (
    <div className={styles.hint} role="status">
      <Spinner size={24} /> {i18n.get('Common_Pull_Loading')}...
    </div>
  )
}
