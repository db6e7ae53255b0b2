import { type RefObject, useEffect } from 'react'
import { TOOL_CARD } from '../useCanvasKeys'

/** A press beside an open card closes it. On another tool of this bar it opens that one as well. */
export function usePassedPress(barRef: RefObject<HTMLElement | null>): void {
  useEffect(() => {
    function pass({ target, clientX, clientY }: PointerEvent): void {
      // While a card is open, presses beside it go through all that lies there. A menu on the card closes alone.
      if (target !== document.body || document.querySelector(`${TOOL_CARD} [aria-expanded="true"]`)) return
      const tools = barRef.current?.querySelectorAll<HTMLElement>('button:not([aria-expanded="true"])') ?? []
      const tool = Array.from(tools).find(button => {
        const { left, right, top, bottom } = button.getBoundingClientRect()
        return clientX >= left && clientX <= right && clientY >= top && clientY <= bottom
      })
      // First the card has to close.
      if (tool) setTimeout(() => tool.click())
    }
    document.addEventListener('pointerup', pass)
    return () => document.removeEventListener('pointerup', pass)
  }, [barRef])
}
