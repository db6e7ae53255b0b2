/**
 * Only one video sounds at a time, over all tabs. The page learns of a sounding one from its "play" event, which a
 * video that is unmuted while it plays does not send: it starts again.
 */
export function announceSound(video: HTMLVideoElement): void {
  if (video.paused || video.muted) return
  video.pause()
  // Refused only while the page may not sound at all; the video then rests.
  video.play().catch(() => {})
}
