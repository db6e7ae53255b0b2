import { LogCategory, logger } from '#/foundation/log/logger'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { parseJson } from '#/foundation/util/parseJson'

const TASK_LIMIT = 3000
const LEGACY_QUOTA_CODE = 22

/** How a run was started, for the events that report its end. */
export type TaskContext = {
  /** Milliseconds since the epoch; the oldest tasks are forgotten first. */
  generateStartTime?: number
  generateEstimateTime?: number
  generate_wait_time?: number
  generateLocation?: string
  generateInGallery?: string
  generateInPost?: string
  /** Where a result was sharpened. */
  enhancementLocation?: string
  generatePlace?: string
  generateAbilityName?: string
  isRegenerate?: string
  location?: string
  tag_id?: string
  image_type?: string
  trace_info?: string
  resolution_detail?: string
  location1?: string
  location2?: string
  chatbot_id?: string
  commend_label?: string
  app_source?: string
  credit?: number
  multiple?: number
  first_view?: boolean
  sort?: number
  is_slide_view?: string
  ability_name?: string
  app_id?: string
  short_id?: string
  object_type?: string
  user_scene?: string
  imgIds?: string[]
}

type TaskMap = Record<string, TaskContext>

function keepLatest(tasks: TaskMap): TaskMap {
  const entries = Object.entries(tasks)
  if (entries.length <= TASK_LIMIT) return tasks
  const startOf = ([, task]: [string, TaskContext]) => task.generateStartTime ?? 0
  return Object.fromEntries(entries.sort((a, b) => startOf(b) - startOf(a)).slice(0, TASK_LIMIT))
}

function isQuotaError(error: unknown): boolean {
  return (
    error instanceof DOMException && (error.name === 'QuotaExceededError' || error.code === LEGACY_QUOTA_CODE)
  )
}

function readStored(): TaskMap {
  try {
    const stored = parseJson<TaskMap>(localStorage.getItem(STORAGE_KEYS.TRACK_RECORDER_TASK))
    return stored && typeof stored === 'object' ? keepLatest(stored) : {}
  } catch (error) {
    const reason = isQuotaError(error) ? 'quota exceeded' : 'error'
    logger.error(LogCategory.EVENT_LOGGER, `${reason} while reading the task map`, error)
    return {}
  }
}

const store = (tasks: TaskMap) =>
  localStorage.setItem(STORAGE_KEYS.TRACK_RECORDER_TASK, JSON.stringify(tasks))

let tasks = readStored()

function save(): void {
  try {
    store(tasks)
  } catch (error) {
    if (!isQuotaError(error)) {
      logger.error(LogCategory.EVENT_LOGGER, 'error saving the task map', error)
      return
    }
    tasks = keepLatest(tasks)
    try {
      store(tasks)
    } catch (secondError) {
      const message = 'failed to clear old task data after quota exceeded'
      logger.error(LogCategory.EVENT_LOGGER, message, secondError)
    }
  }
}

/**
 * How tasks were started, by trace id, kept in local storage: an event of a task reads it here, not where the user is
 * by then. A refused write leaves it in memory.
 */
export const taskContexts = {
  /** Nothing for tasks that were started elsewhere. */
  find: (traceId: string): TaskContext | undefined => tasks[traceId],
  of: (traceId = ''): TaskContext => tasks[traceId] ?? {},
  note(traceId: string, context: TaskContext): void {
    tasks = { ...tasks, [traceId]: { ...tasks[traceId], ...context } }
    save()
  },
  forgetAll(): void {
    tasks = {}
    localStorage.removeItem(STORAGE_KEYS.TRACK_RECORDER_TASK)
  },
}
