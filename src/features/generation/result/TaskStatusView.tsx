import type { TaskRecord } from '#/domain/runs/model/TaskRecord'
import { readTaskTime, taskFailureKind } from '#/domain/runs/model/taskDisplay'
import { TaskState } from '#/domain/runs/model/taskTypes'
import { GenerateWaitMask } from '#/features/generation/wait/GenerateWaitMask'
import { WaitingMoon } from '#/features/generation/wait/WaitingMoon'
import { PopupId } from '#/foundation/popupIds'
import { isScreenBuilt } from '#/navigation/screens'
import { ErrorView } from '#/ui-kit/feedback/ErrorView'
import styles from './TaskStatusView.module.css'

/** What an unfinished task is doing, or why it has no result. */
export function TaskStatusView({ task }: { task: TaskRecord }) {
  if (task.isPending) {
    return (
      <div className={styles.waiting}>
        <WaitingMoon />
        <GenerateWaitMask time={readTaskTime(task)} generateDisabled={task.state === TaskState.WAIT} />
      </div>
    )
  }
  return (
    <div className={styles.failed}>
      <ErrorView
        type={taskFailureKind(task.type, task.respCode?.code)}
        imageSize="large"
        // Its own button leads to the plans. Trying again stands below.
        propButtonText={isScreenBuilt(PopupId.AppPurchasePageSVIP) ? undefined : ''}
      />
    </div>
  )
}
