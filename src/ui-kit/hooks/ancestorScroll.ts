import { useEffect } from 'react'
import { ElementId } from '#/foundation/markers'

const SCROLLING = /hidden|scroll|clip|auto/
const LOCK_CLASS = 'forceForbidScroll'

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

/** Holds everything around the element still while active. */
export function useForbidAncestorScroll(element: Element | null, isActive: boolean): void {
  useEffect(() => {
    if (!element || !isActive) return
    const locked = scrollableAncestors(element)
    for (const ancestor of locked) ancestor.classList.add(LOCK_CLASS)
    return () => {
      for (const ancestor of locked) ancestor.classList.remove(LOCK_CLASS)
    }
  }, [element, isActive])
}

/** Everything above the element that may scroll it, up to the page's own container. */
function scrollableAncestors(element: Element): Element[] {
  const found: Element[] = []
  for (
    let above = element.parentElement;
    above && above.id !== ElementId.pageContainer;
    above = above.parentElement
  ) {
    const { overflow, overflowX, overflowY } = getComputedStyle(above)
    if (SCROLLING.test(`${overflow} ${overflowX} ${overflowY}`)) found.push(above)
  }
  return found
}
