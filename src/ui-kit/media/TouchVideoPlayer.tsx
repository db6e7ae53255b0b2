/*
 * Renders an inline video with a play overlay, an optional control bar and, in fullscreen, a
 * button that leaves it. The component keeps no state of its own: useTouchVideoPlayer gets the
 * refs of the container and the video, and returns the state and handlers that are passed on to
 * the overlay and the bar. A parent can steer the same video element through the handle in ref.
 */
import { type Ref, useImperativeHandle, useRef } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { PlayOverlay } from './PlayOverlay'
import { TouchVideoControls } from './TouchVideoControls'
import styles from './TouchVideoPlayer.module.css'
import { type TouchVideoCallbacks, useTouchVideoPlayer } from './useTouchVideoPlayer'

export interface TouchVideoPlayerHandle {
  mute: () => void
  pause: () => void
  play: () => void
  playFromStart: () => void
}

interface TouchVideoPlayerProps extends TouchVideoCallbacks {
  src?: string
  poster?: string
  loop?: boolean
  isAutoPlay?: boolean
  /** The bar without buttons and time. */
  showOnlyProgressBar?: boolean
  /**
   * Takes away the bar only; the play overlay and the button that leaves fullscreen do not depend
   * on it.
   */
  hideController?: boolean
  ref?: Ref<TouchVideoPlayerHandle>
}

/** A video as wide as the screen. A tap plays or pauses it and shows the bar for a moment. */
export function TouchVideoPlayer({
  src,
  poster,
  loop = false,
  isAutoPlay = false,
  showOnlyProgressBar = false,
  hideController = false,
  ref,
  ...callbacks
}: TouchVideoPlayerProps) {
  const containerRef = useRef<HTMLDivElement>(null)
  const videoRef = useRef<HTMLVideoElement>(null)
  // The callbacks are spread first, so the refs, src and isAutoPlay win over an entry of the same
  // name. The video tag gets no autoPlay, which leaves isAutoPlay to the hook.
  const player = useTouchVideoPlayer({ ...callbacks, videoRef, containerRef, src, isAutoPlay })
  // The overlay counts as paused only once isReady is true, so a video that is still getting ready
  // shows no paused state although isPlaying is false.
  const { isPlaying, isFullscreen, isReady, handlePlayPause, toggleFullscreen, playFromStart } = player

  // Without a dependency list the handle is rebuilt after every render, so playFromStart is the
  // function of the latest one.
  useImperativeHandle(ref, () => ({
    mute: () => {
      // Written to the element itself, as the video tag is given no muted prop. With no element
      // mounted the call does nothing.
      if (videoRef.current) videoRef.current.muted = true
    },
    pause: () => videoRef.current?.pause(),
    // Refused until the page has been touched; the play mark stays.
    play: () => videoRef.current?.play().catch(() => {}),
    playFromStart,
  }))

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions lint/a11y/useKeyWithClickEvents: the buttons do the same.
    <div ref={containerRef} className={styles.player} onClick={player.toggleController}>
      {/* biome-ignore lint/a11y/useMediaCaption: people's clips have no captions. */}
      <video
        ref={videoRef}
        src={src}
        poster={poster}
        loop={loop}
        playsInline
        preload="auto"
        className={styles.video}
      />
      <PlayOverlay isPaused={isReady && !isPlaying} onClick={handlePlayPause} />
      {!hideController && (
        <TouchVideoControls
          videoRef={videoRef}
          currentTime={player.currentTime}
          duration={player.duration}
          isMuted={player.isMuted}
          isPlaying={isPlaying}
          isFullscreen={isFullscreen}
          isShow={player.isShowController}
          isDragging={player.isDragging}
          onPlayPause={handlePlayPause}
          onToggleMute={player.toggleMute}
          onToggleFullscreen={toggleFullscreen}
          setIsDragging={player.setDragging}
          showOnlyProgressBar={showOnlyProgressBar}
        />
      )}
      {isFullscreen && (
        <button
          type="button"
          className={styles.leave}
          aria-label={i18n.get('Common_FullScreen_Leave_Action')}
          onClick={toggleFullscreen}
        >
          <SvgIcon icon="base-offScreen" size={24} />
        </button>
      )}
    </div>
  )
}
