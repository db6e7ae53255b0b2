import { type MouseEvent, type PointerEvent, useEffect, useRef } from 'react'

const PRESS_MS = 500
/** A finger that moves further is scrolling. */
const STILL_PX = 10

/** Handlers for an element that answers a long press. The tap that ends the press is swallowed. */
export function useLongPress(isEnabled: boolean, onLongPress: (at: PointerEvent) => void) {
  const press = useRef({ x: 0, y: 0, timer: 0, isLong: false })
  useEffect(() => () => clearTimeout(press.current.timer), [])
  if (!isEnabled) return {}

  const cancel = () => clearTimeout(press.current.timer)
  return {
    onPointerDown: (event: PointerEvent) => {
      const { clientX: x, clientY: y } = event
      cancel()
      const timer = window.setTimeout(() => {
        press.current.isLong = true
        onLongPress(event)
      }, PRESS_MS)
      press.current = { x, y, timer, isLong: false }
    },
    onPointerMove: ({ clientX, clientY }: PointerEvent) => {
      const { x, y } = press.current
      if (Math.abs(clientX - x) >= STILL_PX || Math.abs(clientY - y) >= STILL_PX) cancel()
    },
    onPointerUp: cancel,
    onPointerCancel: cancel,
    onClickCapture: (event: MouseEvent) => {
      if (!press.current.isLong) return
      press.current.isLong = false
      event.preventDefault()
      event.stopPropagation()
    },
  }
}
