interface PullOptions {
  canStart: (target: Element) => boolean
  /** Told at every move how far the finger is below its start. */
  onPull: (travel: number) => void
  onRelease: () => void
}

interface Point {
  clientX: number
  clientY: number
}

/** Follows a finger, or the mouse, that pulls the element down. Gives back its own undo. */
export function attachPullGesture(element: HTMLElement, { canStart, onPull, onRelease }: PullOptions) {
  const stop = new AbortController()
  const options = { passive: true, signal: stop.signal }
  let start: Point | undefined
  let isPulling = false

  function begin(target: EventTarget | null, { clientX, clientY }: Point) {
    start = target instanceof Element && canStart(target) ? { clientX, clientY } : undefined
  }

  function move({ clientX, clientY }: Point) {
    if (!start) return
    const travel = clientY - start.clientY
    const isSideways = !isPulling && Math.abs(clientX - start.clientX) > Math.abs(travel)
    // Back above its start, the finger has changed its mind, however fast it got there.
    if (travel < 0 && isPulling) onPull(0)
    if (travel < 0 || isSideways) return end()
    if (travel === 0 && !isPulling) return
    isPulling = true
    onPull(travel)
  }

  function end() {
    start = undefined
    if (!isPulling) return
    isPulling = false
    onRelease()
  }

  element.addEventListener('touchstart', event => begin(event.target, event.touches[0]), options)
  element.addEventListener('touchmove', event => move(event.touches[0]), options)
  element.addEventListener('touchend', end, options)
  element.addEventListener('touchcancel', end, options)
  element.addEventListener('mousedown', event => begin(event.target, event), options)
  document.addEventListener('mousemove', move, options)
  document.addEventListener('mouseup', end, options)
  document.body.addEventListener('mouseleave', end, options)
  return () => stop.abort()
}
