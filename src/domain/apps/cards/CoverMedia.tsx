import type { ComponentProps, CSSProperties, Ref, SyntheticEvent } from 'react'
import { brandResources } from '#/foundation/config/brandResources'
import { isVideoFileName } from '#/foundation/media/mediaInfo'
import { classNames } from '#/ui-kit/classNames'
import { AutoplayMedia } from '#/ui-kit/media/AutoplayMedia'
import { letGoOfPicture } from '#/ui-kit/media/letGoOfPicture'
import { retryOnline } from '#/ui-kit/media/retryOnline'
import { noteShownPicture } from '#/ui-kit/media/shownPictures'
import styles from './CoverMedia.module.css'

interface CoverMediaProps {
  src: string
  /** Covers a video until it plays. */
  poster?: string
  alt?: string
  /** Of the picture; softly fills the place until that is there. */
  color?: string
  /** The picture can be seen at once: it is fetched before all others. */
  isFirst?: boolean
  /** The video waits until somebody plays it. */
  isHeld?: boolean
  videoProps?: ComponentProps<'video'>
  className?: string
  ref?: Ref<HTMLDivElement>
}

function attendPicture(image: HTMLImageElement) {
  const letGo = letGoOfPicture(image)
  // A picture from the browser's cache needs no entrance.
  if (image.complete) image.dataset.loaded = 'cached'
  return letGo
}

function showMissing(event: SyntheticEvent<HTMLImageElement>) {
  const sign = `url("${brandResources.image.Pemby_Network_Error}")`
  event.currentTarget.parentElement?.style.setProperty('--missing', sign)
  retryOnline(event)
}

/** A picture or a silent video that fills its box. The box keeps its place whatever happens to the file. */
export function CoverMedia(props: CoverMediaProps) {
  const { src, poster, alt = '', color, isFirst, isHeld = false, videoProps, className, ref } = props
  return (
    <div
      ref={ref}
      className={classNames(styles.cover, className)}
      style={color ? ({ '--color': color } as CSSProperties) : undefined}
    >
      {isVideoFileName(src) ? (
        <AutoplayMedia
          src={src}
          alt=""
          lazy={isHeld}
          videoParam={{ ...videoProps, poster }}
          className={styles.video}
        />
      ) : (
        src && (
          <img
            key={src}
            ref={attendPicture}
            src={src}
            alt={alt}
            loading={isFirst ? 'eager' : 'lazy'}
            fetchPriority={isFirst ? 'high' : undefined}
            decoding="async"
            draggable={false}
            onLoad={event => {
              event.currentTarget.dataset.loaded ??= 'now'
              noteShownPicture(src)
            }}
            onError={showMissing}
          />
        )
      )}
    </div>
  )
}
