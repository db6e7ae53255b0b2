import { taskPendApi } from '#/foundation/api/taskPendApi'
import type { TaskFacts } from '../model/readResult'
import { useTaskStore } from './useTaskStore'

/** What the user has seen of a task counts once it is over: a running one has nothing to tell yet. */
export function markTaskRead({ id, isDone, readState }: TaskFacts): void {
  if (!isDone || readState === 1) return
  const { changeTasks, closeNotifyIfExist, noticeCount } = useTaskStore.getState()
  taskPendApi.markTasksRead([id]).catch(() => {})
  changeTasks(task => (task.id === id ? { readState: 1 } : undefined))
  closeNotifyIfExist(id)
  useTaskStore.setState({ noticeCount: Math.max(0, noticeCount - 1) })
}
