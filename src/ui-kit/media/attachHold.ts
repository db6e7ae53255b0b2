const HOLD_MS = 100
/** A finger that moves on wants something else. */
const STILL_PX = 10
const CONTROLS = 'button, a, input'

/** Tells when a finger rests on an element, not on a control in it, and when it lets go. Returns its own undo. */
export function attachHold(element: HTMLElement, onHold: () => void, onRelease: () => void): () => void {
  const undo = new AbortController()
  const options = { signal: undo.signal, passive: true }
  let timer: ReturnType<typeof setTimeout> | undefined
  let start = { x: 0, y: 0 }

  function begin({ clientX, clientY, target, isPrimary }: PointerEvent) {
    start = { x: clientX, y: clientY }
    clearTimeout(timer)
    // Two fingers want something else.
    if (!isPrimary) onRelease()
    else if ((target as Element).closest(CONTROLS) === null) timer = setTimeout(onHold, HOLD_MS)
  }
  function move({ clientX, clientY }: PointerEvent) {
    if (Math.hypot(clientX - start.x, clientY - start.y) > STILL_PX) clearTimeout(timer)
  }
  function end() {
    clearTimeout(timer)
    onRelease()
  }

  element.addEventListener('pointerdown', begin, options)
  element.addEventListener('pointermove', move, options)
  element.addEventListener('pointerup', end, options)
  element.addEventListener('pointercancel', end, options)
  return () => {
    clearTimeout(timer)
    undo.abort()
  }
}
