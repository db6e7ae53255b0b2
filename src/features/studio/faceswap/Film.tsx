/*
 * Renders one film over its cover and hands the video element to the shared reel under the film's
 * id. The address goes to the reel as well, so the element has no src in the markup. Whether it
 * plays or waits is learnt from the element's own events, which keeps labels and overlay right no
 * matter who started or stopped it.
 */
import { useEffect, useRef, useState } from 'react'
import { tracker } from '#/analytics/tracker'
import type { FaceSwapTemplate } from '#/foundation/api/records/files'
import { i18n } from '#/foundation/i18n/i18n'
import { joinStaticBase } from '#/foundation/media/assetUrls'
import { classNames } from '#/ui-kit/classNames'
import { Spinner } from '#/ui-kit/feedback/Spinner'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { PlayOverlay } from '#/ui-kit/media/PlayOverlay'
import { retryOnline } from '#/ui-kit/media/retryOnline'
import { play, type Reel } from './createReel'
import styles from './Film.module.css'

/** Wider ones would lose too much at their sides. */
const WIDEST_FILLING = 0.8

interface FilmProps {
  template: FaceSwapTemplate
  reel: Reel
  /** It is the one in view; its neighbours are seen on the way there. */
  isOpen: boolean
}

/** One film of a feed, on its own first picture until it plays. A tap pauses it. */
export function Film({ template, reel, isOpen }: FilmProps) {
  const { id, url, coverUrl, width, height } = template
  const videoRef = useRef<HTMLVideoElement>(null)
  const [isPlaying, setIsPlaying] = useState(false)
  // Shown only together with isPlaying, so a paused film that lacks data gets the play overlay
  // without a spinner.
  const [isWaiting, setIsWaiting] = useState(false)
  const cover = joinStaticBase(coverUrl)

  useEffect(() => {
    const video = videoRef.current
    // What attach returns becomes the effect's cleanup: it runs before another id or address is
    // attached and on unmounting.
    return video ? reel.attach(id, video, joinStaticBase(url)) : undefined
  }, [reel, id, url])

  function playOrPause() {
    const video = videoRef.current
    if (!video) return
    tracker.action.video_play_click({ template_id: id })
    // The element itself is asked, because isPlaying follows only after the event and a new
    // render.
    if (video.paused) void play(video)
    else video.pause()
  }

  // A film of 720 by 900 has the ratio 0.8 and is not wide; 1280 by 720 gives about 1.78 and is.
  // The video has to stay a direct child of this element, since FilmControls takes the video's
  // parent as the player's container.
  return (
    <div className={classNames(styles.film, width / height > WIDEST_FILLING && styles.isWide)}>
      <img src={cover} alt="" className={styles.ground} onError={retryOnline} />
      <img src={cover} alt="" className={styles.picture} onError={retryOnline} />
      {/* biome-ignore lint/a11y/useMediaCaption: nobody speaks in these films. */}
      <video
        ref={videoRef}
        loop
        playsInline
        preload="auto"
        className={styles.picture}
        onPlay={() => setIsPlaying(true)}
        onPause={() => setIsPlaying(false)}
        onWaiting={() => setIsWaiting(true)}
        onPlaying={() => setIsWaiting(false)}
      />
      <button
        type="button"
        className={styles.picture}
        aria-label={i18n.get(isPlaying ? 'Common_Pause_Action' : 'Common_Play_Action')}
        onClick={playOrPause}
      />
      <button
        type="button"
        className={styles.leave}
        aria-label={i18n.get('Common_FullScreen_Leave_Action')}
        onClick={() => void document.exitFullscreen()}
      >
        <SvgIcon icon="base-offScreen" size={24} />
      </button>
      {isOpen && <PlayOverlay isPaused={!isPlaying} onClick={playOrPause} className={styles.late} />}
      {isOpen && isPlaying && isWaiting && (
        <span className={classNames(styles.late, styles.waiting)}>
          <Spinner size={36} color="white" />
        </span>
      )}
    </div>
  )
}
