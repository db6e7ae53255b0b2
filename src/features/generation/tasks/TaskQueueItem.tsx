/*
 * Draws one result of the task strip as a button with up to four layers: a face, a sign in the
 * centre, a badge and a dot for unread results. Flags worked out once from the task's type and
 * state decide what each layer shows. The render functions inside the component share these flags
 * and return something empty when their layer has nothing to say.
 */
import type { ComponentProps, ReactNode } from 'react'
import type { Result } from '#/domain/runs/model/readResult'
import { readTaskTime } from '#/domain/runs/model/taskDisplay'
import {
  statusName,
  TaskState,
  TaskStatusName,
  TaskType,
  UNSAFE_CONTENT_CODE,
} from '#/domain/runs/model/taskTypes'
import { brandResources } from '#/foundation/config/brandResources'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { MarkerClass } from '#/foundation/markers'
import { cdnImageUrl } from '#/foundation/media/cdnImageUrl'
import { isVideoFileName } from '#/foundation/media/mediaInfo'
import { classNames } from '#/ui-kit/classNames'
import { EnhancedTag } from '#/ui-kit/feedback/EnhancedTag'
import { VideoTag, VipTag } from '#/ui-kit/feedback/Tag'
import { WaitTimeCountdown } from '#/ui-kit/feedback/WaitTimeCountdown'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { letGoOfPicture } from '#/ui-kit/media/letGoOfPicture'
import styles from './TaskQueueItem.module.css'

const BADGE_PX = 12
const CENTRE_PX = 20

/**
 * States without an entry here, such as success, let the app's name label the button instead.
 */
const STATE_TEXTS: Partial<Record<TaskState, TextKey>> = {
  [TaskState.WAIT]: 'AppDetails_GenerateWait',
  [TaskState.GOING]: 'Business_GenerateLoading_Text',
  [TaskState.FAILURE]: 'Business_GenerateFailed_Text',
}

interface TaskQueueItemProps extends ComponentProps<'button'> {
  imageInfo: Result
  /** Its task is the one that is shown. */
  activeTask?: boolean
}

/** One small square of the strip of results: its picture, or what its task is doing. */
export function TaskQueueItem({ imageInfo, activeTask = false, className, ...rest }: TaskQueueItemProps) {
  const task = imageInfo.task
  const status = statusName(task.type, task.state)
  const isGoing = task.state === TaskState.GOING
  const isEnhancing = status === TaskStatusName.OPTIMIZE_GOING
  const isDeleted = status === TaskStatusName.DELETED
  // A task being enhanced still has its source picture, and a deleted one its old picture. For
  // others that are not successful the url is not examined, so they get no video badge.
  const hasPicture = task.isSuccess || isEnhancing || isDeleted
  const isVideo = hasPicture && isVideoFileName(imageInfo.url)

  function renderFace(): ReactNode {
    if (task.state === TaskState.FAILURE) {
      // respCode may be absent; the failure then counts as an ordinary one.
      const isRefused = task.respCode?.code === UNSAFE_CONTENT_CODE
      const picture = isRefused ? brandResources.image.Pemby_Task_Nsfw : brandResources.image.Pemby_Task_Fail
      return <img src={picture} alt="" className={styles.pemby} />
    }
    const { stillUrl } = imageInfo
    return (
      stillUrl && (
        <img
          ref={letGoOfPicture}
          src={cdnImageUrl(stillUrl, { resize: '300' })}
          alt=""
          className={styles.picture}
        />
      )
    )
  }

  // The order matters for an enhancement in progress: it is also going, so it falls through to the
  // countdown, which is drawn over the veiled picture.
  function renderCentre(): ReactNode {
    if (task.state === TaskState.WAIT) return <SvgIcon icon="base-queue" size={CENTRE_PX} />
    if (isDeleted) return <SvgIcon icon="base-delete" size={BADGE_PX} />
    if (!isGoing) return null
    // A missing or zero original time falls back to the current one: with originProcessTime 0 and
    // processTime 90, both props are 90.
    return (
      <WaitTimeCountdown
        startDate={readTaskTime(task).startDate}
        processTime={task.processTime}
        originProcessTime={task.originProcessTime || task.processTime}
        size={CENTRE_PX}
        iconColor="currentColor"
        className={styles.countdown}
      />
    )
  }

  // One badge at most: VIP wins over video, and video over enhanced.
  function renderBadge(): ReactNode {
    if (imageInfo.vipTag) return <VipTag vipTag type="card" size={BADGE_PX} className={styles.badge} />
    if (isVideo) return <VideoTag size={BADGE_PX} className={styles.badge} />
    const isEnhanced = task.type === TaskType.OPTIMIZE && !isGoing
    return isEnhanced && <EnhancedTag size={BADGE_PX} className={styles.badge} />
  }

  const stateText = STATE_TEXTS[task.state]
  // A state text beats the app's name, so a failed run of a named app is announced as failed. A
  // finished one gets the app's name, or the general label when there is none.
  const name = (!stateText && imageInfo.appInfo?.name) || i18n.get(stateText ?? 'Business_Result_Label')
  const centre = renderCentre()
  // aria-current must be left out rather than set to false, because TaskQueueStrip looks for the
  // shown item by the mere presence of the attribute. The caller's props come after the labels and
  // can replace them, while className is merged.
  return (
    <button
      type="button"
      aria-label={name}
      aria-current={activeTask || undefined}
      {...rest}
      className={classNames(styles.item, activeTask && styles.active, MarkerClass.taskItem, className)}
    >
      {renderFace()}
      {centre && (
        <span className={classNames(styles.centre, (isEnhancing || isDeleted) && styles.veil)}>{centre}</span>
      )}
      {renderBadge()}
      {task.isDone && task.readState === 0 && <span className={styles.dot} />}
    </button>
  )
}
