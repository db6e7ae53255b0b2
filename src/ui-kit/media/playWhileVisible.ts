import { LogCategory, logger } from '#/foundation/log/logger'
import { watchSeen } from './watchSeen'

/** Pauses a video while it cannot be seen, and lets it go on after that. Gives back its own undo. */
export function playWhileVisible(video: HTMLVideoElement): () => void {
  let isSeen = true
  let isWaiting = false

  function follow() {
    if (!isSeen && !video.paused) {
      isWaiting = true
      video.pause()
    } else if (isSeen && isWaiting) {
      isWaiting = false
      video.play().catch(error => logger.error(LogCategory.BASIC, 'A video did not go on', error))
    }
  }

  const stopWatching = watchSeen(video, isNowSeen => {
    isSeen = isNowSeen
    follow()
  })
  video.addEventListener('play', follow)
  return () => {
    stopWatching()
    video.removeEventListener('play', follow)
  }
}
