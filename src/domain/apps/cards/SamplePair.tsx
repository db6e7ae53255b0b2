import { type CSSProperties, useEffect, useEffectEvent, useRef, useState } from 'react'
import type { AppSampleView } from '#/domain/apps/model/appCards'
import { toReadableAnswer } from '#/domain/forms/model/choiceAnswer'
import { fittingImageUrl } from '#/foundation/media/fittingImageUrl'
import { isVideoFileName } from '#/foundation/media/mediaInfo'
import { classNames } from '#/ui-kit/classNames'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { useStillsOnly } from '#/ui-kit/media/useLowSpecModeStore'
import { CoverMedia } from './CoverMedia'
import { groundTone } from './groundTone'
import styles from './SamplePair.module.css'
import { sampleOrder } from './sampleOrder'

const PICTURE_MS = 1250
const VIDEO_MS = 5000
const FADE_MS = 300
const MOST_PICTURES = 4
const MOST_WORDS = 5
const MOST_WORDS_ON_PICTURES = 3
/** Of the pair's width: its results are as high as the pair, and mostly a little wider than half of it. */
const PICTURE_SHARE = 0.75

/** As much as the pair shows of a sample. */
type PairSample = Pick<AppSampleView, 'sampleImg' | 'coverImage' | 'themeColor' | 'videoSrc'> & {
  composition: Pick<AppSampleView['composition'], 'images' | 'texts'>
}

interface SamplePairProps {
  /** At least one. */
  samples: readonly PairSample[]
  /** Of the pair, in CSS pixels. */
  width: number
  /** Somebody rests on the card: it steps through its samples, and its videos play. */
  isActive?: boolean
  hasSound?: boolean
  /** It can be seen at once. */
  isFirst?: boolean
  /** Stands alone, not in a wall. */
  isLarge?: boolean
  /** Hears which sample is on show, by its place in the list. */
  onStep?: (index: number) => void
  /** All have been on show. It rests on the last one, as long as it is active. */
  onEnd?: () => void
  className?: string
}

/** What people put into an app, beside what came out. */
export function SamplePair({ samples, width, isActive = false, hasSound, ...props }: SamplePairProps) {
  const isStill = useStillsOnly()
  const isPlaying = isActive && !isStill
  const { order, step } = useSteps(samples, isPlaying, props.onEnd)
  const tellStep = useEffectEvent(() => props.onStep?.(order[step]))
  useEffect(() => tellStep(), [step])
  // The one before lies below and the next one loads, so that no step shows an empty place.
  const isStepping = isPlaying || step > 0
  const steps = isStepping ? [step - 1, step, step + 1].filter(at => at > 0 && at < order.length) : []
  return (
    <div className={classNames(styles.pair, props.isLarge && styles.large, props.className)} aria-hidden>
      {[0, ...steps].map(at => (
        <Sample
          key={at}
          sample={samples[order[at]]}
          width={width * PICTURE_SHARE}
          isShown={at === 0 || (isPlaying && at <= step)}
          isPlaying={isPlaying && at === step}
          hasSound={hasSound}
          isFirst={props.isFirst}
        />
      ))}
      <span className={styles.arrow}>
        <SvgIcon icon="base-arrowRight" size={props.isLarge ? 22 : 16} />
      </span>
    </div>
  )
}

/** Begins anew each time somebody comes to the card. */
function useSteps(samples: readonly PairSample[], isPlaying: boolean, onEnd?: () => void) {
  const order = sampleOrder(samples.length)
  const [step, setStep] = useState(0)
  const sample = samples[order[step]]
  const pace = isVideoFileName(sample.sampleImg) || sample.videoSrc ? VIDEO_MS : PICTURE_MS
  const isOver = step + 1 >= order.length

  const goOn = useEffectEvent(() => {
    if (!isPlaying) setStep(0)
    else if (isOver) onEnd?.()
    else setStep(step + 1)
  })

  useEffect(() => {
    if (!isPlaying && step === 0) return
    const timer = setTimeout(() => goOn(), isPlaying ? pace : FADE_MS)
    return () => clearTimeout(timer)
  }, [isPlaying, isOver, step, pace])

  return { order, step }
}

interface SampleProps {
  sample: PairSample
  width: number
  isShown: boolean
  isPlaying: boolean
  hasSound?: boolean
  isFirst?: boolean
}

function Sample({ sample, width, isShown, isPlaying, hasSound = false, isFirst }: SampleProps) {
  const tone = groundTone(sample.themeColor)
  return (
    <div
      className={classNames(styles.sample, isShown && styles.shown)}
      style={tone ? ({ '--tone': tone } as CSSProperties) : undefined}
    >
      <Inputs sample={sample} width={width} isPlaying={isPlaying} isFirst={isFirst} />
      <div className={styles.half}>
        <Media
          src={sample.sampleImg}
          poster={sample.coverImage}
          width={width}
          isPlaying={isPlaying}
          hasSound={hasSound}
          isFirst={isFirst}
        />
      </div>
    </div>
  )
}

function Inputs({ sample, ...media }: Omit<SampleProps, 'isShown' | 'hasSound'>) {
  const { images, texts } = sample.composition
  const sources = [...(sample.videoSrc ? [sample.videoSrc] : []), ...images].slice(0, MOST_PICTURES)
  const words = texts
    .filter(text => text.trim())
    .slice(0, sources.length > 0 ? MOST_WORDS_ON_PICTURES : MOST_WORDS)
  return (
    <div className={classNames(styles.half, sources.length > 2 && styles.many)}>
      {sources.map((src, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: one photo may stand in several places
        <span key={index} className={styles.input}>
          <Media {...media} src={src} />
        </span>
      ))}
      {words.length > 0 && (
        <ul className={sources.length > 0 ? styles.words : styles.alone}>
          {words.map((text, index) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: two answers can be alike
            <li key={index} dir="auto">
              <span>{toReadableAnswer(text)}</span>
            </li>
          ))}
        </ul>
      )}
    </div>
  )
}

interface MediaProps {
  src: string
  /** The still of a video. */
  poster?: string
  width: number
  isPlaying: boolean
  hasSound?: boolean
  isFirst?: boolean
}

function Media({ src, poster, width, isPlaying, hasSound = false, isFirst }: MediaProps) {
  const isVideo = isVideoFileName(src)
  // The addresses of cards name a size of their own.
  const [still] = (isVideo ? (poster ?? '') : src).split('?')
  return (
    <>
      {still && <CoverMedia src={fittingImageUrl(still, width)} isFirst={isFirst} className={styles.media} />}
      {isVideo && (isPlaying || !still) && <Clip src={src} isPlaying={isPlaying} hasSound={hasSound} />}
    </>
  )
}

/** Begins anew each time. */
function Clip({ src, isPlaying, hasSound }: Pick<MediaProps, 'src' | 'isPlaying' | 'hasSound'>) {
  const ref = useRef<HTMLVideoElement>(null)
  useEffect(() => {
    const video = ref.current
    if (!video || !isPlaying) return
    // Refused where the device saves power; the still stays then.
    video.play().catch(() => {})
    return () => {
      video.pause()
      video.currentTime = 0
    }
  }, [isPlaying])
  return (
    <video
      ref={ref}
      src={src}
      muted={!hasSound}
      loop
      playsInline
      preload="metadata"
      className={styles.media}
    />
  )
}
