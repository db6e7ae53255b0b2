/*
 * Builds the control bar of a video: play button, time text and, at the far end, either a sound
 * switch or a note that the video is silent. useVideoPlayerState turns the player element into one
 * state object, which the frame, the button and the text all read. Playback is changed through
 * that state, whereas muting belongs to the caller, who passes muted in and is told of a switch
 * through changeMuted.
 */
import { i18n } from '#/foundation/i18n/i18n'
import { Tooltip } from '#/ui-kit/controls/Tooltip'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { ControllerFrame, type ControllerProps } from './ControllerFrame'
import { formatPlayerTime } from './mediaTime'
import { useVideoPlayerState, type VideoPlayerState } from './useVideoPlayerState'
import styles from './VideoController.module.css'

const SOUND_ICON_PX = 14

export interface VideoControllerProps extends ControllerProps {
  /** Offers the sound switch, or says that the video has none. */
  hasMutedIcon?: boolean
  /** Without the words beside it. */
  onlyIcon?: boolean
}

/** How long the video is, and once it has played, where it stands. */
export const timeText = ({ firstPlay, currentTime, metaData }: VideoPlayerState): string =>
  firstPlay ? formatPlayerTime(currentTime) : `${metaData.duration}s`

export function VideoController({
  player,
  muted = true,
  changeMuted,
  hasMutedIcon = true,
  onlyIcon = false,
  ...frame
}: VideoControllerProps) {
  // silent is compared with 1 and 0 explicitly: any other value shows neither the badge nor the
  // switch, even with hasMutedIcon on.
  const state = useVideoPlayerState(player, frame.hoverProps)
  return (
    <ControllerFrame {...frame} state={state}>
      <PlayButton state={state} size={20} />
      <span>{timeText(state)}</span>
      <span className={styles.spacer} />
      {hasMutedIcon && state.silent === 1 && <SilentBadge onlyIcon={onlyIcon} />}
      {hasMutedIcon && state.silent === 0 && (
        <SoundButton isMuted={muted} changeMuted={changeMuted} onlyIcon={onlyIcon} />
      )}
    </ControllerFrame>
  )
}

/**
 * Holds no state: icon, label and the action of a click all follow state.playing.
 */
export function PlayButton({ state, size }: { state: VideoPlayerState; size: number }) {
  return (
    <button
      type="button"
      className={styles.button}
      aria-label={i18n.get(state.playing ? 'Common_Pause_Action' : 'Common_Play_Action')}
      onClick={event => {
        // Keeps a click on the button from also triggering a link or a click handler around the
        // bar.
        event.preventDefault()
        event.stopPropagation()
        if (state.playing) state.pause()
        else state.play()
      }}
    >
      <SvgIcon icon={state.playing ? 'base-pause' : 'base-play'} size={size} />
    </button>
  )
}

interface SoundButtonProps {
  isMuted: boolean
  /**
   * Receives the wanted value, not the present one: a click while isMuted is true passes false.
   */
  changeMuted?: (isMuted: boolean) => void
  onlyIcon: boolean
}

export function SoundButton({ isMuted, changeMuted, onlyIcon }: SoundButtonProps) {
  // Names the present state rather than the action, and serves as visible text or, with onlyIcon,
  // as aria-label, so the button has a name either way.
  const label = i18n.get(isMuted ? 'Creator_VideoPlayer_Sound_Off' : 'Creator_VideoPlayer_Sound_On')
  return (
    <button
      type="button"
      className={styles.button}
      aria-label={onlyIcon ? label : undefined}
      aria-pressed={!isMuted}
      onClick={event => {
        event.preventDefault()
        event.stopPropagation()
        // Nothing is switched here; the icon changes once the parent passes a new isMuted.
        changeMuted?.(!isMuted)
      }}
    >
      <SvgIcon icon={isMuted ? 'base-volumeOff' : 'base-volumeOn'} size={SOUND_ICON_PX} />
      {!onlyIcon && label}
    </button>
  )
}

/**
 * Has no click handler, so unlike the other two buttons it lets clicks bubble up to the elements
 * around it.
 */
function SilentBadge({ onlyIcon }: { onlyIcon: boolean }) {
  const label = i18n.get('Creator_VideoPlayer_Sound_Silent')
  return (
    <Tooltip content={i18n.get('Creator_VideoPlayer_Sound_Silent_tooltip')}>
      <button type="button" className={styles.button} aria-label={onlyIcon ? label : undefined}>
        <SvgIcon icon="base-volumeOff" size={SOUND_ICON_PX} />
        {!onlyIcon && label}
      </button>
    </Tooltip>
  )
}
