/*
 * Picks between a playing video and a still picture for one banner. The same picture URL serves as
 * the video's poster, so the banner has something to show before the first frame.
 */
import { isVideoFileName } from '#/foundation/media/mediaInfo'
import { wantsLessMotion } from '#/foundation/platform/wantsLessMotion'
import { BaseImage } from '#/ui-kit/media/BaseImage'
import styles from './Onboarding.module.css'
import { bannerPictureUrl } from './onboardingItem'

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
  const pictureUrl = bannerPictureUrl(src, poster)
  if (isPlaying && !wantsLessMotion() && isVideoFileName(src)) {
    // Browsers commonly block autoplay with sound, hence muted.
    return <video src={src} poster={pictureUrl} className={styles.media} autoPlay muted loop playsInline />
  }
  return <BaseImage src={pictureUrl} alt="" className={styles.media} />
}
