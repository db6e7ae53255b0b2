import { EnhanceButton } from '#/domain/runs/actions/EnhanceButton'
import { useEnhancement } from '#/domain/runs/actions/enhancements'
import { openAppAgain } from '#/domain/runs/actions/openAppAgain'
import { canBePosted, postResult } from '#/domain/runs/actions/postResult'
import { RemoveWatermarkButton } from '#/domain/runs/actions/RemoveWatermarkButton'
import { isAppKind, type Result } from '#/domain/runs/model/readResult'
import { toolResultHeader } from '#/domain/runs/model/taskDisplay'
import { TaskState, TaskType } from '#/domain/runs/model/taskTypes'
import { ResultCard } from '#/domain/runs/results/ResultCard'
import { i18n } from '#/foundation/i18n/i18n'
import { TrackClickClass } from '#/foundation/markers'
import { classNames } from '#/ui-kit/classNames'
import { Button } from '#/ui-kit/controls/Button'
import { Tooltip } from '#/ui-kit/controls/Tooltip'
import { VipTag } from '#/ui-kit/feedback/Tag'
import type { IconName } from '#/ui-kit/icons/iconNames'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './TaskInfoCard.module.css'
import { TaskInputsStrip } from './TaskInputsStrip'

const ICON_PX = 18

interface TaskInfoCardProps {
  result: Result
  /** "hover" stands beside the small picture of a task, "float" in the list of all. */
  mode?: 'hover' | 'float'
  /** Shows the result on its own. */
  onOpen: () => void
  /** Something else was opened from here. */
  onLeave?: () => void
  className?: string
}

/** One task: its result or how far it is, what went in, and what can be done next. Nothing costs without a press. */
export function TaskInfoCard({ mode = 'hover', onOpen, onLeave, className, ...props }: TaskInfoCardProps) {
  // A better copy has a task, and a card, of its own.
  const isCopy = props.result.task.type === TaskType.OPTIMIZE
  const result = isCopy ? props.result : { ...props.result, enhanced: undefined }
  return (
    <article className={classNames(styles.card, styles[mode], className)}>
      <ResultCard
        result={result}
        origin="task"
        onPress={() => result.task.isSuccess && onOpen()}
        className={styles.media}
      >
        <VipTag vipTag={result.vipTag} type="card" className={styles.vip} />
        {result.task.isSuccess && <TaskInputsStrip result={result} className={styles.inputs} />}
      </ResultCard>
      <div className={styles.row}>
        <Maker result={result} onLeave={onLeave} />
        {isAppKind(result.kind) && <TaskCardActions result={result} />}
      </div>
    </article>
  )
}

/** The app, with the way back to it, or the tool. */
function Maker({ result, onLeave }: Pick<TaskInfoCardProps, 'result' | 'onLeave'>) {
  const { appInfo, pubId } = result
  if (!isAppKind(result.kind)) {
    const { title, iconName } = toolResultHeader(result)
    return (
      <p className={styles.maker}>
        <SvgIcon icon={iconName as IconName} size={ICON_PX} />
        <span className={styles.name}>{title}</span>
      </p>
    )
  }

  function openApp() {
    onLeave?.()
    openAppAgain(result)
  }
  return (
    <button
      type="button"
      disabled={!pubId}
      className={classNames(styles.maker, TrackClickClass.TASK_APP_NAME)}
      onClick={openApp}
    >
      <SvgIcon icon="base-apps" size={ICON_PX} />
      <span dir="auto" className={styles.name}>
        {appInfo?.name}
      </span>
    </button>
  )
}

/** What can be done next. As long as the result isn't there, one sees what that will be. */
function TaskCardActions({ result }: { result: Result }) {
  const { task } = result
  const enhancement = useEnhancement(result)
  const isFailedRun = task.state === TaskState.FAILURE && task.type !== TaskType.OPTIMIZE
  if (isFailedRun || !canBePosted(result)) return null
  const text = i18n.get('Tasks_Publish_Tips')
  const isOver = task.isSuccess
  const isRetry = enhancement?.state === 'failed'
  return (
    <div className={styles.actions}>
      <EnhanceButton result={result} size="mini" disabled={!isOver && !isRetry} origin="task" />
      {!isRetry && !result.isVideo && <RemoveWatermarkButton size="mini" isShort disabled={!isOver} />}
      {!isRetry && enhancement === undefined && (
        <Tooltip content={text}>
          <Button
            type="secondary"
            size="mini"
            icon="base-post"
            aria-label={text}
            disabled={!isOver}
            onClick={() => postResult(result)}
          />
        </Tooltip>
      )}
    </div>
  )
}
