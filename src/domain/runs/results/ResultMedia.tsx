/*
 * Draws one result inside a frame of its own proportions. ResultMedia decides from the task what
 * belongs in the frame: a waiting overlay, a failure, or the finished media with the enhancement's
 * progress or retry hint on top. Finished then picks a player or a picture for the address it is
 * given. A load error counts as a try there, each new try mounts the element afresh, and once the
 * tries are given up a broken state with a retry takes its place.
 */
import { type CSSProperties, useState } from 'react'
import { useWatermarkParams } from '#/domain/share/watermarkParams'
import { i18n } from '#/foundation/i18n/i18n'
import { cdnImageUrl } from '#/foundation/media/cdnImageUrl'
import { BaseImage } from '#/ui-kit/media/BaseImage'
import { VideoPlayer } from '#/ui-kit/media/VideoPlayer'
import { useEnhancement } from '../actions/enhancements'
import { BrokenResult } from '../BrokenResult'
import { getDownloadScene } from '../model/emojiComposite'
import { betterOf } from '../model/readPairs'
import type { Result } from '../model/readResult'
import { readProgress } from '../model/taskDisplay'
import { TaskState, TaskType } from '../model/taskTypes'
import { useRetries } from '../useRetries'
import { EnhancingOverlay } from '../wait/EnhancingOverlay'
import { GeneratingOverlay } from '../wait/GeneratingOverlay'
import { FailedRun } from './FailedRun'
import styles from './ResultMedia.module.css'

const WATERMARK_DISTANCE = '30'
const CHECKERS_PX = 20
/** From this width on, a small copy stands in until the picture has come. */
const LARGE_PX = 1000
const EARLY_WIDTH = '300'

interface ResultMediaProps {
  result: Result
  /** Pixels of the copy that is asked for; films come whole. */
  copyWidth: number
  /** The pointer rests on it: films play. */
  isOver: boolean
  /** Opens it, by a press on it. */
  onOpen?: () => void
}

/** A result in its own proportions, or what its task is doing. */
export function ResultMedia({ result, ...rest }: ResultMediaProps) {
  const { task, width, height } = result
  const isEnhancement = task.type === TaskType.OPTIMIZE
  const hasFailed = task.state === TaskState.FAILURE
  const enhancement = useEnhancement(result)

  function renderContent() {
    // An enhancement skips this branch and the next one, because there is still a picture to show
    // while it runs or after it has failed.
    if (task.isPending && !isEnhancement) {
      const story = task.type === TaskType.VIDEO_GENERATE ? [i18n.get('Loading_Hint')] : undefined
      return <GeneratingOverlay {...readProgress(task)} story={story} />
    }
    if (hasFailed && !isEnhancement) return <FailedRun code={task.respCode?.code} />
    return (
      <>
        <Finished {...rest} result={betterOf(result)} />
        {enhancement?.state === 'running' && (
          <EnhancingOverlay startTime={enhancement.startTime} duration={enhancement.duration} />
        )}
        {isEnhancement && hasFailed && (
          <p className={styles.retry} data-tone="night">
            {i18n.get('Common_Please_Retry_Toast')}
          </p>
        )}
      </>
    )
  }
  return (
    <div className={styles.frame} style={{ '--ratio': width / height } as CSSProperties}>
      {renderContent()}
    </div>
  )
}

function Finished({ result, copyWidth, isOver, onOpen }: ResultMediaProps) {
  const { url, stillUrl, isVideo, appInfo } = result
  const watermarkProps = useWatermarkParams({ dy: WATERMARK_DISTANCE, scene: getDownloadScene(result) })
  const { tries, isGivenUp, fail, tryAgain } = useRetries()
  const [isShown, setIsShown] = useState(false)
  // Stands below all the hooks, so that their order stays the same whether or not the tries are
  // used up.
  if (isGivenUp) return <BrokenResult onRetry={tryAgain} />
  // As lists show it: there already, as a rule.
  const early = cdnImageUrl(stillUrl, { resize: EARLY_WIDTH })
  const name = appInfo?.name || i18n.get('Common_Picture_Label')
  // A video task can also yield a GIF. That goes on to the picture branch, since an img element
  // plays it and a video element does not.
  if (isVideo && !url.endsWith('.gif')) {
    return (
      <VideoPlayer
        key={tries}
        src={url}
        poster={stillUrl}
        loop
        controls
        muted={false}
        allowMemoMuted
        forceControl={isOver}
        aria-label={name}
        controllerProps={
          onOpen ? { onMaskClick: onOpen, maskLabel: name } : { globalToggle: true, alwaysShowBottom: true }
        }
        onError={fail}
        wrapperClassName={styles.media}
      />
    )
  }
  // With a copyWidth of 999 there is no background; from 1000 on, the copy 300 wide lies behind
  // the picture until it has faded in.
  const look = {
    className: styles.media,
    // It stays below: the picture fades in over it.
    style: copyWidth < LARGE_PX ? undefined : { backgroundImage: `url("${early}")` },
  }
  // Once a picture has loaded, isShown keeps later errors, such as one after a change of
  // copyWidth, from counting as failed tries and replacing it with the broken state.
  const picture = (
    <BaseImage
      key={tries}
      src={cdnImageUrl(url, { resize: copyWidth, watermarkProps })}
      alt={name}
      opacityAnimation
      transparentBackground={CHECKERS_PX}
      onLoad={() => setIsShown(true)}
      onError={() => isShown || fail()}
    />
  )
  // Without onOpen there is nothing to press, so no button is drawn. With it, the picture has to
  // stay inside the button: findPressedPicture looks for an img within the focused one.
  if (!onOpen) return <div {...look}>{picture}</div>
  return (
    <button type="button" {...look} onClick={onOpen}>
      {picture}
    </button>
  )
}
