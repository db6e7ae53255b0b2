/** A card that was moved this far flies off. */
const THROW_PX = 80
/** A finger that first moves this far up or down wants to scroll. */
const SCROLL_PX = 5
/** A finger may tremble this much before the card follows it. */
const STILL_PX = 6
/** The cards behind have moved up when the top one is this far away. */
const PUSH_PX = 160
const DROP_SHARE = 0.2
/** What is moved sideways itself. */
const OWN_GESTURES = 'input, textarea, canvas, [contenteditable="true"], [role="slider"]'

export type SwipeDirection = 'next' | 'previous'

interface CardSwipeOptions {
  /** Whether the top card follows the finger that way. */
  canMove: (direction: SwipeDirection) => boolean
  /** The card was let go far enough away. */
  onSwipe: (direction: SwipeDirection) => void
}

const directionOf = (x: number): SwipeDirection => (x < 0 ? 'next' : 'previous')

/**
 * Lets a finger throw the top card of a stack to the left, or bring back the one before with a move to the right.
 * The cards follow `--drag`, `--drop` and `--push` of the stack, so nothing is drawn anew meanwhile. Needs
 * `touch-action: pan-y`. Gives back its own undo.
 */
export function attachCardSwipe(stack: HTMLElement, { canMove, onSwipe }: CardSwipeOptions): () => void {
  const undo = new AbortController()
  let press: { id: number; x: number; y: number } | undefined
  let isDragging = false
  let distance = 0

  function place(drag: number) {
    stack.style.setProperty('--drag', String(drag))
    stack.style.setProperty('--drop', String(Math.abs(drag) * DROP_SHARE))
    stack.style.setProperty('--push', String(Math.min(1, Math.max(0, -drag) / PUSH_PX)))
  }

  function begin({ target, isPrimary, button, pointerId: id, clientX: x, clientY: y }: PointerEvent) {
    if (!isPrimary || button !== 0 || (target as Element).closest(OWN_GESTURES)) return
    press = { id, x, y }
    distance = 0
  }

  function move({ pointerId, clientX, clientY }: PointerEvent) {
    if (press?.id !== pointerId) return
    distance = clientX - press.x
    if (!isDragging) {
      const height = Math.abs(clientY - press.y)
      if (height > SCROLL_PX && height > Math.abs(distance)) press = undefined
      if (!press || Math.abs(distance) < STILL_PX) return
      isDragging = true
      stack.dataset.dragging = ''
    }
    place(canMove(directionOf(distance)) ? distance : 0)
  }

  function end() {
    press = undefined
    if (!isDragging) return
    isDragging = false
    // The mouse would press what it lets go of.
    stack.addEventListener('click', stopClick, { capture: true, once: true })
    setTimeout(() => stack.removeEventListener('click', stopClick, { capture: true }))
    if (Math.abs(distance) > THROW_PX) onSwipe(directionOf(distance))
    delete stack.dataset.dragging
    place(0)
  }

  const options = { signal: undo.signal }
  stack.addEventListener('pointerdown', begin, options)
  // Pictures and links have a drag of their own.
  stack.addEventListener('dragstart', event => event.preventDefault(), options)
  window.addEventListener('pointermove', move, { ...options, passive: true })
  for (const type of ['pointerup', 'pointercancel', 'blur', 'pagehide']) {
    window.addEventListener(type, end, options)
  }
  document.addEventListener('visibilitychange', end, options)
  return () => undo.abort()
}

function stopClick(event: Event) {
  event.preventDefault()
  event.stopPropagation()
}
