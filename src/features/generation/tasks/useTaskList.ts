import type { Result } from '#/domain/runs/model/readResult'
import { useTaskStore } from '#/domain/runs/tasks/useTaskStore'
import type { TaskId } from '#/foundation/api/records/common'

/** The user's tasks, and their pictures in one row. */
export function useTaskList() {
  const tasks = useTaskStore(state => state.tasks)
  const getTasks = useTaskStore(state => state.getTasks)
  return { tasks, images: tasks.flatMap(({ images }) => images), getTasks }
}

/** A task may also be named by its first picture. */
export const belongsToTask = ({ id, task }: Result, taskId: TaskId) =>
  taskId !== '' && (task.id === taskId || id === taskId)
