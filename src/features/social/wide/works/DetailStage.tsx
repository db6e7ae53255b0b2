/*
 * Shows one result, picture or video, with a column of its inputs beside it while isOpen is true.
 * Picture shows a small copy at first and reports when the large one has loaded; DetailStage notes
 * that id and only then mounts Ahead, which loads the next picture. A video reports nothing, so
 * nothing is loaded ahead while one is shown. The caller owns the folding of the column and
 * decides through onFill whether inputs can be pressed.
 */
import { type CSSProperties, type ReactNode, useRef, useState } from 'react'
import { CoverMedia } from '#/domain/apps/cards/CoverMedia'
import { ColorBackdrop } from '#/domain/apps/cover/ColorBackdrop'
import { toReadableAnswer } from '#/domain/forms/model/choiceAnswer'
import type { PostImage } from '#/domain/posts/model/postResources'
import { isEmojiComposite } from '#/domain/runs/model/emojiComposite'
import { listResultInputs } from '#/domain/runs/model/readResult'
import type { RunInput } from '#/domain/runs/model/runInputs'
import { useWatermarkParams } from '#/domain/share/watermarkParams'
import type { Id } from '#/foundation/api/records/common'
import { i18n } from '#/foundation/i18n/i18n'
import type { TrackClickClass } from '#/foundation/markers'
import { cdnImageUrl } from '#/foundation/media/cdnImageUrl'
import { fittingImageUrl } from '#/foundation/media/fittingImageUrl'
import type { ContainerParams } from '#/navigation/ScreenParams'
import { classNames } from '#/ui-kit/classNames'
import { useOnline } from '#/ui-kit/hooks/useOnline'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { AutoplayMedia } from '#/ui-kit/media/AutoplayMedia'
import { VideoPlayer } from '#/ui-kit/media/VideoPlayer'
import { useGrowth } from '#/wide-kit/useGrowth'
import styles from './details.module.css'

const INPUT_PX = 232
/** The wall's picture, which is there already, stands in until the large one has come. */
const WALL_PX = 250

interface DetailStageProps {
  picture: PostImage
  /** Describes it to those who can't see it. */
  alt: string
  /**
   * Governs the whole column: when it is false, before and after disappear together with the
   * inputs.
   */
  isOpen: boolean
  onToggle: () => void
  /** Opens the app with one input alone. */
  onFill?: (param: string) => void
  /** Tells where a press on an input leads from. */
  fillClass?: TrackClickClass
  /** In the column, above and below the inputs. */
  before?: ReactNode
  after?: ReactNode
  /** Where an arrow leads: it is there by then. */
  next?: PostImage
  /** Where the picture stood that was pressed. */
  from?: ContainerParams['wrapperAnim']
  /** Lies over the ground around the picture. */
  children?: ReactNode
}

/** A result, as large as the window allows. What went in stands in a column beside it, which can be folded away. */
export function DetailStage(props: DetailStageProps) {
  const { picture, alt, isOpen, onToggle, onFill, fillClass, before, after, next, from, children } = props
  const inputs = listResultInputs(picture)
  const label = i18n.get('Business_Input_Label')
  // An id rather than a flag, so that it needs no reset. Once picture 5 has loaded and picture 6
  // is shown, 5 no longer equals 6, and loading ahead waits until 6 has arrived.
  const [loadedId, setLoadedId] = useState<Id>()
  return (
    <div className={styles.stage}>
      {isOpen && (
        <aside className={styles.inputs}>
          {before}
          {inputs.length > 0 && <h2 className={styles.subject}>{label}</h2>}
          {inputs.map(input => (
            <Input key={input.key} input={input} onFill={onFill} fillClass={fillClass} />
          ))}
          {after}
        </aside>
      )}
      <div className={styles.bed}>
        <div className={styles.light}>
          <ColorBackdrop src={picture.stillUrl} className={styles.glow} />
        </div>
        <Picture
          key={picture.id}
          picture={picture}
          alt={alt}
          from={from}
          onLoad={() => setLoadedId(picture.id)}
        />
        <button
          type="button"
          className={styles.fold}
          aria-expanded={isOpen}
          aria-label={label}
          onClick={onToggle}
        >
          <SvgIcon icon={isOpen ? 'base-arrowLeft' : 'base-arrowRight'} size={16} />
          {!isOpen && label}
        </button>
        {children}
        {next && !next.isVideo && loadedId === picture.id && <Ahead key={next.id} picture={next} />}
      </div>
    </div>
  )
}

