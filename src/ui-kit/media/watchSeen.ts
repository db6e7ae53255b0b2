import { followCover, isCovered } from './popupCover'

/**
 * Tells whether an element can be seen: on the screen, under no popup, in a page that is in front. Tells it at once
 * after the element's first frame, and then whenever it changes. Gives back its own undo.
 */
export function watchSeen(element: Element, onChange: (isSeen: boolean) => void): () => void {
  let isOnScreen = false
  let wasSeen: boolean | undefined

  function follow() {
    const isSeen = isOnScreen && !document.hidden && !isCovered(element)
    if (isSeen === wasSeen) return
    wasSeen = isSeen
    onChange(isSeen)
  }

  const observer = new IntersectionObserver(entries => {
    isOnScreen = entries[entries.length - 1].isIntersecting
    follow()
  })
  observer.observe(element)
  const stopFollowing = followCover(follow)
  document.addEventListener('visibilitychange', follow)
  return () => {
    observer.disconnect()
    stopFollowing()
    document.removeEventListener('visibilitychange', follow)
  }
}
