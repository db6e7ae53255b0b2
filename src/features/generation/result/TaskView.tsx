import { useTaskStore } from '#/features/generation/tasks/useTaskStore'
import type { Id } from '#/foundation/api/records'
import { PopupId } from '#/foundation/popupIds'
import { usePopupStackStore } from '#/mobile/navigation/usePopupStackStore'
import { Header } from '#/ui-kit/controls/Header'

export interface TaskViewProps {
  /** The task to begin with; else the current one. */
  taskId?: Id
  /** Opened from the task entrance. */
  inTask?: boolean
  /** Where the result may be posted. */
  postPublishCommentOptions?: { relatedResourceId: Id }
}

/** The results of the user's tasks. */
export function TaskView({ taskId, inTask = false }: TaskViewProps) {
  const task = useTaskStore(({ tasks, currentTaskId }) =>
    tasks.find(({ id }) => id === (taskId ?? currentTaskId)),
  )
  const close = () => usePopupStackStore.getState().popStack(inTask ? PopupId.TaskView : PopupId.AppResult)
  return (
    <div data-tone="night" style={{ height: 'var(--innerHeight)', background: 'var(--night)' }}>
      <Header onBack={close} />
      {task?.isSuccess && <img src={task.getImageUrl()} alt="" style={{ width: '100%' }} />}
    </div>
  )
}
