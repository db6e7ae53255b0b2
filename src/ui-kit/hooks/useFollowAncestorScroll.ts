import { useEffect } from 'react'
import { scrollableAncestors } from './scrollableAncestors'

/**
 * Calls back at once and whenever scrolling or resizing may have moved the reference or what floats beside it.
 * The callback of the first call stays until an element changes.
 */
export function useFollowAncestorScroll(
  isEnabled: boolean,
  callback: () => void,
  reference: Element | null,
  floating: Element | null,
): void {
  useEffect(() => {
    const view = floating?.ownerDocument.defaultView
    if (!isEnabled || !reference || !floating || !view) return
    const stop = new AbortController()
    const options = { passive: true, signal: stop.signal }
    const scrollers = new Set<EventTarget>([
      view,
      ...scrollableAncestors(reference),
      ...scrollableAncestors(floating),
    ])
    for (const scroller of scrollers) scroller.addEventListener('scroll', callback, options)
    view.addEventListener('resize', callback, options)
    callback()
    return () => stop.abort()
  }, [isEnabled, reference, floating])
}
