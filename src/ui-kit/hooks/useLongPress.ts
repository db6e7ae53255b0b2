import { type MouseEvent, type PointerEvent, useEffect, useRef } from 'react'

const PRESS_MS = 500
/** A finger that moves further is scrolling. */
const STILL_PX = 10
/** A click follows its pointer within this time, if it comes at all. */
const CLICK_MS = 100

/** Handlers for an element that answers a long press. The tap that ends the press is swallowed. */
export function useLongPress(isEnabled: boolean, onLongPress: (at: MouseEvent) => void) {
  const press = useRef({ x: 0, y: 0, timer: 0 })
  useEffect(() => () => clearTimeout(press.current.timer), [])
  if (!isEnabled) return {}

  const cancel = () => clearTimeout(press.current.timer)
  return {
    onPointerDown: (event: PointerEvent) => {
      const { clientX: x, clientY: y } = event
      cancel()
      const timer = window.setTimeout(() => {
        swallowTap()
        onLongPress(event)
      }, PRESS_MS)
      press.current = { x, y, timer }
    },
    onPointerMove: ({ clientX, clientY }: PointerEvent) => {
      const { x, y } = press.current
      if (Math.abs(clientX - x) >= STILL_PX || Math.abs(clientY - y) >= STILL_PX) cancel()
    },
    onPointerUp: cancel,
    onPointerCancel: cancel,
    // The menu key asks for the same. A finger or a mouse has its name here.
    onContextMenu: (event: MouseEvent) => {
      if ((event.nativeEvent as globalThis.PointerEvent).pointerType) return
      event.preventDefault()
      onLongPress(event)
    },
  }
}

/** By now something else may lie under the finger: what the press has opened would close again. */
function swallowTap(): void {
  const stop = new AbortController()
  const options = { capture: true, signal: stop.signal }
  const end = () => setTimeout(() => stop.abort(), CLICK_MS)
  document.addEventListener('pointerup', end, options)
  document.addEventListener('pointercancel', end, options)
  // What is touched next is meant.
  document.addEventListener('pointerdown', () => stop.abort(), options)
  document.addEventListener(
    'click',
    event => {
      event.preventDefault()
      event.stopPropagation()
    },
    options,
  )
}
