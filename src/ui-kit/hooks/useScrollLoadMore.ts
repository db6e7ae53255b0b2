import { type RefObject, useEffect, useEffectEvent } from 'react'
import { throttle } from './throttle'

interface Options {
  scrollRef: RefObject<HTMLElement | null>
  /** Holds the list, where more than the list scrolls. */
  containerRef?: RefObject<HTMLElement | null>
  onLoadMore: () => void
  /** Px before the end. */
  offset?: number
  /** Milliseconds between two checks. */
  throttle?: number
}

/** Asks for more when the end of a list is scrolled into view. The view is never drawn again for it. */
export function useScrollLoadMore(options: Options): void {
  const { scrollRef, containerRef = scrollRef, onLoadMore, offset = 0, throttle: periodMs = 1000 } = options

  const check = useEffectEvent(() => {
    const scroller = scrollRef.current
    const container = containerRef.current
    if (!scroller || !container) {
      console.warn('A list that should load more is not on the page')
      return
    }
    const limit = container.offsetTop + container.scrollHeight - scroller.clientHeight
    if (scroller.scrollTop + offset >= limit) onLoadMore()
  })

  useEffect(() => {
    const scroller = scrollRef.current
    const handleScroll = throttle(() => check(), periodMs)
    scroller?.addEventListener('scroll', handleScroll, { passive: true })
    return () => {
      scroller?.removeEventListener('scroll', handleScroll)
      handleScroll.cancel()
    }
  }, [scrollRef, periodMs])
}
