import { wantsLessMotion } from '#/foundation/platform/wantsLessMotion'
import { playWhileVisible } from '#/ui-kit/media/playWhileVisible'

/** Plays the video while at least this share of it can be seen. Its source is fetched at the first sight. */
export function playInView(video: HTMLVideoElement, threshold: number): () => void {
  const observer = new IntersectionObserver(
    entries => {
      if (!entries[entries.length - 1].isIntersecting) return video.pause()
      if (!video.src && video.dataset.src) video.src = video.dataset.src
      // Refused where the device saves power; the cover stays then.
      if (!wantsLessMotion()) video.play().catch(() => {})
    },
    { threshold },
  )
  observer.observe(video)
  const stopResting = playWhileVisible(video)
  return () => {
    observer.disconnect()
    stopResting()
  }
}
