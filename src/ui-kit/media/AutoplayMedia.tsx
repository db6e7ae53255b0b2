import {
  type ComponentProps,
  type Ref,
  type SyntheticEvent,
  useEffect,
  useEffectEvent,
  useImperativeHandle,
  useRef,
  useState,
} from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { isVideoFileName } from '#/foundation/media/mediaInfo'
import { wantsLessMotion } from '#/foundation/platform/wantsLessMotion'
import { classNames } from '#/ui-kit/classNames'
import styles from './AutoplayMedia.module.css'
import { playWhileVisible } from './playWhileVisible'
import { retryOnline } from './retryOnline'
import { useStillsOnly } from './useLowSpecModeStore'

/** A card that waits for its media must not wait for a video's data. */
const VIDEO_READY_MS = 50

type MediaElement = HTMLImageElement | HTMLVideoElement

interface AutoplayMediaProps {
  src?: string
  /** For the video element; `poster` and `onPlay` among them. */
  videoParam?: ComponentProps<'video'>
  /** The video loads and plays when `feedVideoAutoplay` says so. */
  lazy?: boolean
  onLoad?: () => void
  alt?: string
  className?: string
  style?: ComponentProps<'img'>['style']
  ref?: Ref<MediaElement>
}

/** A picture, or a muted video that plays by itself while it can be seen. */
export function AutoplayMedia({
  videoParam,
  alt = i18n.get('Common_Picture_Label'),
  ...props
}: AutoplayMediaProps) {
  const { src, lazy, onLoad, ref, ...rest } = props
  const isVideo = isVideoFileName(src)
  const isPosterEnough = useStillsOnly() && isVideo && Boolean(videoParam?.poster)
  if (isVideo && !isPosterEnough) return <AutoplayVideo {...props} alt={alt} videoParam={videoParam} />
  return (
    <img
      {...rest}
      ref={ref as Ref<HTMLImageElement>}
      src={isPosterEnough ? videoParam?.poster : src}
      alt={alt}
      loading="lazy"
      onLoad={onLoad}
      onError={retryOnline}
    />
  )
}

function AutoplayVideo(props: AutoplayMediaProps) {
  const { src, alt, videoParam, lazy = false, onLoad, className, style, ref } = props
  const videoRef = useRef<HTMLVideoElement>(null)
  const [isPlaying, setIsPlaying] = useState(false)
  const tellReady = useEffectEvent(() => onLoad?.())
  useImperativeHandle(ref, () => videoRef.current as HTMLVideoElement, [])

  useEffect(() => {
    const timer = setTimeout(() => tellReady(), VIDEO_READY_MS)
    return () => clearTimeout(timer)
  }, [src])

  useEffect(() => {
    const video = videoRef.current
    // Lazy ones are played and paused together with their neighbours.
    if (video && !lazy) return playWhileVisible(video)
  }, [lazy])

  function handlePlay(event: SyntheticEvent<HTMLVideoElement>) {
    videoParam?.onPlay?.(event)
    setIsPlaying(true)
  }

  const video = (
    <video
      muted
      autoPlay={!lazy && !wantsLessMotion()}
      playsInline
      preload="metadata"
      aria-label={alt || undefined}
      // As with pictures: what has no text only decorates.
      aria-hidden={!alt || undefined}
      {...videoParam}
      ref={videoRef}
      className={classNames(styles.video, !lazy && className)}
      style={lazy ? undefined : style}
      src={lazy ? undefined : src}
      data-src={src}
      onLoadedMetadata={onLoad}
      onPlay={handlePlay}
    />
  )
  if (!lazy) return video
  return (
    <div className={classNames(styles.box, className)} style={style}>
      {video}
      {!isPlaying && videoParam?.poster && (
        <img src={videoParam.poster} alt="" className={styles.cover} onError={retryOnline} />
      )}
    </div>
  )
}
