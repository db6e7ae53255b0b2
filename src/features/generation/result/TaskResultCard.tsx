/*
 * Draws one page of the results and chooses by task state: nothing for a deleted task, the status
 * view for one without success, the finished result otherwise. A finished result is a video or a
 * picture with tags over it, and a bar with its inputs below. Whether the preview or the info
 * panel is open is held by the parent, so taps here only report the wanted state.
 */
import { type CSSProperties, useEffect, useRef } from 'react'
import { getDownloadScene } from '#/domain/runs/model/emojiComposite'
import type { Result } from '#/domain/runs/model/readResult'
import { TaskState, TaskType } from '#/domain/runs/model/taskTypes'
import { THUMB_PX } from '#/domain/runs/ResultGlow'
import { ResultVideo } from '#/domain/runs/ResultVideo'
import { TaskResultImageCard } from '#/domain/runs/TaskResultImageCard'
import { useWatermarkParams } from '#/domain/share/watermarkParams'
import { VideoResolution } from '#/foundation/config/formConstants'
import { i18n } from '#/foundation/i18n/i18n'
import { MarkerClass } from '#/foundation/markers'
import { cdnImageUrl } from '#/foundation/media/cdnImageUrl'
import { isVideoFileName } from '#/foundation/media/mediaInfo'
import { platform } from '#/foundation/platform/platform'
import { EnhancedTag } from '#/ui-kit/feedback/EnhancedTag'
import { Tag, VipTag } from '#/ui-kit/feedback/Tag'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { PictureBadge } from '#/ui-kit/media/PictureBadge'
import { useMediaRatio } from '#/ui-kit/media/useMediaRatio'
import { attachPinchPeek } from './attachPinchPeek'
import { ResultInputBar } from './ResultInputBar'
import styles from './TaskResultCard.module.css'
import { TaskStatusView } from './TaskStatusView'

const WATERMARK_DISTANCE = '30'
const ICON_PX = 20
const RESULT = `.${MarkerClass.resultMedia}`
/** The names of the formats are the same in every language. */
const UPSCALED_NAMES: Partial<Record<VideoResolution, string>> = {
  [VideoResolution.HD]: 'HD',
  [VideoResolution.FHD]: 'Full HD',
}

interface TaskResultCardProps {
  image: Result
  /** The page is in view. */
  isPlaying: boolean
  /** Lays the inputs over the result. */
  isPreview: boolean
  onPreviewChange: (isPreview: boolean) => void
  isInfoOpen: boolean
  onInfoChange: (isOpen: boolean) => void
}

/** One page of the results: the result, or what its task is doing. */
export function TaskResultCard(props: TaskResultCardProps) {
  const { task } = props.image
  // Comes before the success check, or a deleted task could be shown as finished or as failed.
  if (task.state === TaskState.DELETED) return null
  return task.isSuccess ? (
    <FinishedResult {...props} />
  ) : (
    <TaskStatusView image={props.image} isShown={props.isPlaying} />
  )
}

/**
 * A component of its own, so its hooks run only for finished results and the early return above
 * never changes their order. The rest object callbacks also carries isInfoOpen, which is a value.
 */
function FinishedResult({ image, isPlaying, isPreview, ...callbacks }: TaskResultCardProps) {
  const { task, vipTag, appInfo, inputs, url, width, height } = image
  // These parameters go into the address of the full picture only; the thumbnail is asked for
  // without them.
  const watermarkProps = useWatermarkParams({ dy: WATERMARK_DISTANCE, scene: getDownloadScene(image) })
  const isVideo = isVideoFileName(url)
  // Goes by the end of the address in either case: 'a.PNG' counts, 'a.png?v=1' does not. A match
  // leaves out the thumbnail and asks for the transparent background.
  const isTransparent = /\.png$/i.test(url)
  // The recorded size gives the first ratio, for example 1024 / 1536 = 0.67. The ratio reaches the
  // stylesheet as --ratio, and watchMedia has to be spread on the card that holds the media.
  const { ratio, watchMedia } = useMediaRatio(width / height, RESULT)
  // Stays undefined without a resolution or for one that has no name in the table, and then no tag
  // is drawn.
  const upscaledName = inputs.videoResolution && UPSCALED_NAMES[inputs.videoResolution]
  // A list of nothing but empty texts counts as no inputs, which takes away both the compare
  // button and the bar.
  const hasInputs = inputs.images.length > 0 || inputs.texts.some(Boolean)
  const cardRef = useRef<HTMLDivElement>(null)
  // Runs once after mounting and hands React the undo as cleanup. The listeners sit on the card
  // and not on the page, so the input bar outside it is not enlarged.
  useEffect(() => (cardRef.current ? attachPinchPeek(cardRef.current) : undefined), [])

  return (
    <div className={styles.page}>
      <div
        ref={cardRef}
        className={styles.card}
        style={{ '--ratio': ratio } as CSSProperties}
        {...watchMedia}
      >
        {isVideo ? (
          <ResultVideo src={url} poster={image.stillUrl} isPlaying={isPlaying} />
        ) : (
          <TaskResultImageCard
            resultImage={cdnImageUrl(url, { watermarkProps })}
            thumbnail={isTransparent ? undefined : cdnImageUrl(url, { resize: THUMB_PX })}
            alt={appInfo?.name}
            inputs={inputs}
            isPlay={isPreview}
            showTransparentBackground={isTransparent}
          />
        )}
        <div className={styles.tags}>
          <VipTag vipTag={vipTag} />
          {task.type === TaskType.OPTIMIZE && <EnhancedTag />}
          {upscaledName && <Tag>{upscaledName}</Tag>}
        </div>
        {!platform.isInApp && !isVideo && hasInputs && (
          <PictureBadge
            size={40}
            className={styles.preview}
            aria-pressed={isPreview}
            aria-label={i18n.get('Build_BuildPage_PreviewApp_Title')}
            onClick={() => callbacks.onPreviewChange(!isPreview)}
          >
            <SvgIcon icon="base-compare" size={ICON_PX} />
          </PictureBadge>
        )}
      </div>
      {hasInputs && (
        <div className={styles.inputs} hidden={isPreview}>
          <ResultInputBar
            inputs={inputs}
            isPanelOpen={callbacks.isInfoOpen}
            onToggle={callbacks.onInfoChange}
          />
        </div>
      )}
    </div>
  )
}
