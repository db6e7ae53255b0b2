/*
 * Draws the playback bar from its owner's props and keeps one piece of state, the time that a drag
 * asks for. While that is set, the time text, the slider and the fill follow it instead of the
 * video. Moves of the slider only preview; the native change event then writes the time to the
 * video and ends the preview. Playing, sound and full screen are left to the owner's callbacks.
 */
import { type RefObject, useEffect, useEffectEvent, useRef, useState } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { classNames } from '#/ui-kit/classNames'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { formatMediaTime } from './mediaTime'
import styles from './TouchVideoControls.module.css'

const ICON_PX = 20
/**
 * Without a step a range input moves by 1, here a whole second, which is coarse for a short video.
 */
const STEP_S = 0.1

interface TouchVideoControlsProps {
  videoRef: RefObject<HTMLVideoElement | null>
  currentTime: number
  duration: number
  isMuted: boolean
  isPlaying: boolean
  isFullscreen: boolean
  /** Buttons and time show too. */
  isShow: boolean
  isDragging: boolean
  /** "task" leaves only the progress line. */
  origin?: string
  onPlayPause: () => void
  onToggleMute: () => void
  onToggleFullscreen: () => void
  setIsDragging: (isDragging: boolean) => void
  outerClassName?: string
  muteClassName?: string
  showOnlyProgressBar?: boolean
}

/** The bar of the player for fingers: buttons and time above a line that can be tapped and dragged. */
export function TouchVideoControls({
  videoRef,
  currentTime,
  duration,
  isMuted,
  isPlaying,
  isFullscreen,
  isShow,
  isDragging,
  origin = '',
  onPlayPause,
  onToggleMute,
  onToggleFullscreen,
  setIsDragging,
  outerClassName,
  muteClassName,
  showOnlyProgressBar = false,
}: TouchVideoControlsProps) {
  const sliderRef = useRef<HTMLInputElement>(null)
  const fillRef = useRef<HTMLDivElement>(null)
  // Undefined means that no drag is going on. Zero is a real wish, the very start, so tests have
  // to compare with undefined or use ??, not truthiness.
  const [wantedTime, setWantedTime] = useState<number>()
  const hasButtons = !showOnlyProgressBar && origin !== 'task'
  const shownTime = wantedTime ?? currentTime
  const timeText = `${formatMediaTime(shownTime)}/${formatMediaTime(duration)}`

  // Writes the fill's transform straight to the element, once per frame while playing, so it
  // glides between updates of currentTime without a render. The comparison with 0 among the
  // dependencies redraws a resting fill when the time reaches or leaves zero, as after a rewind,
  // without restarting the loop at each update.
  useEffect(() => {
    const video = videoRef.current
    const draw = () => {
      // At 3 s of 12 s the scale is 0.25. A duration of 0 or NaN gives 0, where dividing would
      // yield an invalid transform.
      const time = wantedTime ?? video?.currentTime ?? 0
      if (fillRef.current) fillRef.current.style.transform = `scaleX(${duration ? time / duration : 0})`
    }
    draw()
    // At rest or during a drag one drawing is enough; a change of either value runs the effect
    // again and restarts the loop if needed.
    if (!isPlaying || wantedTime !== undefined) return
    let frame = requestAnimationFrame(function follow() {
      draw()
      frame = requestAnimationFrame(follow)
    })
    // Each call of follow stores its successor in frame, so this cancels the one still pending.
    return () => cancelAnimationFrame(frame)
  }, [isPlaying, duration, wantedTime, currentTime === 0])

  // An effect event, because the listener below is attached once and would otherwise keep the
  // wantedTime of the first render, which is undefined.
  const seek = useEffectEvent(() => {
    const video = videoRef.current
    // The video gets its time before the preview is cleared, so the redraw that follows reads the
    // new position and the fill does not jump back.
    if (video && wantedTime !== undefined) video.currentTime = wantedTime
    setWantedTime(undefined)
    setIsDragging(false)
  })

  // React's own `onChange` comes with every move; this one when the finger has let go.
  useEffect(() => {
    const slider = sliderRef.current
    const handleChange = () => seek()
    slider?.addEventListener('change', handleChange)
    return () => slider?.removeEventListener('change', handleChange)
  }, [])

  function preview(time: number) {
    setWantedTime(time)
    // The flag belongs to the owner, so it is raised at the first move and not again at those
    // after it; seek lowers it.
    if (!isDragging) setIsDragging(true)
  }

  return (
    // Media controls are not mirrored.
    <div
      dir="ltr"
      data-video-controls
      className={classNames(
        styles.controls,
        isShow && styles.isShown,
        !isPlaying && styles.isResting,
        isDragging && styles.isDragging,
        outerClassName,
      )}
    >
      {hasButtons && (
        <div className={styles.row} inert={!isShow}>
          <button
            type="button"
            aria-label={i18n.get(isPlaying ? 'Common_Pause_Action' : 'Common_Play_Action')}
            onClick={onPlayPause}
          >
            <SvgIcon icon={isPlaying ? 'base-pause' : 'base-play'} size={ICON_PX} />
          </button>
          <span>{timeText}</span>
          <span className={styles.spacer} />
          <button
            type="button"
            aria-label={i18n.get(isMuted ? 'Creator_VideoPlayer_Sound_Off' : 'Creator_VideoPlayer_Sound_On')}
            className={muteClassName}
            onClick={onToggleMute}
          >
            <SvgIcon icon={isMuted ? 'base-volumeOff' : 'base-volumeOn'} size={ICON_PX} />
          </button>
          <button
            type="button"
            aria-label={i18n.get(
              isFullscreen ? 'Common_FullScreen_Leave_Action' : 'Common_FullScreen_Enter_Action',
            )}
            onClick={onToggleFullscreen}
          >
            <SvgIcon icon={isFullscreen ? 'base-offScreen' : 'base-fullScreen'} size={ICON_PX} />
          </button>
        </div>
      )}
      {showOnlyProgressBar && isDragging && <output className={styles.preview}>{timeText}</output>}
      <div className={styles.line}>
        <input
          ref={sliderRef}
          type="range"
          className={styles.slider}
          aria-label={i18n.get('Common_Video_Position_Label')}
          aria-valuetext={timeText}
          min={0}
          max={duration}
          step={STEP_S}
          value={shownTime}
          onChange={event => preview(event.target.valueAsNumber)}
        />
        <div className={styles.track}>
          <div ref={fillRef} className={styles.fill} />
        </div>
      </div>
    </div>
  )
}
