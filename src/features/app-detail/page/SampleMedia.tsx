import { isVideoUrl } from '#/foundation/util/mediaUtils'
import { BaseImage } from '#/ui-kit/media/BaseImage'
import styles from './SampleMedia.module.css'

interface SampleMediaProps {
  src: string
  /** The still of a video. */
  poster?: string
  alt?: string
}

/** What went into a sample or came out of it, filling its surroundings; videos loop without sound. */
export function SampleMedia({ src, poster, alt }: SampleMediaProps) {
  if (!isVideoUrl(src)) {
    return <BaseImage className={styles.media} src={src} alt={alt} loading="eager" loader opacityAnimation />
  }
  return (
    <video
      className={styles.media}
      src={src}
      poster={poster}
      aria-label={alt}
      autoPlay
      loop
      muted
      playsInline
      disablePictureInPicture
    />
  )
}
