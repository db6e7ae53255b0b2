import { type ReactElement, type RefCallback, useEffect, useEffectEvent, useState } from 'react'

interface Options {
  rootMargin?: string
  threshold?: number
  root?: Element | null
  /** Stays true from the first sight on. */
  once?: boolean
}

/** Hand the first value to the element as its `ref`; the second one says whether it can be seen. */
export function useInView(options: Options = {}): [RefCallback<Element>, boolean] {
  const { rootMargin = '0px', threshold = 0, root = null, once = false } = options
  const [element, setElement] = useState<Element | null>(null)
  const [isInView, setIsInView] = useState(false)

  useEffect(() => {
    if (!element) return
    const observer = new IntersectionObserver(
      entries => {
        // A busy page learns of several changes at once.
        const { isIntersecting } = entries[entries.length - 1]
        setIsInView(isIntersecting)
        if (once && isIntersecting) observer.disconnect()
      },
      // Most pages scroll in an element of their own, at whose edges the root's margin doesn't count.
      { rootMargin, scrollMargin: rootMargin, threshold, root },
    )
    observer.observe(element)
    return () => {
      observer.disconnect()
      // What has gone is not in view, and what comes in its place must be seen first.
      if (!once) setIsInView(false)
    }
  }, [element, rootMargin, threshold, root, once])

  return [setElement, isInView]
}

/** An empty element for the end of a list; the callback runs each time it comes into view. */
export function useLoadMoreSentinel(onVisible: () => void, isEnabled: boolean): ReactElement | null {
  const [ref, isInView] = useInView()
  const tell = useEffectEvent(onVisible)
  useEffect(() => {
    if (isInView && isEnabled) tell()
  }, [isInView, isEnabled])
  return isEnabled ? <div ref={ref} aria-hidden /> : null
}
