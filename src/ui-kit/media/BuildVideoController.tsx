/*
 * Fills the shared ControllerFrame with a time, a sound button and a play button. One player
 * state, read from the video element, goes to the frame, the time and the play button, so these
 * agree with each other. The sound button follows the caller's muted and changeMuted instead.
 */
import { platform } from '#/foundation/platform/platform'
import { ControllerFrame, type ControllerProps } from './ControllerFrame'
import { useVideoPlayerState } from './useVideoPlayerState'
import { PlayButton, SoundButton, timeText } from './VideoController'
import styles from './VideoController.module.css'

export interface BuildVideoControllerProps extends ControllerProps {
  /** Stands on the canvas of the app builder. */
  isBuild?: boolean
  /** A tap asks for another file. */
  onFileChange?: () => void
}

/** The small bar of videos in forms. */
export function BuildVideoController({
  player,
  muted = true,
  changeMuted,
  isBuild = false,
  onFileChange,
  onMaskClick,
  ...frame
}: BuildVideoControllerProps) {
  const state = useVideoPlayerState(player, frame.hoverProps)
  // With neither callback the frame gets undefined, and unless globalToggle is set it then lays no
  // button over the video.
  const isClickable = onFileChange !== undefined || onMaskClick !== undefined

  function handleMaskClick() {
    onFileChange?.()
    onMaskClick?.()
  }

  return (
    <ControllerFrame
      {...frame}
      state={state}
      bottomClassName={isBuild ? styles.build : undefined}
      onMaskClick={isClickable ? handleMaskClick : undefined}
    >
      <span>{timeText(state)}</span>
      <span className={styles.spacer} />
      {!platform.isPhone && <SoundButton isMuted={muted} changeMuted={changeMuted} onlyIcon />}
      <PlayButton state={state} size={16} />
    </ControllerFrame>
  )
}
