/*
 * Keeps one timer that each sign of life restarts; when it runs out the state turns false, and the
 * next event turns it true again.
 */
import { type RefObject, useEffect, useState } from 'react'

const SIGNS_OF_LIFE = ['mousemove', 'mousedown', 'keydown', 'touchstart'] as const

interface Options {
  /** Its scrolling counts too. */
  scrollRef?: RefObject<HTMLElement | null>
}

/** True until nothing has happened for that long. */
export function useUserActive(timeoutMs = 60_000, { scrollRef }: Options = {}): boolean {
  const [isActive, setIsActive] = useState(true)

  useEffect(() => {
    let timer: ReturnType<typeof setTimeout>
    const stayAwake = () => {
      clearTimeout(timer)
      timer = setTimeout(() => setIsActive(false), timeoutMs)
      setIsActive(true)
    }
    const stop = new AbortController()
    const options = { passive: true, signal: stop.signal }
    for (const type of SIGNS_OF_LIFE) window.addEventListener(type, stayAwake, options)
    // Scroll events of an element don't bubble to the window, so it needs a listener of its own.
    scrollRef?.current?.addEventListener('scroll', stayAwake, options)
    // Starts the first countdown, which would otherwise wait for an event.
    stayAwake()
    return () => {
      clearTimeout(timer)
      stop.abort()
    }
  }, [timeoutMs, scrollRef])

  return isActive
}
