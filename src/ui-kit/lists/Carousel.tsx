import { type ReactNode, useLayoutEffect, useRef } from 'react'
import { classNames } from '../classNames'
import styles from './Carousel.module.css'
import { PageButtons } from './PageButtons'

/** Pages further away from the shown one are empty. */
const NEIGHBOURS = 1
/** Part of a page's width by which a page at rest may be off. */
const REST_SHARE = 0.01

interface CarouselProps<Item> {
  items: Item[]
  index: number
  /** A swipe has ended on another page, or a key has asked for it. */
  onSwipe: (index: number) => void
  renderPage: (item: Item, isShown: boolean) => ReactNode
  className?: string
}

/** Pages side by side that the browser itself scrolls, so that a finger never waits for us. */
export function Carousel<Item extends { id?: string }>({
  items,
  index,
  onSwipe,
  renderPage,
  className,
}: CarouselProps<Item>) {
  const scrollerRef = useRef<HTMLDivElement>(null)

  // New pages may come before the shown one. It stays where it is.
  useLayoutEffect(() => {
    const scroller = scrollerRef.current
    if (!scroller) return
    const isMirrored = getComputedStyle(scroller).direction === 'rtl'
    const left = index * (scroller.scrollWidth / items.length)
    scroller.scrollTo({ left: isMirrored ? -left : left, behavior: 'instant' })
  }, [index, items.length])

  function followScroll() {
    const scroller = scrollerRef.current
    if (!scroller) return
    const position = Math.abs(scroller.scrollLeft) / (scroller.scrollWidth / items.length)
    for (const page of [Math.floor(position), Math.ceil(position)]) {
      const element = scroller.children[page] as HTMLElement | undefined
      element?.style.setProperty('--away', String(Math.abs(position - page)))
    }
    const page = Math.round(position)
    if (page !== index && Math.abs(position - page) < REST_SHARE) onSwipe(page)
  }

  return (
    <>
      <div ref={scrollerRef} className={classNames(styles.scroller, className)} onScroll={followScroll}>
        {items.map((item, position) => (
          <section key={item.id} className={styles.page} inert={position !== index}>
            {Math.abs(position - index) <= NEIGHBOURS && (
              <div className={styles.content}>{renderPage(item, position === index)}</div>
            )}
          </section>
        ))}
      </div>
      <PageButtons
        index={index}
        count={items.length}
        onTurn={step => items[index + step] && onSwipe(index + step)}
      />
    </>
  )
}
