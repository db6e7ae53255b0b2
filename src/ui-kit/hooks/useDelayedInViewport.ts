import { type RefObject, useEffect, useEffectEvent, useState } from 'react'

type Target = Element | null | undefined | RefObject<Element | null> | (() => Element | null | undefined)

interface Options {
  /** Seconds that the target must stay visible without a break. */
  delay?: number
  root?: Target
  rootMargin?: string
  threshold?: number
  /** Told when the target has been looked at, and when it has left after that. */
  callback?: (isInView: boolean, ratio: number, entry: IntersectionObserverEntry) => void
}

function resolveTarget(target: Target): Element | null | undefined {
  if (typeof target === 'function') return target()
  return target && 'current' in target ? target.current : target
}

/** Whether a card has been looked at and not just scrolled past, and the share of it that was visible. */
export function useDelayedInViewport(target: Target, options: Options = {}): [boolean, number] {
  const { delay = 1, root, rootMargin, threshold = 0, callback } = options
  const [[isInView, ratio], setView] = useState<[boolean, number]>([false, 0])

  const report = useEffectEvent((isSeen: boolean, entry: IntersectionObserverEntry) => {
    setView([isSeen, entry.intersectionRatio])
    callback?.(isSeen, entry.intersectionRatio, entry)
  })

  useEffect(() => {
    const element = resolveTarget(target)
    if (!element) return
    let timer: ReturnType<typeof setTimeout> | undefined
    let isReported = false

    function follow(entries: IntersectionObserverEntry[]) {
      const entry = entries[entries.length - 1]
      if (entry.isIntersecting) {
        timer ??= setTimeout(() => {
          isReported = true
          report(true, entry)
        }, delay * 1000)
        return
      }
      clearTimeout(timer)
      timer = undefined
      if (!isReported) return
      isReported = false
      report(false, entry)
    }

    const observer = new IntersectionObserver(follow, { root: resolveTarget(root), rootMargin, threshold })
    observer.observe(element)
    return () => {
      clearTimeout(timer)
      observer.disconnect()
    }
  }, [target, root, rootMargin, threshold, delay])

  return [isInView, ratio]
}
