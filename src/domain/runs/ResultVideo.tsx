/*
 * Plays a result video in step with its page and swaps it for an error card once loading has been
 * given up. The retry state is held outside the video, so it outlives each player: a media error
 * goes up through `onError`, and a changed `tries` builds the player anew. Within one player, the
 * hook's state feeds the overlay and the controls, while taps and page changes go back into the
 * hook.
 */
import { useEffect, useEffectEvent, useRef } from 'react'
import { MarkerClass } from '#/foundation/markers'
import { wantsLessMotion } from '#/foundation/platform/wantsLessMotion'
import { classNames } from '#/ui-kit/classNames'
import { PlayOverlay } from '#/ui-kit/media/PlayOverlay'
import { TouchVideoControls } from '#/ui-kit/media/TouchVideoControls'
import { useTouchVideoPlayer } from '#/ui-kit/media/useTouchVideoPlayer'
import { BrokenResult } from './BrokenResult'
import styles from './ResultVideo.module.css'
import { useRetries } from './useRetries'

interface ResultVideoProps {
  src: string
  poster: string
  isPlaying: boolean
}

/** A video that begins when its page comes into view. A tap pauses it. */
export function ResultVideo(props: ResultVideoProps) {
  const { tries, isGivenUp, fail, tryAgain } = useRetries()
  // The key throws away the failed video element and mounts a new one. Without it, React would
  // keep the old element, as `src` is still the same, and nothing would load again.
  return isGivenUp ? <BrokenResult onRetry={tryAgain} /> : <Player key={tries} {...props} onError={fail} />
}

function Player({ src, poster, isPlaying, onError }: ResultVideoProps & { onError: () => void }) {
  const boxRef = useRef<HTMLDivElement>(null)
  const videoRef = useRef<HTMLVideoElement>(null)
  const player = useTouchVideoPlayer({ videoRef, containerRef: boxRef, src, isAutoPlay: false })

  // Reads the latest `player` without making it a dependency, so that a render during playback
  // doesn't send the clip back to its start.
  const follow = useEffectEvent(() => {
    // Who wants less motion gets the paused branch even with the page in view; the buttons still
    // start the clip.
    if (isPlaying && !wantsLessMotion()) void player.playFromStart()
    else player.pauseFromStart()
  })
  // Runs on mount as well, so a player rebuilt after an error starts by itself if its page is in
  // view.
  useEffect(() => follow(), [isPlaying])

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions lint/a11y/useKeyWithClickEvents: the buttons do the same.
    <div ref={boxRef} className={styles.box} onClick={player.toggleController}>
      {/* biome-ignore lint/a11y/useMediaCaption: people's clips have no captions. */}
      <video
        ref={videoRef}
        src={src}
        poster={poster || undefined}
        loop
        playsInline
        preload="auto"
        onError={onError}
        className={classNames(MarkerClass.resultCard, MarkerClass.resultMedia)}
      />
      <PlayOverlay isPaused={player.isReady && !player.isPlaying} onClick={player.handlePlayPause} />
      <div className={styles.controls}>
        <TouchVideoControls
          videoRef={videoRef}
          currentTime={player.currentTime}
          duration={player.duration}
          isMuted={player.isMuted}
          isPlaying={player.isPlaying}
          isFullscreen={player.isFullscreen}
          isShow={player.isShowController}
          isDragging={player.isDragging}
          origin="task"
          onPlayPause={player.handlePlayPause}
          onToggleMute={player.toggleMute}
          onToggleFullscreen={player.toggleFullscreen}
          setIsDragging={player.setDragging}
        />
      </div>
    </div>
  )
}
