import type { TaskRecord } from '#/features/generation/model/TaskRecord'
import type { ResultImage } from '#/foundation/api/records'
import { useTaskStore } from './useTaskStore'

export type TaskImage = ResultImage & { relatedTask: TaskRecord }

/** The user's tasks, and their pictures in one row. */
export function useTaskList() {
  const tasks = useTaskStore(state => state.tasks)
  const loadTasks = useTaskStore(state => state.loadTasks)
  return { tasks, images: listTaskImages(tasks), loadTasks }
}

/** A picture that is still being made goes by its task's id. */
export function listTaskImages(tasks: TaskRecord[]): TaskImage[] {
  return tasks.flatMap(task =>
    task.images.map(image => ({ ...image, id: image.id ?? task.id, relatedTask: task })),
  )
}
