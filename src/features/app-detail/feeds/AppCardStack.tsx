import { type CSSProperties, useDeferredValue, useEffect, useEffectEvent, useRef, useState } from 'react'
import { flushSync } from 'react-dom'
import type { AppCardData } from '#/domain/apps/model/appCards'
import { i18n } from '#/foundation/i18n/i18n'
import type { PagedList } from '#/foundation/state/pagedList'
import { Toast } from '#/foundation/util/Toast'
import { useIsCovered } from '#/navigation/useIsCovered'
import styles from './AppCardStack.module.css'
import { AppFeedCard } from './AppFeedCard'
import { attachCardSwipe, type SwipeDirection } from './attachCardSwipe'

/** The next page is asked for when this many cards are left behind the top one. */
const FEW_CARDS = 2
const KEYS: Record<string, SwipeDirection> = { ArrowLeft: 'next', ArrowRight: 'previous' }
const FIELDS = 'input, textarea, select, [contenteditable="true"], [role="slider"], [role="tablist"]'

interface AppCardStackProps {
  apps: PagedList<AppCardData>
  onLoadMore: () => void
  onCardChange: (app: AppCardData) => void
}

/** App pages that lie on each other like cards. The top one is thrown to the left, the one before comes back from there. */
export function AppCardStack({ apps, onLoadMore, onCardChange }: AppCardStackProps) {
  const { items, hasMore, isLoading, isFailed } = apps
  const stackRef = useRef<HTMLDivElement>(null)
  const [index, setIndex] = useState(0)
  // A throw must not wait for the page that comes up behind the next one.
  const drawnIndex = useDeferredValue(index)
  const isCovered = useIsCovered()

  const canMove = useEffectEvent((direction: SwipeDirection) =>
    direction === 'next' ? index < items.length - 1 || hasMore : index > 0,
  )
  const swipe = useEffectEvent((direction: SwipeDirection) => {
    const next = direction === 'next' ? index + 1 : index - 1
    if (next < 0) Toast.info(i18n.get('Common_Filter_Swipe_First_Toast'))
    else if (items[next]) {
      // In the frame in which the finger lets go: the card flies on from where it is.
      flushSync(() => setIndex(next))
      // It would be lost with the card that had it.
      stackRef.current?.querySelector<HTMLElement>('[data-place="top"]')?.focus({ preventScroll: true })
      onCardChange(items[next])
      if (isFailed) onLoadMore()
    } else if (!hasMore) Toast.info(i18n.get('Common_Filter_Swipe_Last_Toast'))
    else {
      if (isFailed) Toast.error(i18n.get('Module_Loading_Failed_Toast'))
      onLoadMore()
    }
  })

  useEffect(() => {
    if (!stackRef.current) return
    return attachCardSwipe(stackRef.current, {
      canMove: direction => canMove(direction),
      onSwipe: direction => swipe(direction),
    })
  }, [])

  useEffect(() => {
    if (isCovered) return
    const pressKey = ({ key, target }: KeyboardEvent) => {
      if (KEYS[key] && !(target as Element).closest?.(FIELDS)) swipe(KEYS[key])
    }
    window.addEventListener('keydown', pressKey)
    return () => window.removeEventListener('keydown', pressKey)
  }, [isCovered])

  const isShort = items.length - 1 - index <= FEW_CARDS
  const loadMore = useEffectEvent(onLoadMore)
  useEffect(() => {
    // A page that has failed is asked for again with the next card.
    if (isShort && hasMore && !isLoading && !isFailed) loadMore()
  }, [isShort, hasMore, isLoading, isFailed])

  return (
    <div ref={stackRef} className={styles.stack}>
      {items.map((app, position) => {
        const depth = position - index
        if (depth < -1 || depth > FEW_CARDS) return null
        return (
          <article
            key={app.id}
            aria-label={app.name}
            tabIndex={-1}
            className={styles.card}
            style={{ '--depth': Math.max(0, depth), zIndex: items.length - position } as CSSProperties}
            data-place={depth < 0 ? 'gone' : depth === 0 ? 'top' : 'behind'}
            inert={depth !== 0}
          >
            {Math.abs(position - drawnIndex) <= 1 && <AppFeedCard app={app} isShown={depth === 0} />}
          </article>
        )
      })}
    </div>
  )
}
