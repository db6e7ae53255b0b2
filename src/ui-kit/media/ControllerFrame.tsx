import type { ComponentProps, ReactNode } from 'react'
import { classNames } from '#/ui-kit/classNames'
import { BaseImage } from './BaseImage'
import type { HoverProps, VideoPlayerState } from './useVideoPlayerState'
import styles from './VideoController.module.css'

export interface ControllerProps extends Omit<ComponentProps<'div'>, 'children'> {
  player: HTMLVideoElement | null
  /** Leaves only the poster. */
  hide?: boolean
  /** Covers the video until its first frame is there. */
  poster?: string
  posterClassName?: string
  muted?: boolean
  changeMuted?: (isMuted: boolean) => void
  preset?: 'normal' | 'large'
  /** A tap anywhere plays or pauses. */
  globalToggle?: boolean
  hoverProps?: HoverProps
  /** Keeps the bar while the video rests. */
  pauseShowBottom?: boolean
  alwaysShowBottom?: boolean
  backgroundComponent?: ReactNode
  backgroundClassName?: string
  onMaskClick?: () => void
  /** Names what a tap on the video does. With it, keys can do it, too. */
  maskLabel?: string
}

interface ControllerFrameProps extends Omit<ControllerProps, 'player' | 'muted' | 'changeMuted'> {
  state: VideoPlayerState
  bottomClassName?: string
  /** The bar. */
  children: ReactNode
}

/** What lies over a video: its poster, a layer that takes taps, and a bar that shows when it is needed. */
export function ControllerFrame({
  state,
  hide = false,
  poster,
  posterClassName,
  preset = 'normal',
  globalToggle = false,
  hoverProps: _hoverProps,
  pauseShowBottom = false,
  alwaysShowBottom = false,
  backgroundComponent,
  backgroundClassName,
  onMaskClick,
  maskLabel,
  bottomClassName,
  className,
  onMouseEnter,
  onMouseLeave,
  children,
  ...rest
}: ControllerFrameProps) {
  const { playing, firstFrame, mouseEnter, play, pause, hover } = state
  const isBottomShown = alwaysShowBottom || mouseEnter || (pauseShowBottom && !playing)
  const isClickable = globalToggle || onMaskClick !== undefined

  function handleClick() {
    if (globalToggle && playing) pause()
    else if (globalToggle) play()
    onMaskClick?.()
  }

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: hovering only shows what can also be focused.
    <div
      {...rest}
      className={classNames(styles.frame, className)}
      data-playing={playing || undefined}
      onMouseEnter={event => {
        hover(true)
        onMouseEnter?.(event)
      }}
      onMouseLeave={event => {
        hover(false)
        onMouseLeave?.(event)
      }}
    >
      {poster && !firstFrame && (
        <BaseImage src={poster} alt="" className={classNames(styles.poster, posterClassName)} />
      )}
      {!hide && isClickable && (
        <button
          type="button"
          tabIndex={maskLabel ? undefined : -1}
          aria-hidden={!maskLabel}
          aria-label={maskLabel}
          className={classNames(styles.mask, backgroundClassName)}
          onClick={handleClick}
        >
          {backgroundComponent}
        </button>
      )}
      {!hide && !isClickable && backgroundComponent && (
        <div className={classNames(styles.mask, backgroundClassName)}>{backgroundComponent}</div>
      )}
      {!hide && firstFrame && (
        // Media controls are not mirrored.
        <div
          dir="ltr"
          className={classNames(
            styles.bottom,
            preset === 'large' && styles.large,
            isBottomShown && styles.isShown,
            bottomClassName,
          )}
        >
          {children}
        </div>
      )}
    </div>
  )
}
