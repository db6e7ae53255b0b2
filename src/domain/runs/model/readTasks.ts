import type { Task } from '#/foundation/api/records/tasks'
import { LogCategory, logger } from '#/foundation/log/logger'
import { DateTime } from '#/foundation/util/DateTime'
import { isAppKind, type Result, readResult, readTaskFacts, type TaskFacts } from './readResult'
import { taskTypeToTool } from './studioTools'
import { TaskState, TaskType } from './taskTypes'

/** No run takes longer. */
const RUN_LIMIT_MS = 600_000

/** A run of an app or a tool, with what has come of it. A changed task is a new record. */
export type RunTask = TaskFacts & { images: Result[] }

/** A task may come with less than the server's record: a feed knows only its picture. */
export type TaskJson = Partial<Task>

export function readTask(json: TaskJson): RunTask {
  const task = readTaskFacts(json)
  return { ...task, images: (json.images ?? []).map(image => readResult(image, task)) }
}

/** The records of tasks from the server. A task of a kind that this client doesn't know is left out. */
export function readTasks(list: TaskJson[]): RunTask[] {
  return list.filter(isKnown).map(json => readTask(endOverdue(json)))
}

function isKnown({ type = TaskType.GENERATE }: TaskJson): boolean {
  if (isAppKind(type) || taskTypeToTool[type]) return true
  logger.error(LogCategory.RESULT, `A task of the unknown type ${type} is left out`)
  return false
}

/** The server may call a task running for ever. It must not keep the user from the next one, nor from deleting it. */
function endOverdue(task: TaskJson): TaskJson {
  const isOverdue = task.state === TaskState.GOING && timeLeft(task) <= 0
  return isOverdue ? { ...task, state: TaskState.FAILURE } : task
}

/** How long a running task may still take. */
export const timeLeft = ({ startDate }: Pick<TaskJson, 'startDate'>): number =>
  new DateTime(startDate).valueOf() + RUN_LIMIT_MS - Date.now()
