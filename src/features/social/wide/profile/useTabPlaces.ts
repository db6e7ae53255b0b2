import { useLayoutEffect, useRef } from 'react'
import type { ProfileTabPath } from '#/features/social/profile/model/profileAddress'

/** All parts share the page's scroll bar: each is found again as far down as it was left. */
export function useTabPlaces(tab: ProfileTabPath) {
  const pageRef = useRef<HTMLDivElement>(null)
  const scrollRef = useRef<HTMLElement>(null)
  const places = useRef(new Map<ProfileTabPath, number>())
  const shown = useRef(tab)

  useLayoutEffect(() => {
    const page = pageRef.current?.closest<HTMLElement>('[data-popup-panel]') ?? null
    scrollRef.current = page
    if (!page) return
    if (shown.current !== tab) {
      const top = page.querySelector<HTMLElement>('[data-profile-works]')?.offsetTop ?? 0
      // Who reads on below the head stays there.
      if (page.scrollTop > top) page.scrollTop = Math.max(top, places.current.get(tab) ?? 0)
    }
    shown.current = tab
    const note = () => places.current.set(tab, page.scrollTop)
    page.addEventListener('scroll', note, { passive: true })
    return () => page.removeEventListener('scroll', note)
  }, [tab])

  return { pageRef, scrollRef }
}
