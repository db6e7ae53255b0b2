import type { ComponentProps, CSSProperties, Ref } from 'react'
import type { AppCardData, AppSampleView } from '#/domain/apps/model/appCards'
import { toReadableAnswer } from '#/domain/forms/model/choiceAnswer'
import { isVideoFileName } from '#/foundation/media/mediaInfo'
import { classNames } from '#/ui-kit/classNames'
import { useStillsOnly } from '#/ui-kit/media/useLowSpecModeStore'
import { ColorBackdrop } from '../cover/ColorBackdrop'
import styles from './AppCardMedia.module.css'
import { CoverMedia } from './CoverMedia'
import { coverUrl } from './coverUrl'

const MAX_TEXTS = 3
const MAX_IMAGES = 4

interface AppCardMediaProps {
  image: AppSampleView
  data: AppCardData
  /** Shown in place of the app's own cover. */
  vavuzeCoverImage?: string
  /** Width of the card in CSS pixels, by which the picture is fetched. */
  width: number
  /** Shows again and again what the result was made from. Videos play instead. */
  isAutoPlay?: boolean
  /** Given by whoever plays and stops the card: shows the inputs now, or not. */
  isPlay?: boolean
  /** The video waits until the list plays it. */
  lazy?: boolean
  isFirst?: boolean
  videoParams?: ComponentProps<'video'>
  alt?: string
  className?: string
  style?: CSSProperties
  ref?: Ref<HTMLDivElement>
}

function findResult({ image, data, vavuzeCoverImage, width }: AppCardMediaProps) {
  const { coverImage } = data.resource
  if (vavuzeCoverImage) return { src: coverUrl(vavuzeCoverImage, width) }
  if (coverImage) return { src: coverUrl(coverImage.image, width), poster: coverUrl(coverImage.cover, width) }
  return { src: image.sampleImg, poster: image.coverImage }
}

/** What an app makes: the result of its first sample, and while it plays also what went in. */
export function AppCardMedia(props: AppCardMediaProps) {
  const { image, isAutoPlay = false, isPlay, lazy, isFirst } = props
  const hasStillsOnly = useStillsOnly()
  const { src, poster } = findResult(props)
  const isVideo = isVideoFileName(src)
  const hasInputs = !hasStillsOnly && ((isAutoPlay && !isVideo) || isPlay !== undefined)

  return (
    <div
      ref={props.ref}
      className={classNames(
        styles.media,
        isAutoPlay && styles.auto,
        isPlay && styles.playing,
        props.className,
      )}
      style={props.style}
      // The card says the app's name already.
      aria-hidden
    >
      <CoverMedia
        src={src}
        poster={isVideo ? poster : undefined}
        alt={props.alt}
        color={image.themeColor && `#${image.themeColor}`}
        isHeld={lazy}
        isFirst={isFirst}
        videoProps={props.videoParams}
        className={styles.result}
      />
      {hasInputs && <SampleInputs image={image} />}
    </div>
  )
}

function SampleInputs({ image }: { image: AppSampleView }) {
  const texts = image.composition.texts.filter(Boolean).slice(0, MAX_TEXTS)
  const images = image.composition.images.slice(0, MAX_IMAGES)
  return (
    <div className={styles.inputs} aria-hidden>
      {images.length > 0 ? (
        <div className={styles.images} data-count={images.length}>
          {images.map((url, index) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: one photo may stand in several places
            <img key={index} src={url} alt="" loading="lazy" draggable={false} />
          ))}
        </div>
      ) : (
        <ColorBackdrop src={image.coverImage || image.sampleImg} className={styles.ground} />
      )}
      {texts.length > 0 && (
        <div className={classNames(styles.texts, !images.length && styles.alone)}>
          {texts.map((text, index) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: two answers can be alike
            <bdi key={index}>{toReadableAnswer(text)}</bdi>
          ))}
        </div>
      )}
    </div>
  )
}
