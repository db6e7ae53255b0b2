import { vibrate } from '#/foundation/platform/hostBridge'

/** How far the strip of tasks slides, and how much slower than the finger. */
const TRAVEL_PX = 56
const RESISTANCE = 1.5
/** A finger may tremble this much before it means something. */
const SLOP_PX = 10
/** Pulled further, or thrown, the view closes. */
const CLOSE_PX = 90
const THROW_SPEED = 0.6
const VIBRATION_MS = 10
const SETTLE = '0.18s'

interface VerticalPanOptions {
  isStripShown: boolean
  onStripChange: (isShown: boolean) => void
  onPullAway: () => void
}

/**
 * Lets a finger push the strip of tasks up into view, or pull it down and then the whole result away. Writes the
 * positions into the style of the view around the area. Returns its own undo.
 */
export function attachVerticalPan(
  area: HTMLElement,
  { isStripShown, onStripChange, onPullAway }: VerticalPanOptions,
): () => void {
  const view = area.parentElement ?? area
  const undo = new AbortController()
  let press: { id: number; x: number; y: number } | undefined
  let isPanning = false
  let rest = isStripShown ? 0 : TRAVEL_PX
  let offset = rest
  let pull = 0
  let speed = 0
  let last = { y: 0, time: 0 }

  function show(newOffset: number, newPull: number, duration: string) {
    const isHidden = newOffset >= TRAVEL_PX / 2
    if (isHidden !== offset >= TRAVEL_PX / 2) vibrate(VIBRATION_MS)
    offset = newOffset
    pull = newPull
    view.style.setProperty('--duration', duration)
    view.style.setProperty('--pan-y', `${offset}px`)
    view.style.setProperty('--opacity', String(1 - offset / TRAVEL_PX))
    view.style.setProperty('--pull', `${pull}px`)
  }

  function begin({ pointerId, clientX: x, clientY: y, isPrimary, target }: PointerEvent) {
    const isSlider = target instanceof HTMLInputElement
    if (isPrimary && !isSlider) press = { id: pointerId, x, y }
    // Two fingers enlarge the picture.
    else if (!isPrimary && press) end({ pointerId: press.id, type: 'pointercancel' })
  }

  function move({ pointerId, clientX, clientY, timeStamp }: PointerEvent) {
    if (press?.id !== pointerId) return
    const across = Math.abs(clientX - press.x)
    if (!isPanning) {
      if (Math.max(across, Math.abs(clientY - press.y)) < SLOP_PX) return
      if (across >= Math.abs(clientY - press.y)) {
        press = undefined
        return
      }
      isPanning = true
      press.y = clientY
      last = { y: clientY, time: timeStamp }
    }
    if (timeStamp > last.time) speed = (clientY - last.y) / (timeStamp - last.time)
    last = { y: clientY, time: timeStamp }
    const wanted = rest + (clientY - press.y) / RESISTANCE
    const isBeyond = wanted > TRAVEL_PX
    show(Math.min(TRAVEL_PX, Math.max(0, wanted)), isBeyond ? (wanted - TRAVEL_PX) * RESISTANCE : 0, '0s')
  }

  function end({ pointerId, type }: Pick<PointerEvent, 'pointerId' | 'type'>) {
    if (press?.id !== pointerId) return
    press = undefined
    if (!isPanning) return
    isPanning = false
    const isThrown = speed > THROW_SPEED && pull > SLOP_PX
    if (type === 'pointerup' && (isThrown || pull > CLOSE_PX)) {
      onPullAway()
      return
    }
    const isShown = offset < TRAVEL_PX / 2
    rest = isShown ? 0 : TRAVEL_PX
    show(rest, 0, SETTLE)
    onStripChange(isShown)
  }

  show(rest, 0, '0s')
  const options = { signal: undo.signal, passive: true }
  area.addEventListener('pointerdown', begin, options)
  window.addEventListener('pointermove', move, options)
  window.addEventListener('pointerup', end, options)
  window.addEventListener('pointercancel', end, options)
  return () => undo.abort()
}
