import { LogCategory, logger } from '#/foundation/log/logger'
import { followCover, isCovered } from './popupCover'

/** Pauses a video while it cannot be seen, and lets it go on after that. Gives back its own undo. */
export function playWhileVisible(video: HTMLVideoElement): () => void {
  let isOnScreen = true
  let isWaiting = false

  function follow() {
    const isSeen = isOnScreen && !document.hidden && !isCovered(video)
    if (!isSeen && !video.paused) {
      isWaiting = true
      video.pause()
    } else if (isSeen && isWaiting) {
      isWaiting = false
      video.play().catch(error => logger.error(LogCategory.BASIC, 'A video did not go on', error))
    }
  }

  const observer = new IntersectionObserver(entries => {
    isOnScreen = entries[entries.length - 1].isIntersecting
    follow()
  })
  observer.observe(video)
  const stopFollowing = followCover(follow)
  video.addEventListener('play', follow)
  document.addEventListener('visibilitychange', follow)
  return () => {
    observer.disconnect()
    stopFollowing()
    video.removeEventListener('play', follow)
    document.removeEventListener('visibilitychange', follow)
  }
}
