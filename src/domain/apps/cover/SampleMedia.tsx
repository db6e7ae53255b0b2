import { useState } from 'react'
import { isVideoUrl } from '#/foundation/media/mediaInfo'
import { classNames } from '#/ui-kit/classNames'
import { AutoplayMedia } from '#/ui-kit/media/AutoplayMedia'
import { BaseImage } from '#/ui-kit/media/BaseImage'
import { findShownCopy } from '#/ui-kit/media/shownPictures'
import styles from './SampleMedia.module.css'

const TILE_PX = 20

interface SampleMediaProps {
  src: string
  /** The still of a video. */
  poster?: string
  alt?: string
  /** Nothing is cut off. Who shows it draws what lies around it. */
  isWhole?: boolean
}

/** What went into a sample or came out of it, filling its surroundings; videos loop without sound. */
export function SampleMedia({ src, poster, alt, isWhole = false }: SampleMediaProps) {
  // The picture that was tapped comes along: the page seems to grow out of it.
  const [copy] = useState(() => findShownCopy(src))
  const className = classNames(styles.media, isWhole && styles.whole)
  if (isVideoUrl(src)) {
    return (
      <AutoplayMedia src={src} videoParam={{ poster, loop: true }} alt={alt ?? ''} className={className} />
    )
  }
  return (
    <BaseImage
      src={src}
      alt={alt}
      loading="eager"
      loader={!copy}
      opacityAnimation
      transparentBackground={TILE_PX}
      className={className}
      style={copy ? { backgroundImage: `url("${copy}")` } : undefined}
    />
  )
}
