import type { TaskRecord } from '#/domain/runs/model/TaskRecord'
import type { Id, TaskId } from '#/foundation/api/records/common'
import type { ResultImage } from '#/foundation/api/records/tasks'
import { useTaskStore } from './useTaskStore'

/** A result with its task. */
export type TaskImage = ResultImage & { id: Id; relatedTask: TaskRecord }

/** The user's tasks, and their pictures in one row. */
export function useTaskList() {
  const tasks = useTaskStore(state => state.tasks)
  const getTasks = useTaskStore(state => state.getTasks)
  return { tasks, images: listTaskImages(tasks), getTasks }
}

const listTaskImages = (tasks: TaskRecord[]) =>
  tasks.flatMap(task => task.images.map(image => toTaskImage(image, task)))

/** A picture that is still being made goes by its task's id. */
export const toTaskImage = (image: ResultImage, relatedTask: TaskRecord): TaskImage => ({
  ...image,
  id: image.id ?? relatedTask.id,
  relatedTask,
})

/** A task may also be named by its first picture. */
export const belongsToTask = ({ relatedTask }: TaskImage, taskId: TaskId) =>
  taskId !== '' && (relatedTask.id === taskId || relatedTask.images[0]?.id === taskId)
