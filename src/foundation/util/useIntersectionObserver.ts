import { type RefObject, useEffect } from 'react'

type Target = Element | null | undefined | RefObject<Element | null> | (() => Element | null | undefined)

/** Tells when an element comes into view. New values of any argument make a new observer. */
export function useIntersectionObserver(
  callback: (entries: IntersectionObserverEntry[]) => void,
  target: Target,
  options?: IntersectionObserverInit,
): void {
  useEffect(() => {
    const element = resolveTarget(target)
    if (!element) return
    const observer = new IntersectionObserver(callback, options)
    observer.observe(element)
    return () => observer.disconnect()
  }, [callback, target, options])
}

function resolveTarget(target: Target): Element | null | undefined {
  if (typeof target === 'function') return target()
  return target && 'current' in target ? target.current : target
}
