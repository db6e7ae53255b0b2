/** A tap so soon after two fingers is their last trace. */
const TRACE_MS = 500

interface Pinch {
  /** Told how far the fingers are apart, compared with their beginning. */
  move: (factor: number) => void
  end: () => void
}

/** Follows two fingers. `begin` answers nothing when there is nothing to pinch. */
export function attachPinch(host: HTMLElement, begin: () => Pinch | undefined) {
  const stop = new AbortController()
  const options = { passive: true, signal: stop.signal }
  let pinch: Pinch | undefined
  let start = 0
  let endedAt = Number.NEGATIVE_INFINITY

  const distance = ([one, other]: TouchList) =>
    Math.hypot(one.clientX - other.clientX, one.clientY - other.clientY)

  function end({ touches }: TouchEvent) {
    if (!start || touches.length > 1) return
    pinch?.end()
    pinch = undefined
    start = 0
    endedAt = performance.now()
  }

  host.addEventListener(
    'touchstart',
    ({ touches }) => {
      if (touches.length !== 2) return
      start = distance(touches)
      pinch = begin()
    },
    options,
  )
  host.addEventListener(
    'touchmove',
    ({ touches }) => start > 0 && touches.length === 2 && pinch?.move(distance(touches) / start),
    options,
  )
  host.addEventListener('touchend', end, options)
  host.addEventListener('touchcancel', end, options)

  return {
    hasJustEnded: () => start > 0 || performance.now() - endedAt < TRACE_MS,
    detach: () => stop.abort(),
  }
}
