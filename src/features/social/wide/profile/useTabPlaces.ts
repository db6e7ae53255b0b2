import { useLayoutEffect, useRef } from 'react'
import type { ProfileTabPath } from '#/features/social/profile/model/profileAddress'

/** All parts share the page's scroll bar: each is found again as far down as it was left. */
export function useTabPlaces(tab: ProfileTabPath) {
  const worksRef = useRef<HTMLDivElement>(null)
  const scrollRef = useRef<HTMLElement>(null)
  const places = useRef(new Map<ProfileTabPath, number>())
  const shown = useRef(tab)

  useLayoutEffect(() => {
    const works = worksRef.current
    const page = works?.closest<HTMLElement>('[data-popup-panel]') ?? null
    scrollRef.current = page
    if (!works || !page) return
    if (shown.current !== tab) {
      const start = page.scrollTop + works.getBoundingClientRect().top - page.getBoundingClientRect().top
      // Whoever still sees the cover goes on seeing it.
      if (page.scrollTop > start) page.scrollTop = Math.max(start, places.current.get(tab) ?? 0)
    }
    shown.current = tab
    const note = () => places.current.set(tab, page.scrollTop)
    page.addEventListener('scroll', note, { passive: true })
    return () => page.removeEventListener('scroll', note)
  }, [tab])

  return { worksRef, scrollRef }
}
