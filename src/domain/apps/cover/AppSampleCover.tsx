/*
 * Draws a sample in two halves: its inputs, and the result they led to. The result is the app's
 * own cover where there is one, else the sample's picture. The inputs depend on the composition: a
 * video alone, pictures alone, or words with thumbnails over a picture or over blurred colours.
 * Limits on texts and thumbnails keep the small half from overflowing with parts.
 */
import type { CSSProperties } from 'react'
import { coverUrl } from '#/domain/apps/cards/coverUrl'
import type { AppCardData, AppSampleView } from '#/domain/apps/model/appCards'
import { toReadableAnswer } from '#/domain/forms/model/choiceAnswer'
import { staticUrl } from '#/foundation/media/assetUrls'
import { isVideoFileName } from '#/foundation/media/mediaInfo'
import { useScreenWidth } from '#/foundation/util/layoutContexts'
import { classNames } from '#/ui-kit/classNames'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './AppSampleCover.module.css'
import { ColorBackdrop } from './ColorBackdrop'
import { SampleMedia } from './SampleMedia'

const MAX_TEXTS = 5
const MAX_MIXED_PARTS = 2

interface AppSampleCoverProps {
  image: AppSampleView
  alt?: string
  /** The app: its own cover stands in for the sample's result. */
  data?: AppCardData
  className?: string
  style?: CSSProperties
}

/** What goes in beside what comes out, with an arrow between them. */
export function AppSampleCover({ image, alt, data, className, style }: AppSampleCoverProps) {
  // Each half is asked for at half the screen: on a screen 390 wide, the cover is fetched for 195
  // CSS pixels.
  const { src, poster } = findResult(useScreenWidth() / 2, image, data)
  return (
    <div className={classNames(styles.cover, className)} style={style}>
      <div className={styles.half}>
        <SampleInputs image={image} />
      </div>
      <div className={styles.half}>
        {image.isWide && <ColorBackdrop src={poster || src} className={styles.backdrop} />}
        <SampleMedia src={src} poster={poster} alt={alt} isWhole={image.isWide} />
      </div>
      <span className={styles.arrow}>
        <SvgIcon icon="base-arrowRight" size={16} />
      </span>
    </div>
  )
}

/**
 * Result and still come from the same source, so a video is not shown with the still of another.
 * Only a video gets a poster; for a picture it stays undefined, and the backdrop then takes its
 * colours from the picture itself.
 */
function findResult(width: number, { sampleImg, coverImage }: AppSampleView, data?: AppCardData) {
  const cover = data?.resource.coverImage
  const src = cover?.image ? coverUrl(cover.image, width) : sampleImg
  const still = cover?.image ? cover.cover && staticUrl(cover.cover) : coverImage
  return { src, poster: isVideoFileName(src) ? still : undefined }
}

function SampleInputs({ image }: { image: AppSampleView }) {
  const { type, images } = image.composition
  // Blank texts go first, so that they do not use up places under the limits below.
  const texts = image.composition.texts.filter(text => text.trim())
  // Comes before the look at the type: a sample with a video and no pictures shows just the video,
  // even if it has texts.
  if (image.videoSrc && !images.length) return <SampleMedia src={image.videoSrc} />
  if (type === 'image') return <Pictures images={images} />

  // The first picture fills the half and the next ones become thumbnails. Of four pictures, one is
  // the background, two are thumbnails and the last is left out.
  const [background, ...others] = images
  // A sample of type 'text' may show five bubbles, other types two, since they may share the room
  // with thumbnails.
  const shownTexts = texts.slice(0, type === 'text' ? MAX_TEXTS : MAX_MIXED_PARTS)
  return (
    <>
      {background ? (
        <SampleMedia src={background} />
      ) : (
        <ColorBackdrop src={image.coverImage || image.sampleImg} className={styles.backdrop} />
      )}
      <div className={classNames(styles.words, background && styles.onPicture)}>
        {others.length > 0 && (
          <div className={styles.thumbs}>
            {others.slice(0, MAX_MIXED_PARTS).map(src => (
              <span key={src} className={styles.thumb}>
                <SampleMedia src={src} />
              </span>
            ))}
          </div>
        )}
        {shownTexts.map(text => (
          <p key={text} dir="auto" className={styles.bubble}>
            <span className={styles.text}>{toReadableAnswer(text)}</span>
          </p>
        ))}
      </div>
    </>
  )
}

/**
 * Shows all the pictures, without the limit for thumbnails; from three on, the styles for many
 * apply.
 */
function Pictures({ images }: { images: string[] }) {
  return (
    <div className={classNames(styles.pictures, images.length > 2 && styles.many)}>
      {images.map(src => (
        <span key={src} className={styles.picture}>
          <SampleMedia src={src} />
        </span>
      ))}
    </div>
  )
}
