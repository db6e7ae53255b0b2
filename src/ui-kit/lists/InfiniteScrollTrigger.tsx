import { type ComponentProps, type ReactNode, useEffect, useEffectEvent, useRef } from 'react'
import { LoadingIndicator } from '#/ui-kit/feedback/LoadingIndicator'

const LOADING = <LoadingIndicator text="" />

export interface InfiniteScrollTriggerProps extends ComponentProps<'div'> {
  /** Asks for the next page; runs when the end of the list comes into view. */
  callback: () => void
  isFirstLoad?: boolean
  /** There is no further page. */
  done?: boolean
  loadingElement?: ReactNode
}

/** Puts a loading sign below a list and asks for the next page when it can be seen. */
export function InfiniteScrollTrigger({
  callback,
  isFirstLoad = false,
  done = false,
  loadingElement = LOADING,
  children,
  ...rest
}: InfiniteScrollTriggerProps) {
  const sentinelRef = useRef<HTMLDivElement>(null)
  const loadMore = useEffectEvent(callback)

  useEffect(() => {
    const sentinel = sentinelRef.current
    if (!sentinel || isFirstLoad) return
    const observer = new IntersectionObserver(([entry]) => entry.isIntersecting && loadMore())
    observer.observe(sentinel)
    return () => observer.disconnect()
    // A page too short to push the sign away has brought new children: look again.
  }, [done, isFirstLoad, children])

  return (
    <div {...rest}>
      {children}
      {!done && <div ref={sentinelRef}>{loadingElement}</div>}
    </div>
  )
}
