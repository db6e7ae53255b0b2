import {
  type ComponentProps,
  type CSSProperties,
  type ReactNode,
  type Ref,
  type SyntheticEvent,
  useEffect,
  useImperativeHandle,
  useRef,
  useState,
} from 'react'
import { create } from 'zustand'
import { useSoundStore } from '#/foundation/pageServices/installMediaControlChannel'
import { platform } from '#/foundation/platform/platform'
import { wantsLessMotion } from '#/foundation/platform/wantsLessMotion'
import { classNames } from '#/ui-kit/classNames'
import { announceSound } from './announceSound'
import { BuildVideoController, type BuildVideoControllerProps } from './BuildVideoController'
import { playWhileVisible } from './playWhileVisible'
import { VideoController, type VideoControllerProps } from './VideoController'
import styles from './VideoPlayer.module.css'

const START_DELAY_MS = 300

/** The sound choice that players share when they are told to. */
const useMemoMutedStore = create<{ memoMuted: boolean; setMemoMuted: (isMuted: boolean) => void }>()(set => ({
  memoMuted: false,
  setMemoMuted: memoMuted => set({ memoMuted }),
}))

/** What has left the page would go on loading, and hold its pictures in memory. */
function letGo(video: HTMLVideoElement): void {
  setTimeout(() => {
    if (video.isConnected) return
    video.removeAttribute('src')
    video.load()
  })
}

export interface VideoPlayerProps extends Omit<ComponentProps<'video'>, 'ref'> {
  controllerProps?: Partial<VideoControllerProps & BuildVideoControllerProps>
  /** Covers a video that could not be loaded. */
  errorComponent?: ReactNode
  /** The caller plays and pauses. */
  forceControl?: boolean
  hasMutedIcon?: boolean
  wrapperClassName?: string
  wrapperStyle?: CSSProperties
  hasDefaultBg?: boolean
  /** The small bar of forms instead of the usual one. */
  isBuildBottom?: boolean
  /** Shares its sound choice with all players that do. */
  allowMemoMuted?: boolean
  ref?: Ref<HTMLVideoElement>
}

/** A video with its bar. It is muted until the page has been touched, and plays only while it can be seen. */
export function VideoPlayer({
  src,
  poster,
  controls = false,
  controllerProps,
  errorComponent,
  forceControl = false,
  hasMutedIcon,
  wrapperClassName,
  wrapperStyle,
  hasDefaultBg = false,
  isBuildBottom = false,
  allowMemoMuted = false,
  muted = true,
  onError,
  ref,
  ...video
}: VideoPlayerProps) {
  const videoRef = useRef<HTMLVideoElement>(null)
  const [player, setPlayer] = useState<HTMLVideoElement | null>(null)
  const [isOwnMuted, setIsOwnMuted] = useState(muted)
  const [failedSrc, setFailedSrc] = useState<string>()
  const { memoMuted, setMemoMuted } = useMemoMutedStore()
  const isSoundAllowed = useSoundStore(state => state.isAllowed)
  const isMuted = !isSoundAllowed || (allowMemoMuted ? memoMuted : isOwnMuted)

  useImperativeHandle(ref, () => videoRef.current as HTMLVideoElement, [])

  useEffect(() => {
    const element = videoRef.current
    setPlayer(element)
    if (!element) return
    const stop = playWhileVisible(element)
    return () => {
      stop()
      letGo(element)
    }
  }, [])

  useEffect(() => {
    if (player && !isMuted) announceSound(player)
  }, [player, isMuted])

  useEffect(() => {
    if (!player || !forceControl) return
    // A refused start leaves the first frame.
    const timer = setTimeout(() => player.play().catch(() => {}), START_DELAY_MS)
    return () => {
      clearTimeout(timer)
      player.pause()
    }
  }, [player, forceControl])

  function changeMuted(isNowMuted: boolean) {
    setIsOwnMuted(isNowMuted)
    setMemoMuted(isNowMuted)
  }

  function handleError(event: SyntheticEvent<HTMLVideoElement>) {
    setFailedSrc(src)
    onError?.(event)
  }

  const controller = {
    ...controllerProps,
    player,
    poster,
    hide: !controls,
    muted: isMuted,
    changeMuted,
  }

  return (
    <div
      className={classNames(styles.wrapper, hasDefaultBg && styles.hasGround, wrapperClassName)}
      style={wrapperStyle}
    >
      <video
        preload="metadata"
        playsInline
        crossOrigin="anonymous"
        autoPlay={platform.isInApp && !wantsLessMotion()}
        {...video}
        ref={videoRef}
        src={src}
        poster={poster}
        muted={isMuted}
        onError={handleError}
      />
      {failedSrc !== undefined && failedSrc === src && errorComponent && (
        <div className={styles.error}>{errorComponent}</div>
      )}
      {isBuildBottom ? (
        <BuildVideoController {...controller} />
      ) : (
        <VideoController hasMutedIcon={hasMutedIcon} {...controller} />
      )}
    </div>
  )
}
