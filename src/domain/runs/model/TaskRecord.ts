import { isFaceSwapCategory, isVideoCategory } from '#/domain/apps/model/appCategory'
import type { ResultImage } from '#/foundation/api/records/tasks'
import { LogCategory, logger } from '#/foundation/log/logger'
import { DateTime } from '#/foundation/util/DateTime'
import {
  AtomicTask,
  ChangeBackgroundTask,
  FaceSwapVideoTask,
  SimpleVideoTask,
  VideoEnhanceTask,
} from './AtomicTask'
import type { TaskJson } from './BaseTask'
import { GenerateTask, NodeTask, OptimizeTask } from './GenerateTask'
import { type SourceType, sourceTypeTaskType, TaskState, TaskType } from './taskTypes'

/** No run takes longer. */
const RUN_LIMIT_MS = 600_000

export type TaskRecord = GenerateTask | AtomicTask | FaceSwapVideoTask

const TASK_CLASSES: Record<TaskType, new (json: TaskJson) => TaskRecord> = {
  [TaskType.GENERATE]: GenerateTask,
  [TaskType.VIDEO_GENERATE]: GenerateTask,
  [TaskType.FACE_SWAP_NEW]: GenerateTask,
  [TaskType.COMPOSITE_GENERATE]: GenerateTask,
  [TaskType.OPTIMIZE]: OptimizeTask,
  [TaskType.NODE_GENERATE]: NodeTask,
  [TaskType.RECOLOR]: AtomicTask,
  [TaskType.SEGMENT]: AtomicTask,
  [TaskType.ENHANCE_RESOLUTION]: AtomicTask,
  [TaskType.CHANGE_BACKGROUND]: ChangeBackgroundTask,
  [TaskType.CHANGE_BACKGROUND_SEGMENT]: ChangeBackgroundTask,
  [TaskType.SIMPLE_GENERATE_VIDEO]: SimpleVideoTask,
  [TaskType.VIDEO_ENHANCE_RESOLUTION]: VideoEnhanceTask,
  [TaskType.VIDEO_SWAP_GENERATE]: FaceSwapVideoTask,
}

export const TaskRecord = {
  /** The record of a task from the server. Throws for a type that this client doesn't know: skip that task. */
  from(json: TaskJson): TaskRecord {
    if (json.type !== TaskType.COMPOSITE_GENERATE) return create(json.type ?? TaskType.GENERATE, json)
    return create(typeOfImage(json.images?.[0]), json)
  },

  /** A finished task around a picture of which nothing else is known. */
  unsafe_from(image?: ResultImage): TaskRecord {
    const category = image?.appInfo?.appCategory
    const classType = typeOfImage(image)
    const type = isVideoCategory(category)
      ? TaskType.VIDEO_GENERATE
      : isFaceSwapCategory(category)
        ? TaskType.FACE_SWAP_NEW
        : classType
    return create(classType, { id: image?.id, type, images: image ? [image] : [], state: TaskState.FINISH })
  },
}

function create(classType: TaskType, json: TaskJson) {
  const TaskClass = TASK_CLASSES[classType]
  if (!TaskClass) throw new Error(`Parsing the task list: no constructor for task type ${classType}`)
  return new TaskClass(json)
}

function typeOfImage(image?: ResultImage) {
  const type = sourceTypeTaskType[image?.sourceType as SourceType] ?? TaskType.GENERATE
  if (type !== TaskType.GENERATE) return type
  if (image?.relatedImage) return TaskType.OPTIMIZE
  return image?.appInfo?.type === 'node' ? TaskType.NODE_GENERATE : type
}

/** The server may call a task running for ever. It must not keep the user from the next one, nor from deleting it. */
function endOverdue(task: TaskJson): TaskJson {
  const isOverdue = task.state === TaskState.GOING && timeLeft(task) <= 0
  return isOverdue ? { ...task, state: TaskState.FAILURE } : task
}

/** How long a running task may still take. */
export const timeLeft = ({ startDate }: TaskJson): number =>
  new DateTime(startDate).valueOf() + RUN_LIMIT_MS - Date.now()

/** The records of tasks from the server. A task of a kind that this client doesn't know is left out. */
export function readTasks(list: TaskJson[]): TaskRecord[] {
  return list.flatMap(json => {
    try {
      return [TaskRecord.from(endOverdue(json))]
    } catch (error) {
      logger.error(LogCategory.RESULT, 'a task cannot be read', error)
      return []
    }
  })
}
