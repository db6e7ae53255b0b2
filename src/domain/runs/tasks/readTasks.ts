import type { TaskJson } from '#/domain/runs/model/BaseTask'
import { TaskRecord } from '#/domain/runs/model/TaskRecord'
import { LogCategory, logger } from '#/foundation/log/logger'

/** The records of tasks from the server. A task of a kind that this client doesn't know is left out. */
export function readTasks(list: TaskJson[]): TaskRecord[] {
  return list.flatMap(json => {
    try {
      return [TaskRecord.from(json)]
    } catch (error) {
      logger.error(LogCategory.RESULT, 'a task cannot be read', error)
      return []
    }
  })
}
