import { type ComponentProps, type CSSProperties, type Ref, useState } from 'react'
import { toReadableAnswer } from '#/domain/forms/model/choiceAnswer'
import { brandConfig } from '#/foundation/config/brandConfig'
import { MarkerClass } from '#/foundation/markers'
import { platform } from '#/foundation/platform/platform'
import { wantsLessMotion } from '#/foundation/platform/wantsLessMotion'
import { classNames } from '#/ui-kit/classNames'
import { AutoplayMedia } from '#/ui-kit/media/AutoplayMedia'
import { TransparencyBackdrop } from '#/ui-kit/media/TransparencyBackdrop'
import { BrokenResult } from './BrokenResult'
import type { RunInputs } from './model/runInputs'
import styles from './TaskResultImageCard.module.css'
import { useRetries } from './useRetries'

const MAX_TEXTS = 3
const MAX_IMAGES = 4
const TILE_PX = 20

interface TaskResultImageCardProps {
  /** The picture or video. */
  resultImage: string
  /** A tiny copy: its colours fill the card until the picture is there. */
  thumbnail?: string
  /** What it was made from. */
  inputs?: RunInputs
  /** Lays the inputs over the result (true), or keeps them ready under it (false). Without it there are none. */
  isPlay?: boolean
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
  thumbnail,
  inputs,
  isPlay,
  showTransparentBackground = true,
  onLoad,
  videoParams,
  className,
  style,
  alt,
  ref,
}: TaskResultImageCardProps) {
  const [isLoaded, setIsLoaded] = useState(false)
  const { tries, isGivenUp, fail, tryAgain } = useRetries()

  function finish() {
    setIsLoaded(true)
    onLoad?.()
  }

  return (
    <div
      ref={ref}
      className={classNames(
        styles.card,
        isPlay && styles.playing,
        !isLoaded && !isGivenUp && 'common_skeleton_gradient',
        MarkerClass.resultCard,
        className,
      )}
      style={thumbnail ? { backgroundImage: `url("${thumbnail}")`, ...style } : style}
      onErrorCapture={() => isLoaded || fail()}
    >
      {showTransparentBackground && isLoaded && <TransparencyBackdrop size={TILE_PX} sameLayer />}
      {isGivenUp ? (
        <BrokenResult onRetry={tryAgain} />
      ) : (
        // Browsers offer to save a picture that a finger rests on. The popup around it has no such menu.
        // biome-ignore lint/a11y/noStaticElementInteractions: nothing happens here, the event only goes no further.
        <div className={styles.result} onContextMenu={event => platform.isInApp || event.stopPropagation()}>
          <AutoplayMedia
            key={tries}
            src={resultImage}
            alt={alt ?? ''}
            videoParam={videoParams}
            className={classNames(styles.media, isLoaded && styles.loaded, MarkerClass.resultMedia)}
            onLoad={finish}
          />
        </div>
      )}
      {isLoaded && isPlay !== undefined && inputs && <Inputs {...inputs} isShown={isPlay} />}
    </div>
  )
}

function Inputs({ images, texts, themeColor, isShown }: RunInputs & { isShown: boolean }) {
  const shownImages = images.slice(0, MAX_IMAGES)
  const shownTexts = texts.filter(Boolean).slice(0, MAX_TEXTS)
  return (
    <div className={styles.inputs} aria-hidden={!isShown}>
      {shownImages.length > 0 ? (
        <div className={styles.pictures} data-count={shownImages.length}>
          {shownImages.map((url, place) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: the same picture may have gone in twice.
            <InputMedia key={place} url={url} />
          ))}
        </div>
      ) : (
        <div className={styles.pictures} style={{ background: toColor(themeColor) }} />
      )}
      <div className={styles.texts}>
        {shownTexts.map((text, place) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: and so may the same words.
          <p key={place}>{toReadableAnswer(text)}</p>
        ))}
      </div>
    </div>
  )
}

const InputMedia = ({ url }: { url: string }) =>
  url.endsWith('mp4') ? (
    <video src={url} autoPlay={!wantsLessMotion()} muted loop playsInline />
  ) : (
    <img src={url} alt={brandConfig.productName} />
  )

/** The server writes colours without the leading sign. */
const toColor = (themeColor?: string) => themeColor && `#${themeColor}`
