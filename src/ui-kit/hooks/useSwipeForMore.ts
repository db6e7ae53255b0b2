import { type RefObject, useEffect, useEffectEvent, useRef } from 'react'
import { vibrate } from '#/foundation/platform/hostBridge'

/** Stretch in px from which letting go opens the full list, and the one it then jumps to. */
const LOCK_PX = 27
const LOCKED_PX = 50
const LOCK_TICK_MS = 15
/** The row gives way less and less. */
const stretchFor = (pulledPx: number) => (pulledPx > 1 ? 6 * Math.log(pulledPx) : 0)

interface Options {
  isRtl: boolean
  hasMore: boolean
  onTrigger: () => void
}

interface SwipeForMore {
  /** Goes to the row that scrolls sideways. */
  imagesRef: RefObject<HTMLDivElement | null>
  /** Goes to the element behind the row's end; it grows while the row is pulled. */
  moreContentRef: RefObject<HTMLDivElement | null>
}

/** Pulling a row past its end and letting go opens the full list. */
export function useSwipeForMore({ isRtl, hasMore, onTrigger }: Options): SwipeForMore {
  const imagesRef = useRef<HTMLDivElement>(null)
  const moreContentRef = useRef<HTMLDivElement>(null)
  const trigger = useEffectEvent(onTrigger)

  useEffect(() => {
    const row = imagesRef.current
    if (!row || !hasMore) return
    const stop = new AbortController()
    const options = { passive: true, signal: stop.signal }
    const towardsEnd = isRtl ? 1 : -1
    let touchStart: Touch | undefined
    let pullStart: number | undefined
    let isLocked = false

    function stretch(px: number, transition: string) {
      const more = moreContentRef.current
      if (!row || !more) return
      row.style.transition = more.style.transition = transition
      row.style.transform = px > 0 ? `translateX(${px * towardsEnd}px)` : ''
      more.style.width = `${Math.max(px - 4, 0)}px`
    }

    function begin({ touches }: TouchEvent) {
      touchStart = touches[0]
    }

    function pull({ touches: [{ clientX, clientY }] }: TouchEvent) {
      if (!row || !touchStart) return
      // The finger scrolls the page.
      if (Math.abs(clientX - touchStart.clientX) <= Math.abs(clientY - touchStart.clientY)) return
      const isAtEnd = Math.abs(row.scrollLeft) + row.clientWidth >= row.scrollWidth - 1
      if (!isAtEnd) {
        pullStart = undefined
        isLocked = false
        stretch(0, '')
        return
      }
      pullStart ??= clientX
      const px = stretchFor((clientX - pullStart) * towardsEnd)
      const wasLocked = isLocked
      isLocked = px >= LOCK_PX
      if (isLocked && !wasLocked) vibrate(LOCK_TICK_MS)
      stretch(isLocked ? LOCKED_PX : px, isLocked ? 'all 0.1s' : '')
    }

    function release({ type }: TouchEvent) {
      if (pullStart === undefined) return
      pullStart = undefined
      stretch(0, 'all 0.3s')
      // The browser or a call may have taken the finger away.
      if (isLocked && type === 'touchend') trigger()
      isLocked = false
    }

    row.addEventListener('touchstart', begin, options)
    row.addEventListener('touchmove', pull, options)
    row.addEventListener('touchend', release, options)
    row.addEventListener('touchcancel', release, options)
    return () => stop.abort()
  }, [isRtl, hasMore])

  return { imagesRef, moreContentRef }
}
