import { MarkerClass } from '#/foundation/markers'

/** Fades the head of a profile while it scrolls away. Once it is gone, the page has the given class. */
export function followScroll(scroller: HTMLElement, head: HTMLElement, stuckClass: string): () => void {
  function fade() {
    const { offsetHeight: height } = head
    // Hidden under another screen.
    if (height === 0) return
    const { scrollTop } = scroller
    head.style.opacity = String(1 - Math.min(scrollTop / height, 1))
    for (const name of [MarkerClass.profileSticky, stuckClass]) {
      scroller.classList.toggle(name, scrollTop >= height)
    }
  }
  scroller.addEventListener('scroll', fade, { passive: true })
  return () => scroller.removeEventListener('scroll', fade)
}
