/** Numbers as the server sends them. */
export enum TaskType {
  /** A run of an image app. */
  GENERATE = 10,
  /** A run of a video app or a short film. */
  VIDEO_GENERATE = 14,
  /** A run of a face-swap app. */
  FACE_SWAP_NEW = 15,
  /** Reads like whatever made its first image. */
  COMPOSITE_GENERATE = 16,
  /** An enhancement of an earlier result. */
  OPTIMIZE = 20,
  /** A run of a workflow app. */
  NODE_GENERATE = 70,
  SEGMENT = 91,
  CHANGE_BACKGROUND = 92,
  RECOLOR = 94,
  ENHANCE_RESOLUTION = 95,
  /** A face swap on a video template. */
  VIDEO_SWAP_GENERATE = 96,
  CHANGE_BACKGROUND_SEGMENT = 97,
  SIMPLE_GENERATE_VIDEO = 99,
  VIDEO_ENHANCE_RESOLUTION = 101,
}

export enum TaskState {
  DELETED = 0,
  FINISH = 10,
  FAILURE = 20,
  GOING = 30,
  WAIT = 40,
}

/** What made a picture. */
export enum SourceType {
  ORVO = 0,
  Faceswap = 10,
  SEGMENT = 20,
  RECOLOR = 30,
  DRESSUP = 31,
  ENHANCE_RESOLUTION = 40,
  OPEN_API_OPTIMIZE = 50,
  COMPOSITE_GENERATE = 60,
  BACKGROUND = 70,
  BACKGROUND_SEGMENT = 71,
  AIVideo = 72,
  VIDEO_ENHANCE_RESOLUTION = 73,
}

/** The kind of task that reads a picture of this source; the others read as runs of image apps. */
export const sourceTypeTaskType: Partial<Record<SourceType, TaskType>> = {
  [SourceType.ORVO]: TaskType.GENERATE,
  [SourceType.Faceswap]: TaskType.VIDEO_SWAP_GENERATE,
  [SourceType.SEGMENT]: TaskType.SEGMENT,
  [SourceType.RECOLOR]: TaskType.RECOLOR,
  [SourceType.ENHANCE_RESOLUTION]: TaskType.ENHANCE_RESOLUTION,
  [SourceType.BACKGROUND]: TaskType.CHANGE_BACKGROUND,
  [SourceType.AIVideo]: TaskType.SIMPLE_GENERATE_VIDEO,
  [SourceType.VIDEO_ENHANCE_RESOLUTION]: TaskType.VIDEO_ENHANCE_RESOLUTION,
}

/** Codes that refuse a run. */
export enum GenerateErrorCode {
  ReachLimit = 333032,
  BusyService = 411003,
  BusyServiceVip = 411004,
  NoEnhanceBenefit = 810201,
  GenerateVideoNoAuth = 333035,
  GenerateVideoReachLimit = 333034,
  GenerateDisabled = 324027,
}

/** The content of the prompt or picture was refused. */
export const UNSAFE_CONTENT_CODE = 310202

export enum TaskStatusName {
  GENERATE_FINISH = 'generate_finish',
  GENERATE_FAILURE = 'generate_failure',
  GENERATE_GOING = 'generate_going',
  GENERATE_WAIT = 'generate_wait',
  OPTIMIZE_FINISH = 'optimize_finish',
  OPTIMIZE_FAILURE = 'optimize_failure',
  OPTIMIZE_GOING = 'optimize_going',
  OPTIMIZE_WAIT = 'optimize_wait',
  DELETED = 'deleted',
}

const GENERATE_NAMES: Record<TaskState, TaskStatusName> = {
  [TaskState.DELETED]: TaskStatusName.DELETED,
  [TaskState.FINISH]: TaskStatusName.GENERATE_FINISH,
  [TaskState.FAILURE]: TaskStatusName.GENERATE_FAILURE,
  [TaskState.GOING]: TaskStatusName.GENERATE_GOING,
  [TaskState.WAIT]: TaskStatusName.GENERATE_WAIT,
}

const OPTIMIZE_NAMES: Record<TaskState, TaskStatusName> = {
  [TaskState.DELETED]: TaskStatusName.DELETED,
  [TaskState.FINISH]: TaskStatusName.OPTIMIZE_FINISH,
  [TaskState.FAILURE]: TaskStatusName.OPTIMIZE_FAILURE,
  [TaskState.GOING]: TaskStatusName.OPTIMIZE_GOING,
  [TaskState.WAIT]: TaskStatusName.OPTIMIZE_WAIT,
}

export const isGenerateType = (type: TaskType) => type !== TaskType.OPTIMIZE

export function statusName(type: TaskType, state: TaskState): TaskStatusName | undefined {
  return (isGenerateType(type) ? GENERATE_NAMES : OPTIMIZE_NAMES)[state]
}
