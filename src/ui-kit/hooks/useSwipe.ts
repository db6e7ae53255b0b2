import { type RefObject, useEffect, useEffectEvent } from 'react'

/** A finger that moves this far sideways wants the next list. */
const SWIPE_PX = 56
/** A move must be this much more sideways than upright. */
const SLOPE = 1.8
const START_PX = 10

type Direction = 'left' | 'right'

/** The element follows a finger that moves sideways; one that has moved far enough is told. */
export function useSwipe(ref: RefObject<HTMLElement | null>, onSwipe: (direction: Direction) => void): void {
  const tell = useEffectEvent(onSwipe)
  useEffect(() => {
    if (ref.current) return attachSwipe(ref.current, direction => tell(direction))
  }, [ref])
}

/** Gives back its own undo. */
function attachSwipe(element: HTMLElement, onSwipe: (direction: Direction) => void): () => void {
  const stop = new AbortController()
  const options = { passive: true, signal: stop.signal }
  let start: Touch | undefined
  let isSwiping = false

  function end({ changedTouches }: TouchEvent) {
    const distance = start && isSwiping ? changedTouches[0].clientX - start.clientX : 0
    element.style.translate = ''
    start = undefined
    isSwiping = false
    if (Math.abs(distance) >= SWIPE_PX) onSwipe(distance < 0 ? 'left' : 'right')
  }

  element.addEventListener(
    'touchstart',
    ({ touches }) => {
      start = touches.length === 1 ? touches[0] : undefined
    },
    options,
  )
  element.addEventListener(
    'touchmove',
    ({ touches }) => {
      if (!start) return
      const x = touches[0].clientX - start.clientX
      const y = touches[0].clientY - start.clientY
      if (!isSwiping && Math.hypot(x, y) < START_PX) return
      isSwiping ||= Math.abs(x) > Math.abs(y) * SLOPE
      if (isSwiping) element.style.translate = `${x}px`
      // A finger that scrolls goes on scrolling, wherever it wanders.
      else start = undefined
    },
    options,
  )
  element.addEventListener('touchend', end, options)
  element.addEventListener('touchcancel', end, options)
  return () => stop.abort()
}
