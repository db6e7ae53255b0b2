import { type ComponentProps, type CSSProperties, type Ref, useEffect, useState } from 'react'
import type { SimpleParam } from '#/domain/runs/model/creationParams'
import { brandConfig } from '#/foundation/config/brandConfig'
import { i18n } from '#/foundation/i18n/i18n'
import { platform } from '#/foundation/platform/platform'
import { classNames } from '#/ui-kit/classNames'
import { Button } from '#/ui-kit/controls/Button'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { AutoplayMedia } from '#/ui-kit/media/AutoplayMedia'
import { TransparencyBackdrop } from '#/ui-kit/media/TransparencyBackdrop'
import styles from './TaskResultImageCard.module.css'

const MAX_TEXTS = 3
const MAX_IMAGES = 4
const TILE_PX = 20
const ICON_PX = 36
const RETRY_DELAYS_MS = [1000, 2000, 4000]

export interface TaskResultImageCardProps {
  /** The picture or video. */
  resultImage: string
  /** A tiny copy: its colours fill the card until the picture is there. */
  thumbnail?: string
  /** What it was made from. */
  enterParam?: SimpleParam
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
  const [isLoaded, setIsLoaded] = useState(false)
  /** Grows with each try: a new file may take a moment to be found everywhere. */
  const [tries, setTries] = useState(0)
  const [isFailed, setIsFailed] = useState(false)
  const isGivenUp = isFailed && tries >= RETRY_DELAYS_MS.length

  useEffect(() => {
    if (!isFailed || isGivenUp) return
    const timer = setTimeout(tryAgain, RETRY_DELAYS_MS[tries])
    return () => clearTimeout(timer)
  }, [isFailed, isGivenUp, tries])

  function tryAgain() {
    setIsFailed(false)
    setTries(count => count + 1)
  }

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
        '__ANIM_TASK_IMG',
        className,
      )}
      style={thumbnail ? { backgroundImage: `url("${thumbnail}")`, ...style } : style}
      onErrorCapture={() => !isLoaded && setIsFailed(true)}
    >
      {showTransparentBackground && isLoaded && <TransparencyBackdrop size={TILE_PX} sameLayer />}
      {isGivenUp ? (
        <div className={styles.broken}>
          <SvgIcon icon="base-imageFailed" size={ICON_PX} />
          <p>{i18n.get('Module_Loading_Failed_Toast')}</p>
          <Button type="dark_secondary" onClick={tryAgain}>
            {i18n.get('Chatbot_Message_Try_Again')}
          </Button>
        </div>
      ) : (
        // Browsers offer to save a picture that a finger rests on. The popup around it has no such menu.
        // biome-ignore lint/a11y/noStaticElementInteractions: nothing happens here, the event only goes no further.
        <div className={styles.result} onContextMenu={event => platform.isInApp || event.stopPropagation()}>
          <AutoplayMedia
            key={tries}
            src={resultImage}
            alt={alt ?? ''}
            videoParam={videoParams}
            className={classNames(styles.media, isLoaded && styles.loaded, '__ANIM_IMG')}
            onLoad={finish}
          />
        </div>
      )}
      {isLoaded && isPlay !== undefined && enterParam && <Inputs {...enterParam} isShown={isPlay} />}
    </div>
  )
}

function Inputs({ images, texts, themeColor, isShown }: SimpleParam & { isShown: boolean }) {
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
          <p key={place}>{text}</p>
        ))}
      </div>
    </div>
  )
}

const InputMedia = ({ url }: { url: string }) =>
  url.endsWith('mp4') ? (
    <video src={url} autoPlay muted loop playsInline />
  ) : (
    <img src={url} alt={brandConfig.productName} />
  )

/** The server writes colours without the leading sign. */
const toColor = (themeColor?: string) => themeColor && `#${themeColor}`
