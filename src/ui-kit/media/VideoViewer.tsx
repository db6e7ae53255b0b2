import { type ComponentProps, useEffect, useRef } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { ElementId } from '#/foundation/markers'
import { PopupId } from '#/foundation/popupIds'
import { playWhileVisible } from './playWhileVisible'
import { type ViewerProps, ViewerStage } from './ViewerStage'

export interface VideoViewerProps extends ViewerProps {
  src: string
  /** A still of the video, for the flight. */
  coverSrc?: string
  videoParam?: ComponentProps<'video'>
}

/** One video on the full screen. Opened through the popup stack. */
export function VideoViewer({ src, coverSrc, videoParam, ...stage }: VideoViewerProps) {
  const videoRef = useRef<HTMLVideoElement>(null)

  useEffect(() => {
    const video = videoRef.current
    if (!video) return
    // Refused where the page may not sound yet: the cover stays.
    video.play().catch(() => {})
    return playWhileVisible(video)
  }, [])

  return (
    <ViewerStage
      {...stage}
      elementId={ElementId.videoViewer}
      popupId={PopupId.VideoViewer}
      flightSrc={coverSrc}
    >
      <h1 hidden>{i18n.get('Workflow_Video_Stitcher_Text')}</h1>
      <video
        playsInline
        poster={coverSrc}
        {...videoParam}
        ref={videoRef}
        src={src}
        onContextMenu={event => {
          event.preventDefault()
          event.stopPropagation()
        }}
      />
    </ViewerStage>
  )
}
