import { type RefObject, useEffect, useLayoutEffect, useRef } from 'react'
import { smoothScroll, wantsLessMotion } from '#/foundation/platform/wantsLessMotion'
import type { HomeTab } from '../screens'

/** The tabs stand under the bar, or soon will. */
const NEAR_PX = 50
const SLIDE_MS = 500

/**
 * Finds what scrolls the page, and gives each tab its own place in it: who comes back to a tab finds it as far down as it
 * was left.
 */
export function useHomeScroll(wallsRef: RefObject<HTMLElement | null>, tab: HomeTab) {
  const scrollRef = useRef<HTMLElement>(null)
  const places = useRef(new Map<HomeTab, number>())
  const shown = useRef(tab)

  useLayoutEffect(() => {
    scrollRef.current = wallsRef.current?.closest<HTMLElement>('[data-popup-panel]') ?? null
  }, [])

  useEffect(() => {
    const [page, walls] = [scrollRef.current, wallsRef.current]
    if (!page || !walls) return
    const note = () => places.current.set(tab, page.scrollTop)
    let timer: ReturnType<typeof setTimeout> | undefined
    if (shown.current !== tab) {
      shown.current = tab
      const top = walls.offsetTop
      const place = Math.max(top, places.current.get(tab) ?? 0)
      if (page.scrollTop > top - NEAR_PX || wantsLessMotion()) page.scrollTop = place
      else {
        page.scrollTo({ top, behavior: smoothScroll() })
        if (place > top) timer = setTimeout(() => page.scrollTo({ top: place }), SLIDE_MS)
      }
    }
    page.addEventListener('scroll', note, { passive: true })
    return () => {
      clearTimeout(timer)
      page.removeEventListener('scroll', note)
    }
  }, [tab])

  /** The beginning of the wall, under the bar. */
  function showStart() {
    scrollRef.current?.scrollTo({ top: wallsRef.current?.offsetTop, behavior: smoothScroll() })
  }

  return { scrollRef, showStart }
}
