/*
 * Turns the type and state of a task into one status string. The type picks one of two tables and
 * the state picks the entry in it; both tables share the name for deleted tasks.
 */
import { TaskState, TaskType } from './taskTypes'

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

/**
 * Anything but OPTIMIZE counts as generating, so tools such as SEGMENT take the generate names
 * too.
 */
export const isGenerateType = (type: TaskType) => type !== TaskType.OPTIMIZE

/**
 * OPTIMIZE with state 30 gives 'optimize_going', SEGMENT with 30 gives 'generate_going'. A state
 * number outside the enum finds no entry and gives undefined.
 */
export function statusName(type: TaskType, state: TaskState): TaskStatusName | undefined {
  return (isGenerateType(type) ? GENERATE_NAMES : OPTIMIZE_NAMES)[state]
}
