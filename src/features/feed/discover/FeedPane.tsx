import { type ReactNode, type RefObject, useEffect, useEffectEvent, useLayoutEffect, useRef } from 'react'
import type { PageKey } from '#/foundation/pageKeys'
import { smoothScroll } from '#/foundation/platform/wantsLessMotion'
import { usePageInited } from '#/phone-kit/tabs/pageHooks'
import { tabsEvent } from '#/phone-kit/tabs/tabsEvent'
import { useSwipe } from '#/ui-kit/hooks/useSwipe'
import { PullToRefresh, type PullToRefreshHandle } from '#/ui-kit/lists/PullToRefresh'
import styles from './FeedPane.module.css'

const TOP_PX = 10

interface FeedPaneProps {
  page: PageKey
  isOpen: boolean
  scrollRef: RefObject<HTMLDivElement | null>
  onRefresh: () => Promise<unknown>
  /** The next list is wanted, or the one before. */
  onSwipe: (by: 1 | -1) => void
  children: ReactNode
}

/** What a list of the Discover page scrolls in. A tap on the main tab leads back to the top, and there loads anew. */
export function FeedPane({ page, isOpen, scrollRef, onRefresh, onSwipe, children }: FeedPaneProps) {
  const paneRef = useRef<HTMLDivElement>(null)
  const pullRef = useRef<PullToRefreshHandle>(null)
  const isInited = usePageInited(page)

  const goToTop = useEffectEvent(({ key }: { key: string }) => {
    if (key !== 'discover' || !isOpen) return
    if ((scrollRef.current?.scrollTop ?? 0) > TOP_PX)
      scrollRef.current?.scrollTo({ top: 0, behavior: smoothScroll() })
    else pullRef.current?.refresh()
  })
  useEffect(() => tabsEvent.on('refresh', event => goToTop(event)), [])

  // A list that was hidden does not know yet what can be seen of it.
  useLayoutEffect(() => {
    if (isOpen) scrollRef.current?.dispatchEvent(new Event('scroll'))
  }, [isOpen, scrollRef])

  useSwipe(paneRef, direction => onSwipe((direction === 'left') !== (document.dir === 'rtl') ? 1 : -1))

  return (
    <div ref={scrollRef} className={styles.scroller}>
      <PullToRefresh ref={pullRef} onRefresh={onRefresh}>
        <div ref={paneRef} className={styles.pane}>
          {isInited && children}
        </div>
      </PullToRefresh>
    </div>
  )
}
