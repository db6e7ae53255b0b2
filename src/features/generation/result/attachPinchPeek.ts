/*
 * Follows two touches on an element and writes their movement into its inline transform. The
 * gesture's start is kept from the second finger's landing until fewer than two remain; then the
 * element springs back.
 */
import { wantsLessMotion } from '#/foundation/platform/wantsLessMotion'

const MAX_SCALE = 4
const SPRING: KeyframeAnimationOptions = { duration: 240, easing: 'cubic-bezier(0,0,.24,.91)' }

const middleOf = ([one, other]: TouchList) => ({
  x: (one.clientX + other.clientX) / 2,
  y: (one.clientY + other.clientY) / 2,
})
/**
 * Two fingers on the same point would give 0, and move divides by this.
 */
const spreadOf = ([one, other]: TouchList) =>
  Math.hypot(one.clientX - other.clientX, one.clientY - other.clientY) || 1

/** Two fingers enlarge a picture for as long as they hold it. Returns its own undo. */
export function attachPinchPeek(picture: HTMLElement): () => void {
  const undo = new AbortController()
  const { signal } = undo
  let start: { x: number; y: number; spread: number } | undefined

  function begin({ touches }: TouchEvent) {
    if (touches.length !== 2) return
    const { x, y } = middleOf(touches)
    const box = picture.getBoundingClientRect()
    // The origin is relative to the element: a middle at 200, 300 over a box at 20, 100 gives
    // 180px 200px, so the picture grows from between the fingers.
    picture.style.transformOrigin = `${x - box.x}px ${y - box.y}px`
    start = { x, y, spread: spreadOf(touches) }
  }

  function move(event: TouchEvent) {
    const { touches } = event
    if (!start || touches.length !== 2) return
    // Else the browser takes the fingers to turn the page.
    if (event.cancelable) event.preventDefault()
    const { x, y } = middleOf(touches)
    // From a spread of 100, 250 gives 2.5, 500 stops at 4 and 60 stays at 1.
    const scale = Math.min(MAX_SCALE, Math.max(1, spreadOf(touches) / start.spread))
    picture.style.transform = `translate(${x - start.x}px, ${y - start.y}px) scale(${scale})`
  }

  function end({ touches }: TouchEvent) {
    if (!start || touches.length > 1) return
    start = undefined
    // Read before it is cleared, as the spring starts from it.
    const { transform } = picture.style
    picture.style.transform = ''
    if (transform && !wantsLessMotion()) picture.animate([{ transform }, { transform: 'none' }], SPRING)
  }

  picture.addEventListener('touchstart', begin, { signal, passive: true })
  // Has to be non-passive, or preventDefault would be ignored.
  picture.addEventListener('touchmove', move, { signal, passive: false })
  picture.addEventListener('touchend', end, { signal })
  picture.addEventListener('touchcancel', end, { signal })
  return () => undo.abort()
}
