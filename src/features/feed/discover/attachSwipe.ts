/** A finger that moves this far sideways wants the next list. */
const SWIPE_PX = 56
/** A move must be this much more sideways than upright. */
const SLOPE = 1.8
const START_PX = 10

interface SwipeOptions {
  /** Told where the content belongs; 0 when the finger has left it. */
  onMove: (x: number) => void
  /** -1 for a finger that went left, 1 for one that went right. */
  onSwipe: (direction: -1 | 1) => void
}

/** Follows a finger that moves sideways over the element. Gives back its own undo. */
export function attachSwipe(element: HTMLElement, { onMove, onSwipe }: SwipeOptions): () => void {
  const stop = new AbortController()
  const options = { passive: true, signal: stop.signal }
  let start: Touch | undefined
  let isSwiping = false

  function end({ changedTouches }: TouchEvent) {
    const distance = start && isSwiping ? changedTouches[0].clientX - start.clientX : 0
    if (isSwiping) onMove(0)
    start = undefined
    isSwiping = false
    if (Math.abs(distance) >= SWIPE_PX) onSwipe(distance < 0 ? -1 : 1)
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
      if (isSwiping) onMove(x)
      // A finger that scrolls goes on scrolling, wherever it wanders.
      else start = undefined
    },
    options,
  )
  element.addEventListener('touchend', end, options)
  element.addEventListener('touchcancel', end, options)
  return () => stop.abort()
}
