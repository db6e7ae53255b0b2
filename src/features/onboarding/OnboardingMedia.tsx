import { cdnImageUrl } from '#/foundation/util/imageUtils'
import { isVideoFileName } from '#/foundation/util/mediaUtils'
import { BaseImage } from '#/ui-kit/media/BaseImage'
import styles from './OnBoardingPopupV2.module.css'

const WIDTH = '700'

/** An app's banner: a video that plays by itself, or a picture. */
export function OnboardingMedia({
  src,
  poster,
  isPlaying,
}: {
  src: string
  poster: string
  isPlaying: boolean
}) {
  const still = cdnImageUrl(poster || src, { resize: WIDTH })
  if (isPlaying && isVideoFileName(src)) {
    return <video src={src} poster={still} className={styles.media} autoPlay muted loop playsInline />
  }
  return (
    <BaseImage
      src={isVideoFileName(src) ? still : cdnImageUrl(src, { resize: WIDTH })}
      alt=""
      className={styles.media}
    />
  )
}
