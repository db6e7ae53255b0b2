import { type ReactNode, type TouchEvent, type UIEvent, useLayoutEffect, useRef, useState } from 'react'
import type { Id } from '#/foundation/api/records/common'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { smoothScroll } from '#/foundation/platform/wantsLessMotion'
import type { PagedList } from '#/foundation/state/pagedList'
import { Toast } from '#/foundation/util/Toast'
import { PageButtons } from './PageButtons'
import styles from './VerticalVideoSwiper.module.css'

/** The next page is asked for when this many are left. */
const FEW_PAGES = 2
/** Part of a page's height by which a page at rest may be off. */
const REST_SHARE = 0.02
/** A finger that moves less taps. */
const SWIPE_PX = 10

const APP_ENDS = {
  first: 'Common_Filter_Swipe_First_Toast',
  last: 'Common_Filter_Swipe_Last_Toast',
} as const

interface VerticalVideoSwiperProps<Item> {
  list: PagedList<Item>
  /** The page to begin with. */
  startIndex?: number
  onLoadMore: () => void
  /** Another page has come to rest. */
  onChange: (item: Item) => void
  /** What is told at the two ends. */
  endTexts?: { first: TextKey; last: TextKey }
  /** Draws the page in view, and its neighbours for the way there. */
  renderItem: (item: Item, isOpen: boolean) => ReactNode
}

/** Whole pages one below the other, of which a finger brings up the next. */
export function VerticalVideoSwiper<Item extends { id: Id }>(props: VerticalVideoSwiperProps<Item>) {
  const { list, startIndex = 0, onLoadMore, onChange, endTexts = APP_ENDS, renderItem } = props
  const { items, hasMore } = list
  const [index, setIndex] = useState(Math.max(0, startIndex))
  const feedRef = useRef<HTMLDivElement>(null)
  const touch = useRef({ x: 0, y: 0, place: 0 })

  useLayoutEffect(() => {
    const feed = feedRef.current
    if (feed && index > 0) feed.scrollTop = index * feed.clientHeight
  }, [])

  function followScroll({ currentTarget }: UIEvent<HTMLElement>) {
    const position = currentTarget.scrollTop / currentTarget.clientHeight
    const next = Math.round(position)
    const item = items[next]
    if (next === index || !item || Math.abs(position - next) > REST_SHARE) return
    setIndex(next)
    onChange(item)
    if (items.length - 1 - next <= FEW_PAGES) onLoadMore()
  }

  function beginTouch({ target, currentTarget, touches }: TouchEvent) {
    const { clientX, clientY } = touches[0]
    touch.current = { x: clientX, y: clientY, place: placeOf(target as Element, currentTarget) }
  }

  function meetEnd(step: -1 | 1) {
    if (step < 0) Toast.info(i18n.get(endTexts.first))
    else if (hasMore) onLoadMore()
    else Toast.info(i18n.get(endTexts.last))
  }

  /** A swipe that moves nothing has met an end. */
  function endTouch({ target, currentTarget, changedTouches }: TouchEvent) {
    const { clientX, clientY } = changedTouches[0]
    const { x, y, place } = touch.current
    const height = clientY - y
    if (Math.abs(height) <= Math.max(SWIPE_PX, Math.abs(clientX - x))) return
    if (placeOf(target as Element, currentTarget) !== place || items.length < 2) return
    const step = height > 0 ? -1 : 1
    if (!items[index + step]) meetEnd(step)
  }

  function turn(step: -1 | 1) {
    const feed = feedRef.current
    if (feed && items[index + step])
      feed.scrollBy({ top: step * feed.clientHeight, behavior: smoothScroll() })
    else meetEnd(step)
  }

  return (
    <>
      <div
        ref={feedRef}
        className={styles.feed}
        onScroll={followScroll}
        onTouchStart={beginTouch}
        onTouchEnd={endTouch}
      >
        {items.map((item, position) => (
          <section key={item.id} className={styles.page} inert={position !== index}>
            {Math.abs(position - index) <= 1 && renderItem(item, position === index)}
          </section>
        ))}
      </div>
      <PageButtons index={index} count={items.length} onTurn={turn} />
    </>
  )
}

/** How far everything from here up to the feed has been scrolled. */
function placeOf(element: Element, feed: Element): number {
  let place = feed.scrollTop
  for (let at: Element | null = element; at && at !== feed; at = at.parentElement) place += at.scrollTop
  return place
}
