/*
 * Shows a result through AutoplayMedia and holds back everything around it until the media has
 * loaded. Then the transparency backdrop may appear, and the inputs are mounted if there are any
 * and isPlay was given. From there isPlay only switches the playing class, so the inputs are
 * already in place when they are to be shown.
 */
import { type ComponentProps, type CSSProperties, type Ref, useState } from 'react'
import type { SimpleParam } from '#/features/generation/model/creationParams'
import { brandConfig } from '#/foundation/config/brandConfig'
import { classNames } from '#/ui-kit/classNames'
import { AutoplayMedia } from '#/ui-kit/media/AutoplayMedia'
import { TransparencyBackdrop } from '#/ui-kit/media/TransparencyBackdrop'
import styles from './TaskResultImageCard.module.css'

/**
 * Counted after empty texts are dropped: ['', 'a', 'b', 'c', 'd'] shows a, b and c.
 */
const MAX_TEXTS = 3
const TILE_PX = 20

export interface TaskResultImageCardProps {
  /** The picture or video. */
  resultImage: string
  /** What it was made from. */
  enterParam?: SimpleParam
  /** Lays the inputs over the result (true), or keeps them ready under it (false). Without it there are none. */
  isPlay?: boolean
  /**
   * On unless the caller passes false.
   */
  showTransparentBackground?: boolean
  onLoad?: () => void
  videoParams?: ComponentProps<'video'>
  className?: string
  style?: CSSProperties
  alt?: string
  ref?: Ref<HTMLDivElement>
}

/** A result, and on demand what went into it. */
export function TaskResultImageCard({
  resultImage,
  enterParam,
  isPlay,
  showTransparentBackground = true,
  onLoad,
  videoParams,
  className,
  style,
  alt,
  ref,
}: TaskResultImageCardProps) {
  // Goes from false to true and never back, so it stays true if resultImage changes while the card
  // is mounted.
  const [isLoaded, setIsLoaded] = useState(false)

  function finish() {
    // The card's own state is set before the caller hears of the load.
    setIsLoaded(true)
    onLoad?.()
  }

  return (
    <div
      ref={ref}
      className={classNames(styles.card, isPlay && styles.playing, '__ANIM_TASK_IMG', className)}
      style={style}
    >
      {showTransparentBackground && isLoaded && <TransparencyBackdrop size={TILE_PX} sameLayer />}
      <AutoplayMedia
        src={resultImage}
        alt={alt ?? ''}
        videoParam={videoParams}
        className={classNames(styles.media, '__ANIM_IMG')}
        onLoad={finish}
      />
      {isLoaded && isPlay !== undefined && enterParam && <Inputs {...enterParam} />}
    </div>
  )
}

/**
 * Shows at most four pictures, and data-count has the same cap, so six images give a count of 4
 * for the four drawn. Addresses ending in mp4 become videos, muted because browsers commonly
 * refuse to autoplay sound. Without images one block in the theme colour takes their place.
 */
function Inputs({ images, texts, themeColor }: SimpleParam) {
  return (
    <div className={styles.inputs}>
      {images.length > 0 && (
        <div className={styles.pictures} data-count={Math.min(images.length, 4)}>
          {images
            .slice(0, 4)
            .map(url =>
              url.endsWith('mp4') ? (
                <video key={url} src={url} autoPlay muted loop playsInline />
              ) : (
                <img key={url} src={url} alt={brandConfig.productName} />
              ),
            )}
        </div>
      )}
      {images.length === 0 && <div className={styles.pictures} style={{ background: toColor(themeColor) }} />}
      <div className={styles.texts}>
        {texts
          .filter(Boolean)
          .slice(0, MAX_TEXTS)
          .map(text => (
            <p key={text}>{text}</p>
          ))}
      </div>
    </div>
  )
}

/** The server writes colours without the leading sign. */
const toColor = (themeColor?: string) => themeColor && `#${themeColor}`
