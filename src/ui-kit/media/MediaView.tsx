import { type ComponentProps, type ReactNode, type Ref, type SyntheticEvent, useEffect, useRef } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { wantsLessMotion } from '#/foundation/platform/wantsLessMotion'
import { BaseImage, type BaseImageProps } from './BaseImage'
import { VideoPlayer, type VideoPlayerProps } from './VideoPlayer'

const VIDEO = /(mp4|mov)$/i
/** Leaves the middle tenth of the screen. */
const MIDDLE_BAND = '-45% 0px'

interface MediaViewProps {
  src?: string
  imageProps?: Partial<BaseImageProps>
  videoProps?: Partial<VideoPlayerProps>
  /** Drawn in place of the usual picture where `src` is not a video. */
  children?: ReactNode
  /** A video plays from its start while it crosses the middle of the screen. */
  playOnCenter?: boolean
  /** A video that has ended shows its first frame. */
  isBackFirstFrame?: boolean
  alt?: string
  onLoad?: ComponentProps<'img'>['onLoad'] & ComponentProps<'video'>['onLoadedMetadata']
  imageRef?: Ref<HTMLDivElement>
  transparentBackground?: number
}

/** Shows a file that may be a picture or a video. */
export function MediaView({
  src,
  imageProps,
  videoProps,
  children,
  playOnCenter = false,
  isBackFirstFrame = false,
  alt = i18n.get('Common_Picture_Label'),
  onLoad,
  imageRef,
  transparentBackground,
}: MediaViewProps) {
  const videoRef = useRef<HTMLVideoElement>(null)
  const isVideo = VIDEO.test(src ?? '')

  useEffect(() => {
    const video = videoRef.current
    if (!playOnCenter || !isVideo || !video) return
    const observer = new IntersectionObserver(
      entries => {
        if (!entries[entries.length - 1].isIntersecting) return video.pause()
        video.currentTime = 0
        // A refused start leaves the first frame.
        if (!wantsLessMotion()) video.play().catch(() => {})
      },
      { rootMargin: MIDDLE_BAND },
    )
    observer.observe(video)
    return () => observer.disconnect()
  }, [playOnCenter, isVideo, src])

  function handleEnd(event: SyntheticEvent<HTMLVideoElement>) {
    if (isBackFirstFrame) {
      event.currentTarget.pause()
      event.currentTarget.currentTime = 0
    }
    videoProps?.onEnded?.(event)
  }

  if (!src) return null
  if (isVideo) {
    return (
      <VideoPlayer {...videoProps} ref={videoRef} src={src} onLoadedMetadata={onLoad} onEnded={handleEnd} />
    )
  }
  if (children) return children
  return (
    <BaseImage
      src={src}
      alt={alt}
      onLoad={onLoad}
      transparentBackground={transparentBackground}
      {...imageProps}
      ref={imageRef}
    />
  )
}
