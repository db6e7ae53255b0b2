import { useLayoutEffect, useRef } from 'react'
import { parseJson } from '#/foundation/util/parseJson'

const STORED_AT = 'scrollPlaces'
/** A list that has not come by then need not be waited for. */
const PATIENCE_MS = 5000

/** By the key of the page's entry: how far it was scrolled. Outlives a reload. */
const places: Record<string, number> = parseJson(sessionStorage.getItem(STORED_AT)) || {}
const openPages = new Map<string, Element>()

window.addEventListener('pagehide', () => {
  for (const [name, page] of openPages) places[name] = page.scrollTop
  sessionStorage.setItem(STORED_AT, JSON.stringify(places))
})

/** Whether somebody has read on. */
export const isFarDown = (name: string): boolean => places[name] > window.innerHeight

/**
 * Scrolls as soon as the page is long enough, unless the user has scrolled meanwhile. While something is still to come,
 * it holds the place: what arrives further up would push the page down.
 */
function scrollOnceLong(page: Element, top: number): () => void {
  const stop = () => {
    observer.disconnect()
    clearTimeout(timer)
    page.removeEventListener('wheel', stop)
    page.removeEventListener('keydown', stop)
    page.removeEventListener('pointerdown', stop)
  }
  const look = () => {
    page.scrollTop = top
    if (page.scrollTop >= top - 1 && !page.querySelector('[aria-busy="true"]')) stop()
  }
  const observer = new ResizeObserver(look)
  const timer = setTimeout(stop, PATIENCE_MS)
  page.addEventListener('wheel', stop, { passive: true })
  page.addEventListener('keydown', stop)
  page.addEventListener('pointerdown', stop)
  for (const part of page.children) observer.observe(part)
  look()
  return stop
}

/** What has it may have gone with a page. */
function isFocusSeen(): boolean {
  const { activeElement, body } = document
  return activeElement !== null && activeElement !== body && activeElement.checkVisibility()
}

/** Stands in a page or drawer: brings back how far it was scrolled and what had the focus when another page took its place. */
export function KeepPlace({ name }: { name: string }) {
  const ref = useRef<HTMLSpanElement>(null)
  const focused = useRef<HTMLElement>(null)

  // Layout effects end just before the page is hidden, and begin again when it is back.
  useLayoutEffect(() => {
    const page = ref.current?.closest<HTMLElement>('[data-popup-panel]')
    if (!page) return
    openPages.set(name, page)
    const stop = places[name] ? scrollOnceLong(page, places[name]) : undefined
    // A frame later, what lies below a drawer takes no focus.
    const frame = requestAnimationFrame(() => {
      if (focused.current || !isFocusSeen()) (focused.current ?? page).focus({ preventScroll: true })
    })
    return () => {
      stop?.()
      cancelAnimationFrame(frame)
      openPages.delete(name)
      places[name] = page.scrollTop
      const { activeElement } = document
      focused.current = page.contains(activeElement) ? (activeElement as HTMLElement) : page
    }
  }, [name])

  return <span ref={ref} hidden data-screen={name} />
}