/** The copy for a large place. */
function useLargeUrl(picture: PostImage): string {
  // Picture and Ahead both get their address here. They have to agree to the letter, or the
  // browser would load the picture a second time when it is its turn.
  const watermarkProps = useWatermarkParams({ dy: '40' }, isEmojiComposite(picture))
  return cdnImageUrl(picture.url, { watermarkProps })
}

/**
 * A hidden image is still loaded by the browser, and the low priority lets more urgent requests go
 * first. It is a component of its own because useLargeUrl is a hook and may not be called
 * conditionally.
 */
const Ahead = ({ picture }: Pick<DetailStageProps, 'picture'>) => (
  <img src={useLargeUrl(picture)} alt="" fetchPriority="low" hidden />
)

interface PictureProps extends Pick<DetailStageProps, 'picture' | 'alt' | 'from'> {
  onLoad: () => void
}

/**
 * Its parent keys it by the picture's id, so each picture starts with fresh state, and a failure
 * of the last one isn't carried over.
 */
function Picture({ picture, alt, from, onLoad }: PictureProps) {
  const ref = useRef<HTMLDivElement>(null)
  const largeUrl = useLargeUrl(picture)
  const { url, stillUrl, width, height, isVideo } = picture
  // A picture of 800 by 600 gives about 1.33. If both sizes are 0 or missing, the division gives
  // NaN, and 1 makes the place a square.
  const ratio = { '--ratio': width / height || 1 } as CSSProperties
  const [isMissing, setIsMissing] = useState(false)
  // Clearing the flag mounts the large image anew, which makes another attempt at loading it. If
  // that fails too, onError sets the flag again.
  useOnline(() => setIsMissing(false))
  useGrowth(ref, from)
  // The hooks all stand above this early return, because they have to run in the same order for a
  // video as for a picture.
  if (isVideo)
    return (
      <div ref={ref} className={styles.result} style={ratio}>
        <VideoPlayer src={url} poster={stillUrl} loop controls autoPlay allowMemoMuted />
      </div>
    )
  // Used twice: as the background that is seen while the large image loads, and as the source of
  // CoverMedia once that image has failed.
  const early = fittingImageUrl(stillUrl, WALL_PX)
  return (
    <div ref={ref} className={styles.result} style={{ ...ratio, backgroundImage: `url("${early}")` }}>
      {isMissing ? (
        <CoverMedia src={early} alt={alt} />
      ) : (
        <img src={largeUrl} alt={alt} onLoad={onLoad} onError={() => setIsMissing(true)} />
      )}
    </div>
  )
}

function Input({
  input,
  onFill,
  fillClass,
}: { input: RunInput } & Pick<DetailStageProps, 'onFill' | 'fillClass'>) {
  const { title, compType, image, videoSrc, text, param } = input
  // Only 'text' is shown as words. For any other type a video goes before an image, and without
  // either the image address is built from an empty string.
  const content =
    compType === 'text' ? (
      <span dir="auto" className={styles.text}>
        {text && toReadableAnswer(text)}
      </span>
    ) : (
      <AutoplayMedia
        src={videoSrc || fittingImageUrl(image ?? '', INPUT_PX)}
        alt={title ?? ''}
        className={styles.photo}
      />
    )
  // An input becomes a button only if the caller gave onFill and param isn't empty, as param is
  // what onFill receives. Otherwise the same content stands in a plain box.
  return (
    <div className={styles.input}>
      {title && (
        <h3>
          <bdi>{title}</bdi>
        </h3>
      )}
      {onFill && param ? (
        <button
          type="button"
          className={classNames(compType === 'text' ? styles.said : styles.shown, fillClass)}
          title={i18n.get('Business_CreateTheSame_Action')}
          onClick={() => onFill(param)}
        >
          {content}
          <SvgIcon icon="base-fillIn" size={16} className={styles.fill} />
        </button>
      ) : (
        <div className={compType === 'text' ? styles.said : styles.shown}>{content}</div>
      )}
    </div>
  )
}
