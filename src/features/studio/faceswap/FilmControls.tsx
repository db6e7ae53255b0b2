/*
 * Adds sound, full-screen and progress controls to a video element that Film has rendered. The
 * player hook works with refs, so the element and its parent are wrapped in objects of that shape,
 * and the hook's state and handlers then feed the buttons and the progress line. Changes of sound
 * also go to a store outside this component.
 */
import { useState } from 'react'
import { tracker } from '#/analytics/tracker'
import { i18n } from '#/foundation/i18n/i18n'
import { Button } from '#/ui-kit/controls/Button'
import { TouchVideoControls } from '#/ui-kit/media/TouchVideoControls'
import { useTouchVideoPlayer } from '#/ui-kit/media/useTouchVideoPlayer'
import { useFilmSound } from './createReel'
import styles from './FilmControls.module.css'

/** Sound, full screen and the place in the film that plays. */
export function FilmControls({ video }: { video: HTMLVideoElement }) {
  // State keeps the same object through all renders, but it also keeps the first element. For
  // another video the component has to be mounted anew, which FilmScreen does with the film's id
  // as key.
  const [videoRef] = useState(() => ({ current: video }))
  // Read once at mounting, so the video must already have its parent by then.
  const [containerRef] = useState(() => ({ current: video.parentElement }))
  const player = useTouchVideoPlayer({
    videoRef,
    containerRef,
    isAutoPlay: false,
    // The component is mounted anew for each film, so the user's choice of sound is put into the
    // shared store, where it outlasts this one.
    onMuteStatusChange: isMuted => {
      useFilmSound.setState({ isMuted })
      tracker.action.mute_button_click({ current_state: isMuted ? 'mute' : 'non-mute' })
    },
    onFullscreenChange: isFull =>
      tracker.action.video_full_screen_click({ current_state: isFull ? 'full' : 'non-full' }),
  })
  const { isMuted, isFullscreen } = player

  return (
    <>
      <div className={styles.buttons}>
        <Button
          type="shadow"
          size="large"
          icon={isMuted ? 'base-volumeOff' : 'base-volumeOn'}
          aria-label={i18n.get(isMuted ? 'Creator_VideoPlayer_Sound_Off' : 'Creator_VideoPlayer_Sound_On')}
          className={styles.button}
          onClick={player.toggleMute}
        />
        <Button
          type="shadow"
          size="large"
          icon="base-fullScreen"
          aria-label={i18n.get('Common_FullScreen_Enter_Action')}
          className={styles.button}
          onClick={player.toggleFullscreen}
        />
      </div>
      <div className={styles.line}>
        <TouchVideoControls
          videoRef={videoRef}
          currentTime={player.currentTime}
          duration={player.duration}
          isMuted={isMuted}
          isPlaying={player.isPlaying}
          isFullscreen={isFullscreen}
          isShow={false}
          isDragging={player.isDragging}
          onPlayPause={player.handlePlayPause}
          onToggleMute={player.toggleMute}
          onToggleFullscreen={player.toggleFullscreen}
          setIsDragging={player.setDragging}
          showOnlyProgressBar
        />
      </div>
    </>
  )
}
