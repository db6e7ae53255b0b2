import type { TaskRecord } from '#/features/generation/model/TaskRecord'
import { taskFailureKind } from '#/features/generation/model/taskDisplay'
import { TaskState } from '#/features/generation/model/taskTypes'
import { readTaskTime } from '#/features/generation/tasks/readTaskTime'
import { GenerateWaitMask } from '#/features/generation/wait/GenerateWaitMask'
import { WaitingMoon } from '#/features/generation/wait/WaitingMoon'
import { isScreenBuilt } from '#/foundation/isScreenBuilt'
import { PopupId } from '#/foundation/popupIds'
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
