import { GenerateTask } from '#/domain/runs/model/GenerateTask'
import { handleTaskEnhance } from '#/domain/runs/start/handleTaskEnhance'
import type { TaskImage } from '#/domain/runs/tasks/useTaskList'

/** Sharpens the result of an app's run, if it can be. The sharper copy is a task of its own. */
export async function onOptimize(image: TaskImage): Promise<void> {
  const task = image.relatedTask
  if (task instanceof GenerateTask && task.isOptimizable) await handleTaskEnhance({ imageId: image.id })
}
