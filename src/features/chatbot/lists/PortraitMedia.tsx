/*
 * Shows a character's avatar as an image or as a silent, looping video, depending on its file
 * name. Both call onReady on success and on failure, so a card that waits for it to fade in
 * doesn't stay hidden.
 */
import { useEffect, useRef } from 'react'
import type { ChatbotCharacter } from '#/foundation/api/records/chats'
import { ensureAbsoluteImageUrl } from '#/foundation/media/assetUrls'
import { fittingImageUrl } from '#/foundation/media/fittingImageUrl'
import { isVideoFileName } from '#/foundation/media/mediaInfo'
import { wantsLessMotion } from '#/foundation/platform/wantsLessMotion'
import styles from './PortraitMedia.module.css'

/** The share of a moving portrait that must be in view for it to move. */
const SEEN_SHARE = 0.1

interface PortraitMediaProps {
  character: ChatbotCharacter
  /**
   * Chooses the size of a still picture. Videos ignore it.
   */
  width: number
  /** It is there, or won't come: the words say enough to choose by. */
  onReady: () => void
}

/** A character's portrait, still or moving. */
export function PortraitMedia({ character, width, onReady }: PortraitMediaProps) {
  const address = ensureAbsoluteImageUrl(character.avatar)
  if (isVideoFileName(address)) {
    return (
      <MovingPortrait src={address} poster={ensureAbsoluteImageUrl(character.background)} onReady={onReady} />
    )
  }
  return (
    <img
      src={fittingImageUrl(address, width)}
      alt=""
      className={styles.picture}
      onLoad={onReady}
      onError={onReady}
    />
  )
}

function MovingPortrait({ src, poster, onReady }: { src: string; poster: string; onReady: () => void }) {
  const ref = useRef<HTMLVideoElement>(null)

  useEffect(() => {
    const video = ref.current
    // Asked once, on mounting. Without an observer nothing starts the video, and its poster stays.
    if (!video || wantsLessMotion()) return
    const observer = new IntersectionObserver(
      entries => {
        // One call can bring several changes, oldest first, and only the last tells how things
        // stand now. The promise of play rejects if the browser refuses or a pause comes first;
        // that is ignored, and the portrait just stands still.
        if (entries[entries.length - 1].isIntersecting) video.play().catch(() => {})
        else video.pause()
      },
      { threshold: SEEN_SHARE },
    )
    observer.observe(video)
    return () => observer.disconnect()
  }, [])

  // Ready means that the metadata is there, not the whole film, so the card can appear early with
  // the poster.
  return (
    <video
      ref={ref}
      src={src}
      poster={poster}
      muted
      loop
      playsInline
      preload="metadata"
      aria-hidden
      className={styles.picture}
      onLoadedMetadata={onReady}
      onError={onReady}
    />
  )
}
