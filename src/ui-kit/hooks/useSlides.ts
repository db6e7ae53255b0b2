import { useRef, useState } from 'react'
import { smoothScroll } from '#/foundation/platform/wantsLessMotion'

/** A row of `count` slides that scrolls from one to the next: which one is in view, and how to get to another. */
export function useSlides<Track extends HTMLElement>(count: number) {
  const trackRef = useRef<Track>(null)
  const [index, setIndex] = useState(0)

  function showSlide(at: number) {
    const track = trackRef.current
    const slide = track?.children[at]
    if (!track || !slide) return
    const distance = slide.getBoundingClientRect().x - track.children[index].getBoundingClientRect().x
    track.scrollBy({ left: distance, behavior: smoothScroll() })
  }

  /** To be called when the row scrolls. */
  function follow() {
    const track = trackRef.current
    if (!track) return
    // Negative where the page runs from right to left.
    const step = track.scrollWidth / count
    setIndex(Math.min(count - 1, Math.round(Math.abs(track.scrollLeft) / step)))
  }

  return { trackRef, index, showSlide, follow }
}
