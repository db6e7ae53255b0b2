/*
 * Marks the scrollable ancestors of an element with a class for as long as asked.
 */
import { useEffect } from 'react'
import { scrollableAncestors } from './scrollableAncestors'

const LOCK_CLASS = 'forceForbidScroll'

/** Holds everything around the element still while active. */
export function useForbidAncestorScroll(element: Element | null, isActive: boolean): void {
  useEffect(() => {
    if (!element || !isActive) return
    // Kept for the cleanup, which must unmark these very elements even if the tree has changed.
    const locked = scrollableAncestors(element)
    for (const ancestor of locked) ancestor.classList.add(LOCK_CLASS)
    return () => {
      for (const ancestor of locked) ancestor.classList.remove(LOCK_CLASS)
    }
  }, [element, isActive])
}
